import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { usePagedList } from '@/composables/usePagedList'
import { feedback } from '@/services/feedback/feedback'
import { topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import AppPagedList from './AppPagedList.vue'

vi.mock('@/services/tracking/autoTrack')

type Row = { id: number }
const fetch = vi.fn<(query: { page: number }) => Promise<{ data: { data: Row[]; last_page: number } }>>()

/** Says of every end of a list that it is near the view. */
let showEnd = () => {}
beforeEach(() => {
  fetch.mockReset().mockImplementation(async ({ page }) => ({ data: { data: [{ id: page }], last_page: 3 } }))
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: (entries: object[]) => void) {
        showEnd = () => callback([{ isIntersecting: true }])
      }
      observe() {}
      disconnect() {
        showEnd = () => {}
      }
    },
  )
})

async function open() {
  const list = usePagedList(fetch, { keyOf: ({ id }) => id })
  const row = ({ item }: { item: Row }) => `no. ${item.id}`
  const page = defineComponent(
    () => () => h(AppPagedList<Row>, { list, emptyText: '还没有人' }, { default: row }),
  )
  const { wrapper } = await openPages({ 'pages/list': page })
  const pullDown = () => Promise.all(topPage()!.emit('pullDownRefresh'))
  return { list, wrapper, pullDown }
}

it('waits, and grows as long as its end is near', async () => {
  const { list, wrapper } = await open()
  expect(wrapper.find('[role=status]').exists()).toBe(true)
  await list.search()
  for (const _ of [2, 3, 4]) {
    await flushPromises()
    showEnd()
  }
  await flushPromises()
  expect(wrapper.findAll('li').map((item) => item.text())).toEqual(['no. 1', 'no. 2', 'no. 3'])
  expect(wrapper.text()).toContain('没有更多了')
  expect(fetch).toHaveBeenCalledTimes(3)
})

it('says when there is nothing', async () => {
  fetch.mockResolvedValue({ data: { data: [], last_page: 1 } })
  const { list, wrapper } = await open()
  await list.search()
  await flushPromises()
  expect(wrapper.text()).toContain('还没有人')
})

it('says why it failed, and tries again', async () => {
  const { list, wrapper } = await open()
  fetch.mockRejectedValueOnce(new Error('服务繁忙'))
  await list.search()
  await flushPromises()
  expect(wrapper.text()).toContain('服务繁忙')
  await wrapper.get('button').trigger('click')
  await flushPromises()
  expect(wrapper.text()).toMatch(/^no. 1/)
})

it('begins anew when the page is pulled down, and says at once when that fails', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  const { list, wrapper, pullDown } = await open()
  await pullDown()
  expect(list.state.items).toHaveLength(1)
  fetch.mockRejectedValueOnce(new Error('Failed to fetch'))
  await pullDown()
  expect(toast).toHaveBeenCalledWith('内容加载失败，请重试')
  expect(wrapper.text()).toContain('no. 1')

  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList)
  await pullDown()
  expect(fetch).toHaveBeenCalledTimes(2)
})
