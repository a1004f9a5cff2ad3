import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import Slides from './Slides.vue'

it('tells which item is shown, and never one beyond the ends', async () => {
  const slides = mount(Slides, { props: { items: ['a', 'b', 'c'] } })
  // Without a layout, each item is one pixel wide.
  for (const left of [1, 2, 3, 1, 0, -1]) {
    slides.element.scrollLeft = left
    await slides.trigger('scroll')
  }
  expect(slides.emitted('change')).toEqual([[1], [2], [1], [0]])
})
