import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { tribeApplyApi } from '@/services/tribes/api'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import AddTribal from './addTribal.vue'
import CreateTribal from './createTribal.vue'

vi.mock('@/services/tracking/appMonitor')

const refused = { id: 2, status: '2', desc: '想学琴', audit_desc: '名额已满', updated_at: '2024-03-05' }
const waiting = { ...refused, id: 3, status: 0, tribe: { name: '古琴部落' } }
const answer = (...data: unknown[]) => ({ data: { data, last_page: 3 } }) as never

beforeEach(() => {
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
  vi.spyOn(tribeApplyApi, 'applyList').mockResolvedValue(answer(waiting, refused))
})

async function open(component: typeof AddTribal) {
  const { wrapper } = await openPages({ tribes: component })
  await flushPromises()
  const choose = async (label: string) => {
    await wrapper.findAll('[role=tab]').find((tab) => tab.text() === label)!.trigger('click')
    await flushPromises()
  }
  return { cards: () => wrapper.findAll('article').map((card) => card.text()), page: wrapper, choose }
}

it('shows how the applications to tribes stand, by their tabs', async () => {
  const { cards, choose } = await open(AddTribal)
  expect(cards()).toEqual(['古琴部落2024-03-05待审核申请理由:想学琴', '2024-03-05不通过申请理由:想学琴驳回理由：名额已满'])
  await choose('审核中')
  expect(vi.mocked(tribeApplyApi.applyList).mock.calls).toEqual(
    ['', 0].map((status) => [{ sortBy: 'id', sortOrder: 'desc', name: '', status }]),
  )
})

it('reads the applications once the id of a member who has just signed in is known', async () => {
  store.commit('session/SET_SESSION', { userId: '', accessToken: 'a', status: 'authenticated' })
  const { cards } = await open(AddTribal)
  store.commit('user/SET_PROFILE', { id: 7 })
  await flushPromises()
  expect(cards()).toHaveLength(2)
  store.commit('user/RESET')
})

it('shows the tribe that the member wants to found', async () => {
  const tribe = { name: '茶部落', tags: [{ tag_name: '同城' }], desc: '食茶', status: 1 }
  vi.spyOn(tribeApplyApi, 'createApplyList').mockResolvedValue(answer(tribe))
  const { cards } = await open(CreateTribal)
  expect(cards()).toEqual(['茶部落已通过同城名称:茶部落简介:食茶'])
})

it('shows no other rows under a tab than its own', async () => {
  const { cards, choose, page } = await open(AddTribal)
  let tellLate = (_answer: never) => {}
  vi.mocked(tribeApplyApi.applyList)
    .mockReturnValueOnce(new Promise((resolve) => (tellLate = resolve)))
    .mockRejectedValueOnce(new Error('服务器繁忙'))
  await choose('审核中')
  expect(cards()).toEqual([])
  await choose('不通过')
  tellLate(answer(waiting))
  await flushPromises()
  expect(cards()).toEqual([])
  expect(page.text()).toContain('服务器繁忙')
})
