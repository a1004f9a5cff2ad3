import { mount } from '@vue/test-utils'
import { Swipe } from 'vant'
import { expect, it } from 'vitest'
import TurningCarousel from './TurningCarousel.vue'

it('lets the shown item be tapped when there are fewer than before', async () => {
  const look = { turns: false, loops: true, pause: 4500, dots: true, dotColor: '#fff' }
  const carousel = mount(TurningCarousel, { props: { ...look, items: ['a', 'b', 'c'] } })
  const live = () => carousel.findAll('.van-swipe-item').map((item) => item.attributes('inert') === undefined)
  await carousel.getComponent(Swipe).vm.$emit('change', 2)
  expect(live()).toEqual([false, false, true])
  await carousel.setProps({ items: ['a', 'b'] })
  expect(live()).toEqual([false, true])
})
