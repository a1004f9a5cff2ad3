import { flushPromises, mount } from '@vue/test-utils'
import { Swipe } from 'vant'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { dragByMouse } from '../testing'
import TurningCarousel from './TurningCarousel.vue'

const look = { turns: false, loops: true, pause: 4500, dots: true, dotColor: '#fff' }

it('lets the shown item be tapped when there are fewer than before', async () => {
  const carousel = mount(TurningCarousel, { props: { ...look, items: ['a', 'b', 'c'] } })
  const live = () => carousel.findAll('.van-swipe-item').map((item) => item.attributes('inert') === undefined)
  await carousel.getComponent(Swipe).vm.$emit('change', 2)
  expect(live()).toEqual([false, false, true])
  await carousel.setProps({ items: ['a', 'b'] })
  expect(live()).toEqual([false, true])
})

it('turns when a mouse drags it, and does not open what is shown', async () => {
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(300)
  const open = vi.fn()
  const carousel = mount(TurningCarousel, {
    props: { ...look, items: ['a', 'b'] },
    slots: { default: () => h('a', { onClick: open }) },
    attachTo: document.body,
  })
  await flushPromises()
  dragByMouse(carousel.get('a').element, -200, 0)
  expect([carousel.emitted('turn'), open.mock.calls]).toEqual([[[1]], []])
  carousel.unmount()
})
