import { beforeEach, expect, test, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { ShellError } from '@/shell/errors'
import { givenUp } from '@/shell/pages/stack'
import {
  cancelLocationRequest,
  peekLocationRequest,
  pickLocation,
  settleLocationRequest,
} from './picker'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))

beforeEach(() => vi.clearAllMocks())

const place = { name: '北京路', address: '北京路238号', latitude: 23.1, longitude: 113.2 }

async function open(start = {}) {
  vi.mocked(navigation.push).mockReset().mockResolvedValue()
  const choice = pickLocation(start)
  await vi.waitFor(() => expect(navigation.push).toHaveBeenCalled())
  const id = vi.mocked(navigation.push).mock.lastCall?.[1]?.requestId as string
  return { choice, id }
}

test('answers each request once, with its own place', async () => {
  const first = await open({ keyword: '茶' })
  const second = await open()
  expect(second.id).not.toBe(first.id)
  expect(peekLocationRequest(first.id)).toEqual({ keyword: '茶' })
  settleLocationRequest(first.id, place)
  cancelLocationRequest(first.id)
  cancelLocationRequest(second.id)
  await expect(first.choice).resolves.toEqual(place)
  await expect(second.choice).rejects.toMatchObject({ errMsg: 'chooseLocation:fail cancel' })
  expect(peekLocationRequest(first.id)).toBeUndefined()
})

test('opens one page for a double tap', async () => {
  const first = open()
  await expect(pickLocation()).rejects.toMatchObject({ errMsg: 'chooseLocation:fail cancel' })
  expect(navigation.push).toHaveBeenCalledOnce()
  const { choice, id } = await first
  settleLocationRequest(id, place)
  await expect(choice).resolves.toEqual(place)
})

test.each([
  ['does not open', undefined, '位置选择页打开失败'],
  ['was not waited for', givenUp, 'cancel'],
])('fails when the page %s', async (_, cause, reason) => {
  vi.mocked(navigation.push).mockRejectedValue(new ShellError('navigateTo:fail', '', { cause }))
  await expect(pickLocation()).rejects.toMatchObject({ errMsg: `chooseLocation:fail ${reason}` })
})
