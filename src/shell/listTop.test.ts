import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { useListTop } from './listTop'

afterEach(() => vi.restoreAllMocks())

/** A page at 50 with a head of 40 that stays and something tall above its list, which is scrolled 1000 pixels. */
async function ask(page: object, { first = 1, part = {} } = {}): Promise<number> {
  const question = ref(first)
  const List = {
    setup() {
      const root = ref<HTMLElement | null>(null)
      useListTop(root, () => question.value)
      return () => h('ul', { ref: root })
    },
  }
  const render = () =>
    h('main', { id: 'page', ...page }, [
      h('header', { style: 'position: sticky' }),
      h('p'),
      h('section', part, [h(List)]),
    ])
  const { element } = mount({ render }, { attachTo: document.body })
  element.scrollTop = 1000
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([new DOMRect()] as unknown as DOMRectList)
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    if (this.tagName === 'HEADER') return new DOMRect(0, 50, 300, 40)
    return new DOMRect(0, this === element ? 50 : 50 + 40 + 300 - element.scrollTop, 300, 2000)
  })
  question.value++
  await nextTick()
  return element.scrollTop
}

it.each([
  ['begins below a head that stays', 300, { 'data-scroller': '' }, {}],
  ['begins at its top in what scrolls by itself, too', 300, { style: 'overflow-y: auto' }, {}],
  ['stays in its place after a pull', 1000, { 'data-scroller': 'pulled' }, {}],
  ['stays in its place when nothing was answered before', 1000, { 'data-scroller': '' }, { first: 0 }],
  ['leaves the page around a sheet alone', 1000, { 'data-scroller': '' }, { part: { style: 'overflow-y: auto' } }],
])('a list with a new answer %s', async (_, top, page, options) => {
  expect(await ask(page, options)).toBe(top)
})
