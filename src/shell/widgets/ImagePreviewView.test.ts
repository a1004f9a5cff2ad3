import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import ImagePreviewView from './ImagePreviewView.vue'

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
