import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { dragByMouse } from '../testing'
import ImagePreviewView from './ImagePreviewView.vue'

it('is not closed by the second half of the double tap that opened it', () => {
  const { classList } = document.documentElement
  expect(classList).not.toContain('taps-rest')
  const preview = mount(ImagePreviewView, { props: { images: ['/a.png'], start: 0 } })
  expect(classList).toContain('taps-rest')
  preview.unmount()
})

it('holds the focus until Escape closes it, and gives it back', async () => {
  const outside = document.createElement('button')
  document.body.append(outside)
  outside.focus()
  const preview = mount(ImagePreviewView, {
    props: { images: ['/a.png'], start: 0 },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  await flushPromises()
  const dialog = preview.get('[role=dialog]')
  outside.focus()
  expect(document.activeElement).toBe(dialog.element)
  await dialog.trigger('keydown', { key: 'Escape' })
  await vi.waitFor(() => expect(preview.emitted('closed')).toHaveLength(1))
  preview.unmount()
  expect(document.activeElement).toBe(outside)
})

it('goes from picture to picture with the arrow keys, and with a mouse', async () => {
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(300)
  const preview = mount(ImagePreviewView, { props: { images: ['a', 'b', 'c'], start: 0 }, attachTo: document.body })
  const shows = (place: string) =>
    vi.waitFor(() => expect(preview.get('.van-image-preview__index').text()).toBe(place))
  // The library first brings the picture that was asked for.
  for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame)
  await preview.trigger('keydown', { key: 'ArrowRight' })
  await shows('2 / 3')
  await preview.trigger('keydown', { key: 'ArrowLeft' })
  await shows('1 / 3')
  dragByMouse(preview.get('.van-swipe-item').element, -100, 0)
  await shows('2 / 3')
  preview.unmount()
})
