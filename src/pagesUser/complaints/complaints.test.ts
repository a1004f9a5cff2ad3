import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppImageUploader from '@/components/form/AppImageUploader.vue'
import { reportApi } from '@/services/complaints/api'
import { memberServices } from '@/services/memberServices'
import type { ApiResult } from '@/services/request/client'
import { uploadComplaintImage } from '@/services/upload/storageUpload'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import Complaints from './complaints.vue'

vi.mock('@/services/complaints/api')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')

const { types, create } = vi.mocked(reportApi)
const listed = [
  { value: 'dynamic', label: '动态内容违规' },
  { value: 'fraud', label: '诈骗' },
]
let pages: TestPages

beforeEach(() => {
  types.mockReset().mockResolvedValue({ data: listed } as ApiResult<typeof listed>)
  create.mockReset().mockResolvedValue({} as ApiResult)
  vi.mocked(uploadComplaintImage).mockReset().mockImplementation(async (path) => `https://${path}`)
  vi.spyOn(memberServices.imService, 'newestMessages').mockResolvedValue([{ text: '转账给我' }])
})

async function open(query = ''): Promise<void> {
  const history = memoryHistory([`/complaints${query}`])
  pages = await openPages({ complaints: Complaints }, { history })
  await flushPromises()
}

const button = (name: string) =>
  pages.wrapper.findAll('button').find((each) => each.text().startsWith(name))!

async function press(name: string): Promise<void> {
  await button(name).trigger('click')
  await flushPromises()
}

const write = (reason: string) => pages.wrapper.get('textarea').setValue(reason)

it('needs a type and a reason', async () => {
  await open()
  await press('提交')
  expect(toastState.toast.value?.text).toBe('请选择投诉类型')
  await press('投诉类型')
  await press('诈骗')
  await write('  ')
  await press('提交')
  expect(toastState.toast.value?.text).toBe('请输入投诉原因')
  await write('骗钱')
  await press('提交')
  expect(create).toHaveBeenCalledExactlyOnceWith({
    data_type: 'fraud',
    data_id: '0',
    content: '',
    reason: '骗钱',
    reason_imgs: [],
  })
  expect(pages.wrapper.get('[aria-label="投诉成功"]').attributes('inert')).toBeUndefined()
})

it.each([
  ['dynamic', '动态内容违规'],
  ['telegram', '请选择'],
])('takes the type %s from the page that asks', async (type, shown) => {
  await open(`?id=5&type=${type}`)
  expect(button('投诉类型').text()).toContain(shown)
  await write('假的')
  await press('提交')
  expect(create).toHaveBeenCalledWith(expect.objectContaining({ data_type: type, data_id: '5' }))
})

it('sends the newest messages with a complaint about a chat, whatever type is chosen then', async () => {
  await open('?id=8&type=talk_record')
  expect(memberServices.imService.newestMessages).toHaveBeenCalledWith({ userId: '8' }, 20)
  expect(pages.wrapper.text()).toContain('投诉聊天记录')
  await press('投诉类型')
  await press('诈骗')
  expect(pages.wrapper.text()).not.toContain('投诉聊天记录')
  await write('骗钱')
  await press('提交')
  expect(create.mock.calls[0]![0]).toMatchObject({ data_type: 'fraud', content: '[{"text":"转账给我"}]' })
})

it('sends a complaint about a chat only with its messages, which it reads again after a failure', async () => {
  const read = vi.mocked(memberServices.imService.newestMessages)
  read.mockRejectedValueOnce(new Error('m')).mockRejectedValueOnce(new Error('网络不可用'))
  await open('?id=8&type=talk_record')
  await write('骗钱')
  await press('提交')
  expect([toastState.toast.value?.text, create.mock.calls]).toEqual(['网络不可用', []])
  await press('提交')
  expect(create.mock.calls[0]![0]).toMatchObject({ content: '[{"text":"转账给我"}]' })
  expect(read).toHaveBeenCalledTimes(3)
})

it('sends nothing when a picture does not arrive, and keeps the form', async () => {
  await open('?id=5&type=dynamic')
  pages.wrapper.getComponent(AppImageUploader).vm.$emit('update:modelValue', ['a', 'b'])
  await write('假的')
  vi.mocked(uploadComplaintImage).mockResolvedValueOnce('https://a').mockRejectedValueOnce(new Error('图片太大'))
  await press('提交')
  expect([toastState.toast.value?.text, create.mock.calls]).toEqual(['图片太大', []])
  await press('提交')
  expect(create.mock.calls[0]![0]).toMatchObject({ reason: '假的', reason_imgs: ['https://a', 'https://b'] })
})
