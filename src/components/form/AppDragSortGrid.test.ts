import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppDragSortGrid from './AppDragSortGrid.vue'
import { layTiles } from './mediaTiles'

vi.mock('@/services/tracking/autoTrack')

beforeEach(() => {
  HTMLElement.prototype.setPointerCapture = () => {}
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    const place = this.matches('.tile') ? [...this.parentElement!.children].indexOf(this) : 0
    return { left: place * 100, top: 0, width: 100 } as DOMRect
  })
})

it('follows the finger that took hold of a picture, whatever others do', async () => {
  const grid = mount(AppDragSortGrid, { props: { imgList: layTiles(['a', 'b', 'c'], 3, 100), isEditimg: true } })
  const [first, , last] = grid.findAll('.handle')
  const touch = (pointerId: number, name: string, clientX = 0) =>
    (pointerId === 1 ? first! : last!).trigger(`pointer${name}`, { pointerId, clientX, clientY: 50 })
  await touch(1, 'down', 50)
  await touch(1, 'move', 150)
  await touch(2, 'down', 250)
  await touch(2, 'move', 251)
  await touch(2, 'up')
  await touch(2, 'cancel')
  expect(grid.emitted('moveEndList')).toBeUndefined()
  await touch(1, 'up')
  expect(grid.emitted<[{ src: string }[]]>('moveEndList')![0]![0].map(({ src }) => src)).toEqual(['b', 'a', 'c'])
})
