import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { userApi } from '@/services/profile/userApi'
import { requestClient } from '@/services/request/client'
import { useUserCardActions, type UserTarget } from './useUserCardActions'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() }, myCardPath: '/card' }))

const toasts: string[] = []
beforeEach(() => {
  toasts.length = 0
  vi.clearAllMocks()
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void toasts.push(text))
})

const done = { code: 200 } as Awaited<ReturnType<typeof requestClient.post>>
const cardsOf = (...ids: number[]) => ids.map((userId) => ({ userId, isMyCollect: 0 }))

function open(cards: ReturnType<typeof cardsOf> = []) {
  return effectScope().run(() => useUserCardActions((action) => action(), () => cards))!
}

it('saves an author, on all their cards, until the member takes them out again', async () => {
  vi.spyOn(requestClient, 'post').mockResolvedValue(done)
  vi.spyOn(requestClient, 'delete').mockResolvedValue(done)
  const cards = cardsOf(7, 8, 7)
  const saved = () => cards.map(({ isMyCollect }) => isMyCollect)
  await open(cards).handleAddCollect(cards[0]!)
  expect(requestClient.post).toHaveBeenCalledWith('/user/collect/add/7')
  expect([saved(), toasts]).toEqual([[1, 0, 1], ['添加成功']])
  await userApi.removeCollect('7')
  expect(saved()).toEqual([0, 0, 0])
})

it('saves nobody when the server refuses', async () => {
  vi.spyOn(requestClient, 'post').mockRejectedValue(new Error('Bad Request'))
  const [card] = cardsOf(7)
  await open().handleAddCollect(card!)
  expect([card!.isMyCollect, toasts]).toEqual([0, ['添加失败']])
})

it('greets an author in a chat', async () => {
  const chat = vi.spyOn(memberServices.imService, 'openDirectChat').mockResolvedValue(7)
  await open().handleSayHi({ id: 1, userId: 7 })
  expect(chat).toHaveBeenCalledWith({ userId: 7 }, undefined)
})

it.each<[UserTarget, unknown[] | undefined]>([
  [{ id: 7 }, ['/pagesHome/index/my', { id: 7 }]],
  [{ id: 7, headerType: 'user', userType: 2 }, ['/pagesHome/index/my', { id: 7, user_type: 2 }]],
  [{ id: 7, headerType: 'branch', organizationId: 3 }, ['/pagesBranch/index/branchDetail', { id: 3 }]],
  [{ id: 7, headerType: 'commerce', organizationId: 4 }, ['/pagesCommerce/index/commerceDetail', { id: 4 }]],
  [{ id: 7, headerType: 'branch', organizationId: 0 }, undefined],
  [{ id: '0' }, undefined],
  [{}, undefined],
])('opens the page of %j', async (target, page) => {
  await open().handleViewUser(target)
  expect(vi.mocked(navigation.push).mock.lastCall).toEqual(page)
})
