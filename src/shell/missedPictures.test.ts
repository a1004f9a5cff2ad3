import { mount } from '@vue/test-utils'
import { beforeAll, expect, it, vi } from 'vitest'
import { loadMissedPictures } from './missedPictures'
import ShellImage from './widgets/ShellImage.vue'

beforeAll(loadMissedPictures)

it('leaves a style sheet alone that is still on its way, as a page waits for it', () => {
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  document.head.innerHTML = '<link rel="stylesheet">'
  for (const isOnline of [false, true]) {
    onLine.mockReturnValue(isOnline)
    window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
  }
  expect(document.querySelectorAll('link')).toHaveLength(1)
})

it('asks again for the pictures that the phone had no network for', () => {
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
