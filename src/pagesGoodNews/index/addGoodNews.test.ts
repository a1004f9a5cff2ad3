import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { goodNewsApi } from '@/services/goodNews/api'
import { navigation } from '@/services/navigation'
import type { ApiResult } from '@/services/request/client'
import { emit } from '@/shell/events'
import { openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import AddGoodNews from './addGoodNews.vue'

vi.mock('@/services/goodNews/api')
vi.mock('@/services/tracking/autoTrack')

const add = vi.mocked(goodNewsApi.add)
const picked = { data: { name: '林晓彤', id: 3, company_name: '半亩花田', job_name: '总经理' } }
let wrapper: VueWrapper

beforeEach(async () => {
  add.mockReset().mockResolvedValue({} as ApiResult)
  vi.mocked(goodNewsApi.rule).mockRejectedValue(new Error('offline'))
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
  wrapper = (await openPages({ news: AddGoodNews })).wrapper
  await flushPromises()
})

const field = (label: string) => wrapper.get<HTMLInputElement>(`[aria-label="${label}"]`)
const button = () => wrapper.get('.publish')

async function press(selector: string): Promise<void> {
  await wrapper.get(selector).trigger('click')
  await flushPromises()
}

async function fill(texts: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(texts)) await field(label).setValue(text)
}

it('asks for the first field that is empty, and sends a typed party without an id', async () => {
  emit('good news choose user PA', picked)
  await fill({ 乙方名称: ' 赵一鸣 ', 项目详情: '三家店的绿植' })
  await press('.publish')
  expect([toastState.toast.value?.text, add.mock.calls]).toEqual(['请填写乙方用户公司名称和职务', []])
  await fill({ 乙方企业名称和职务: '一鸣咖啡 主理人' })
  await press('.publish')
  expect(add.mock.calls).toEqual([
    [
      {
        pa_name: '林晓彤',
        pa_company_name: '半亩花田 总经理',
        pa_user_id: 3,
        pb_name: '赵一鸣',
        pb_company_name: '一鸣咖啡 主理人',
        pb_user_id: 0,
        desc: '三家店的绿植',
      },
    ],
  ])
})

it.each([
  ['a corrected name', ['林晓桐'], 3],
  ['a name that was emptied', ['', '林晓桐'], 0],
  ['a name typed over the chosen one', ['赵一鸣'], 0],
])('%s belongs to the member %#', async (_, names, id) => {
  emit('good news choose user PB', { data: { ...picked.data, company_name: '', job_name: '' } })
  for (const name of names) await fill({ 乙方名称: name })
  await fill({ 甲方名称: '周', 甲方企业名称和职务: '云岭', 项目详情: '灯' })
  await press('.publish')
  expect(add.mock.calls[0]![0]).toMatchObject({ pb_user_id: id, pb_company_name: ' ' })
})

it('keeps what was written where it could not be sent, and takes it once', async () => {
  const tab = vi.spyOn(navigation, 'switchTab').mockResolvedValue()
  emit('good news choose user PA', picked)
  emit('good news choose user PB', picked)
  await fill({ 项目详情: '灯' })
  add.mockRejectedValueOnce(new Error('x'))
  await press('.publish')
  expect([toastState.toast.value?.text, field('项目详情').element.value]).toEqual(['发布失败', '灯'])

  await Promise.all([press('.publish'), press('.publish')])
  expect(add).toHaveBeenCalledTimes(2)
  expect(button().attributes()).toHaveProperty('disabled')
  expect(wrapper.text()).toContain('请耐心等候审核')
  await press('.confirm')
  expect(tab).toHaveBeenCalledExactlyOnceWith('/pages/index/index')
})
