import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { userApi } from '@/services/profile/userApi'
import { on } from '@/shell/events'
import { openPages } from '@/shell/pages/testing'
import ConnectSetting from './connectSetting.vue'

vi.mock('@/services/tracking/autoTrack')

const heard = vi.fn()
on('connect.curTypeChange', heard)

beforeEach(() => {
  heard.mockReset()
  vi.spyOn(feedback, 'toast').mockReturnValue()
})

async function open(value: unknown) {
  vi.spyOn(userApi, 'getConfig').mockResolvedValue({ data: { value } } as never)
  const { wrapper } = await openPages({ setting: ConnectSetting })
  await flushPromises()
  const control = wrapper.get('[role=switch]')
  const tap = async () => {
    await control.trigger('click')
    await flushPromises()
  }
  return { tap, isOn: () => control.attributes('aria-checked') === 'true' }
}

it.each([
  ['1', true, '0', 'near'],
  ['0', false, '1', 'my'],
  ['', false, '1', 'my'],
  [undefined, false, '1', 'my'],
])('reads %j and keeps what the member chooses', async (value, wasOn, kept, list) => {
  const save = vi.spyOn(userApi, 'setConfig').mockResolvedValue({} as never)
  const { tap, isOn } = await open(value)
  expect(isOn()).toBe(wasOn)
  await tap()
  expect(isOn()).toBe(!wasOn)
  expect(save).toHaveBeenCalledWith({ key: 'defaultUserMap', value: kept })
  expect(heard).toHaveBeenCalledExactlyOnceWith(list)
})

it('shows what holds when a choice could not be kept', async () => {
  vi.spyOn(userApi, 'setConfig').mockRejectedValue(new Error('Failed to fetch'))
  const { tap, isOn } = await open('1')
  await tap()
  expect(isOn()).toBe(true)
  expect(feedback.toast).toHaveBeenCalledWith('设置失败，请稍后重试')
  expect(heard).not.toHaveBeenCalled()
})
