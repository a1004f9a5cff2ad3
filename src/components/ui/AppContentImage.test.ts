import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import ShellImage from '@/shell/widgets/ShellImage.vue'
import AppContentImage from './AppContentImage.vue'

const photo = 'https://pictures.example/a.png'
const placeholder = '/static/images/image-placeholder.png'

it.each([
  [{ src: photo }, photo, 'aspectFill'],
  [{ src: '' }, placeholder, 'aspectFit'],
  [{ src: '', mode: 'widthFix' as const }, placeholder, 'widthFix'],
  [{ src: 'https://tmp/a.png' }, placeholder, 'aspectFit'],
  [{ src: 'https://tmp/a.png', localPreview: true }, 'https://tmp/a.png', 'aspectFill'],
])('draws %j', (props, src, mode) => {
  const image = mount(AppContentImage, { props }).get('img')
  expect(image.attributes('src')).toBe(src)
  expect(image.classes()).toContain(mode)
})

it('tells once that a picture failed, and tries the next one', async () => {
  const image = mount(AppContentImage, { props: { src: photo } })
  await image.get('img').trigger('error')
  expect(image.get('img').attributes('src')).toBe(placeholder)
  await image.get('img').trigger('error')
  await image.get('img').trigger('load')
  expect(image.emitted('error')).toHaveLength(1)
  expect(image.emitted('load')).toBeUndefined()

  await image.setProps({ src: `${photo}?2` })
  expect(image.get('img').attributes('src')).toBe(`${photo}?2`)
})

it.each([
  [true, photo, photo],
  [false, photo, placeholder],
  [true, `${photo}?2`, placeholder],
])('stands by a failed picture that comes after all: %s, with %s meanwhile', async (isThere, next, expected) => {
  const image = mount(AppContentImage, { props: { src: photo } })
  const fail = (comes: Promise<boolean>) => image.getComponent(ShellImage).vm.$emit('error', comes)
  let answer = (_: boolean) => {}
  fail(new Promise((resolve) => (answer = resolve)))
  await image.setProps({ src: next })
  if (next !== photo) fail(Promise.resolve(false))
  await flushPromises()
  expect(image.get('img').attributes('src')).toBe(placeholder)
  answer(isThere)
  await flushPromises()
  expect(image.get('img').attributes('src')).toBe(expected)
})
