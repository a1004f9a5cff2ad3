import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { loadMissedPictures } from './missedPictures'
import ShellImage from './widgets/ShellImage.vue'

it('asks again for the pictures that the phone had no network for', () => {
  loadMissedPictures()
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  const image = mount(ShellImage, { props: { src: 'https://media.example/a.png' }, attachTo: document.body })
  const address = image.attributes('src')
  const change = (isOnline: boolean) => {
    onLine.mockReturnValue(isOnline)
    window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
  }
  const fail = () => image.element.dispatchEvent(new Event('error'))

  change(false)
  fail()
  expect(image.attributes('src')).toBeUndefined()
  expect(image.emitted('error')).toBeUndefined()

  change(true)
  expect(image.attributes('src')).toBe(address)
  fail()
  expect(image.emitted('error')).toHaveLength(1)
})
