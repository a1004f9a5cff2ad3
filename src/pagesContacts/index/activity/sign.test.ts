import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { activityApi } from '@/services/activities/api'
import { UnauthorizedError } from '@/services/request/errors'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import Sign from './sign.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const success = 'activity-signed'
const open = async (query: string) => {
  const { wrapper } = await openPages({ sign: Sign }, { history: memoryHistory([`/sign${query}`]) })
  return wrapper
}

it.each([
  ['a success', '?id=3&title=茶会', { message: '您已签到' }, '茶会您已签到确定', true],
  ['a success without words', '?id=3', {}, '活动名称签到成功确定', true],
  ['a refusal', '?id=3', new Error('您还没有报名该活动'), '活动名称您还没有报名该活动确定', false],
])('shows the picture of success only after one: %s', async (_, query, reply, text, isShown) => {
  let answer!: () => void
  const sign = vi.spyOn(activityApi, 'sign').mockReturnValue(
    new Promise((resolve, reject) => (answer = () => (reply instanceof Error ? reject(reply) : resolve(reply as never)))),
  )
  const wrapper = await open(query)
  expect(wrapper.text()).toContain('正在签到...')
  expect(wrapper.html()).not.toContain(success)
  answer()
  await flushPromises()
  expect(wrapper.text()).toBe(text)
  expect(wrapper.html().includes(success)).toBe(isShown)
  expect(sign).toHaveBeenCalledExactlyOnceWith({ content_id: '3' })
})

it('invites guests to sign in', async () => {
  vi.spyOn(activityApi, 'sign').mockRejectedValue(new UnauthorizedError('请先登录'))
  const wrapper = await open('?id=3')
  await flushPromises()
  expect(wrapper.text()).toBe('登录后签到去登录')
})

it('sends nothing without an activity', async () => {
  const sign = vi.spyOn(activityApi, 'sign')
  expect((await open('')).text()).toBe('活动名称缺少活动参数确定')
  expect(sign).not.toHaveBeenCalled()
})
