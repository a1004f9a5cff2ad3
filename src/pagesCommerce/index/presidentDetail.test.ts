import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { commerceApi } from '@/services/organizations/api'
import { writeClipboard } from '@/shell/clipboard'
import { previewImages } from '@/shell/media/preview'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import PresidentDetail from './presidentDetail.vue'

vi.mock('@/services/organizations/api')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/clipboard')
vi.mock('@/shell/media/preview')

const icon = 'https://media.example/a.jpg'

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  vi.spyOn(navigation, 'push').mockResolvedValue()
})

async function open(user_id: number) {
  const president = [{ is_president: 1, user_id, user: { name: '林', icon }, company_name: '茶行', job: '会长' }]
  vi.mocked(commerceApi.detail).mockResolvedValue({ data: { president } } as never)
  const { wrapper } = await openPages({ detail: PresidentDetail }, { history: memoryHistory(['/detail?id=5']) })
  await flushPromises()
  return wrapper
}

it.each([
  [4, [['/pagesHome/index/my', { id: 4, user_type: 1 }]], undefined],
  [0, [], '该会长暂未入驻'],
])('opens the personal page of president %i', async (userId, opened, toast) => {
  const page = await open(userId)
  await page.get('.head').trigger('click')
  expect(vi.mocked(navigation.push).mock.calls).toEqual(opened)
  expect(toastState.toast.value?.text).toBe(toast)
})

it('shows the portrait large, and copies the name after a long press, without leaving the page', async () => {
  const page = await open(4)
  await page.get('[aria-label=查看头像]').trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: [icon] })

  const name = page.get('h2')
  await name.trigger('touchstart')
  await vi.advanceTimersByTimeAsync(500)
  await name.trigger('touchend')
  await name.trigger('click')
  expect(writeClipboard).toHaveBeenCalledWith('姓名：林\n公司：茶行\n职务：会长')
  expect(navigation.push).not.toHaveBeenCalled()
})
