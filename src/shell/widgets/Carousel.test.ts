import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import Carousel from './Carousel.vue'

const load = vi.fn()
vi.mock('../opening', () => ({ opening: Promise.resolve() }))
vi.mock('../painted')
vi.mock('./TurningCarousel.vue', () => ({ default: load() }))

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout'] }))
afterEach(() => void vi.useRealTimers())

it('turns after a touch when what moves it could not be loaded before', async () => {
  load.mockImplementationOnce(() => {
    throw new Error('offline')
  })
  load.mockReturnValue({ inheritAttrs: false, render: () => '转动' })
  const errorHandler = vi.fn()
  const carousel = mount(Carousel, { props: { items: ['a', 'b'] }, global: { config: { errorHandler } } })
  for (const event of ['load', 'touchstart']) {
    await carousel.trigger(event)
    await vi.dynamicImportSettled()
  }
  expect(errorHandler).toHaveBeenCalledOnce()
  expect(carousel.text()).toBe('转动')
})

it.each([
  ['nothing turns by itself', { turns: false }, true],
  ['something else moves', { waits: true }, false],
  ['there is one item', { items: ['a'] }, false],
])('loads what moves the items where %s: %s', async (_, props, isMovable) => {
  const carousel = mount(Carousel, { props: { items: ['a', 'b'], ...props } })
  await carousel.trigger('load')
  await vi.dynamicImportSettled()
  expect(carousel.text() === '转动').toBe(isMovable)
})
