import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { useContactLists } from './useContactLists'

/** Requests that wait for the test to answer them. */
function openLists() {
  const requests: { page: number; answer: (data: unknown) => void; fail: (error: Error) => void }[] = []
  const fetchPage = (_: string, page: number) =>
    new Promise<{ data: unknown }>((resolve, reject) =>
      requests.push({ page, answer: (data) => resolve({ data }), fail: reject }),
    )
  const result = useContactLists(fetchPage, () => {})
  const names = () => result.lists.nearby.items.map(({ name }) => name)
  return { ...result, requests, names, list: result.lists.nearby }
}

const pageOf = (names: string[], last_page = 1) => ({
  data: names.map((name) => ({ id: name, user_id: name, name })),
  last_page,
})

let toast: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
})

it('grows page by page and shows nobody twice', async () => {
  const { loadContacts, requests, names } = openLists()
  void loadContacts('nearby', { reset: true })
  void loadContacts('nearby')
  expect(requests).toHaveLength(1)
  requests[0]!.answer(pageOf(['a', 'b'], 2))
  await flushPromises()
  void loadContacts('nearby')
  requests[1]!.answer(pageOf(['b', 'c'], 2))
  await flushPromises()
  expect(requests.map(({ page }) => page)).toEqual([1, 2])
  expect(names()).toEqual(['a', 'b', 'c'])
  void loadContacts('nearby')
  expect(requests).toHaveLength(2)
})

it('drops an answer that was overtaken, and its failure', async () => {
  const { loadContacts, requests, names, list } = openLists()
  void loadContacts('nearby', { reset: true })
  void loadContacts('nearby', { reset: true, clear: true })
  void loadContacts('nearby', { reset: true, clear: true })
  requests[0]!.answer(pageOf(['old']))
  requests[1]!.fail(new Error('old'))
  await flushPromises()
  expect([names(), list.loading, list.failed]).toEqual([[], true, false])
  requests[2]!.answer(pageOf(['new']))
  await flushPromises()
  expect([names(), list.loading]).toEqual([['new'], false])
  expect(toast).not.toHaveBeenCalled()
})

it('keeps what it has when a page fails, and asks for that page again', async () => {
  const { loadContacts, requests, names, list } = openLists()
  void loadContacts('nearby', { reset: true })
  requests[0]!.answer(pageOf(['a'], 2))
  await flushPromises()
  void loadContacts('nearby')
  requests[1]!.fail(new Error(''))
  await flushPromises()
  expect([names(), list.failed, list.loading]).toEqual([['a'], true, false])
  expect(toast).toHaveBeenCalledWith('人脉数据加载失败')
  void loadContacts('nearby')
  expect(requests[2]!.page).toBe(2)
})

it('counts as not loaded after its renewal failed, so that the next look tries again', async () => {
  const { loadContacts, requests, names, list } = openLists()
  void loadContacts('nearby', { reset: true })
  requests[0]!.answer(pageOf(['a']))
  await flushPromises()
  void loadContacts('nearby', { reset: true })
  requests[1]!.fail(new Error(''))
  await flushPromises()
  expect([names(), list.loaded]).toEqual([['a'], false])
})

it('drops the answer to a request from before a change', async () => {
  const { loadContacts, markOutdated, requests, list } = openLists()
  void loadContacts('nearby', { reset: true })
  markOutdated('nearby')
  requests[0]!.answer(pageOf(['old']))
  await flushPromises()
  expect(list).toMatchObject({ items: [], loaded: false, loading: false })
})
