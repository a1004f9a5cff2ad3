import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { Page, pageKey } from '../pages/page'
import LongList from './LongList.vue'
import { usePieces } from './pieces'

/** How far the list is scrolled, in a view 200 pixels high. */
let scrolled = 0
let viewHeight = 200
/** Where the items stand. */
let y = 0
/** What the 7 in the list has been unfolded to. */
const heightOf = (text: string | null) => (text === '7' ? 250 : 100)

beforeEach(() => {
  vi.useFakeTimers()
  ;[scrolled, viewHeight, y] = [0, 200, 0]
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockImplementation(() => viewHeight)
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    if (this.tagName === 'LI') return new DOMRect(0, y, 0, heightOf(this.textContent))
    return this.tagName === 'UL' ? new DOMRect(0, -scrolled) : new DOMRect(0, 0, 0, viewHeight)
  })
})
afterEach(() => vi.useRealTimers())

const HeavyItem = defineComponent({
  props: { item: { type: Number, required: true } },
  setup({ item }) {
    const pieces = usePieces(3)
    return () => [h('b', item), pieces.value > 1 && h('i'), pieces.value > 2 && h('i')].filter(Boolean)
  },
})

async function open(usualHeight?: number, draw: (scope: { item: number }) => unknown = ({ item }) => item) {
  const items = ref(Array.from({ length: 50 }, (_, index) => index))
  const page = new Page('list', {})
  const render = () =>
    h('div', { 'data-scroller': '' }, [
      h(LongList<number>, { items: items.value, keyOf: (item) => item, usualHeight }, { default: draw }),
    ])
  const view = mount({ render }, { attachTo: document.body, global: { provide: { [pageKey as symbol]: page } } })
  const scrollTo = async (top: number) => {
    scrolled = top
    await view.trigger('scroll')
    await vi.advanceTimersByTimeAsync(1000)
  }
  const drawn = () => view.findAll('li').map((item) => Number(item.text()))
  const room = () => (view.get('ul').element as HTMLElement).style
  await scrollTo(0)
  return { items, scrollTo, drawn, room, page, view }
}

it('draws what is near the screen, and keeps the place of the rest', async () => {
  const { drawn, room, scrollTo } = await open()
  expect(drawn()).toEqual([0, 1, 2, 3, 4])
  await scrollTo(600)
  expect(drawn()).toEqual([4, 5, 6, 7, 8])
  expect(room().paddingTop).toBe('400px')
  await scrollTo(1450)
  expect(room().paddingTop).toBe(`${drawn()[0]! * 100 + 150}px`)
  await scrollTo(0)
  expect(drawn()).toEqual([0, 1, 2, 3, 4])
})

it('draws one item in each frame', async () => {
  const { drawn, scrollTo } = await open()
  const before = drawn().length
  scrolled = 100
  const moving = scrollTo(100)
  await vi.advanceTimersByTimeAsync(17)
  expect(drawn().length).toBeLessThanOrEqual(before + 1)
  await moving
})

it('puts a new item together piece by piece, at the height it had', async () => {
  const { view, scrollTo } = await open(undefined, ({ item }) => h(HeavyItem, { item }))
  await scrollTo(600)
  const seen: [pieces: number, height: string][] = []
  scrolled = 500
  await view.trigger('scroll')
  for (let frame = 0; frame < 4; frame++) {
    await vi.advanceTimersByTimeAsync(16)
    const { element } = view.get<HTMLElement>('li')
    seen.push([element.children.length, element.style.height])
  }
  expect(seen).toEqual([
    [1, '100px'],
    [2, '100px'],
    [3, '100px'],
    [3, ''],
  ])
})

it('draws what is missing on the screen whole', async () => {
  const { view } = await open(undefined, ({ item }) => h(HeavyItem, { item }))
  scrolled = 3000
  await view.trigger('scroll')
  await vi.advanceTimersByTimeAsync(16)
  expect(view.findAll('li').map(({ element }) => element.children.length)).toEqual([3])
})

it('draws several low items in one frame', async () => {
  const { drawn, scrollTo } = await open(100)
  const moving = scrollTo(1000)
  await vi.advanceTimersByTimeAsync(17)
  expect(drawn().length).toBeGreaterThan(1)
  await moving
  expect(drawn()).toEqual([8, 9, 10, 11, 12, 13, 14])
})

it('stays as it is while it is hidden, and follows its items', async () => {
  const { items, drawn, scrollTo } = await open()
  viewHeight = 0
  await scrollTo(0)
  expect(drawn()).toEqual([0, 1, 2, 3, 4])
  viewHeight = 200
  items.value = [7]
  await vi.advanceTimersByTimeAsync(1000)
  expect(drawn()).toEqual([7])
})

it.each([
  ['holds what was touched', 600, 600, 30],
  ['shows what is new at its beginning', 0, 0, 0],
  ['stays at its beginning, where it was taken meanwhile,', 600, 0, 0],
])('%s when its page is shown again', async (_, left, found, correction) => {
  const { page, view, scrollTo } = await open()
  await scrollTo(left)
  await view.get('li').trigger('pointerdown')
  page.emit('hide')
  scrolled = found
  y = 30
  await Promise.all(page.emit('show'))
  expect(view.element.scrollTop).toBe(correction)
})

it('lets those go first who hold the place for the browser', async () => {
  const { page, view, scrollTo } = await open()
  await scrollTo(600)
  await view.get('li').trigger('pointerdown')
  page.emit('hide')
  y = 30
  view.element.addEventListener('scroll', () => (y = 0))
  await Promise.all(page.emit('show'))
  expect(view.element.scrollTop).toBe(0)
})
