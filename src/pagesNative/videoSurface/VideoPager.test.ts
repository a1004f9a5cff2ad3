/*
 * Mounts the pager with two posters and checks that one that fails to load goes away while the
 * other stays.
 */
import { mount } from '@vue/test-utils'
import { ref } from 'vue'
import { expect, it } from 'vitest'
import VideoPager from './VideoPager.vue'

it('shows no mark of a poster that did not load', async () => {
  const items = [1, 2].map((id) => ({ id, url: '', poster: `/${id}.jpg` }))
  const rest = { index: 0, list: 2, plays: false, muted: false, loop: false, startsAt: 0 }
  const pager = mount(VideoPager, { props: { items, ...rest, drag: { offset: ref(0) } } })
  // The first image belongs to item 1.
  await pager.get('img').trigger('error')
  expect(pager.findAll('img').map((image) => image.attributes('src'))).toEqual(['/2.jpg'])
})
