import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import NearScreen from './NearScreen.vue'

it('keeps free out of sight what its rows need now, and what large text took beyond that', async () => {
  let tell = (_entries: object[]) => {}
  vi.stubGlobal('IntersectionObserver', function (follow: typeof tell) {
    tell = follow
    return { observe() {}, disconnect() {} }
  })
  const place = (minHeight: string) => ({ style: { minHeight } })
  const part = mount(NearScreen, { attrs: place('400px'), slots: { default: '好友' }, attachTo: document.body })
  const { style } = part.element as HTMLElement
  const move = (isIntersecting: boolean, height: number) =>
    tell([{ target: part.element, isIntersecting, boundingClientRect: { height } }])
  move(true, 400)
  await nextTick()
  expect(part.text()).toBe('好友')

  move(false, 430)
  await part.setProps(place('80px'))
  expect([part.text(), style.minHeight, style.height, style.marginBottom]).toEqual(['', '80px', '', '30px'])
  part.unmount()
})
