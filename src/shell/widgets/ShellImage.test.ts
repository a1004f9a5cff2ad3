import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { showableUrl } from '../files'
import ShellImage from './ShellImage.vue'

vi.mock('../files')

it('has no source while the address of a saved picture is looked up', async () => {
  vi.mocked(showableUrl).mockResolvedValue('blob:a')
  const source = vi.spyOn(HTMLImageElement.prototype, 'src', 'set')
  const picture = mount(ShellImage, { props: { src: '_doc/a.png' } })
  expect([source.mock.calls, picture.attributes('src')]).toEqual([[], undefined])
  await flushPromises()
  expect(picture.attributes('src')).toBe('blob:a')
})
