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
