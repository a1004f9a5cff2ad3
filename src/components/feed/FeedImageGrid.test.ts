import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { previewImages } from '@/shell/media/preview'
import FeedImageGrid from './FeedImageGrid.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/media/preview', () => ({ previewImages: vi.fn() }))

const pictures = (count: number, name = 'small') =>
  Array.from({ length: count }, (_, index) => `https://pictures.example/${name}${index}.jpg`)

it('shows nine pictures at most, and opens the originals at the one that was tapped', async () => {
  const grid = mount(FeedImageGrid, { props: { images: pictures(10), originals: pictures(10, 'full') } })
  const cells = grid.findAll('button')
  expect(cells).toHaveLength(9)
  await cells[4]!.trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: pictures(9, 'full'), current: 4 })
})

it('gives a single picture its proportions once they are known, and at once when it comes again', async () => {
  const [url, other] = pictures(2)
  const proportions = (grid: ReturnType<typeof show>) => grid.get('button').attributes('style')
  const show = (images: string[]) => mount(FeedImageGrid, { props: { images } })
  const grid = show([url!])
  expect(proportions(grid)).toContain('aspect-ratio: 550 / 550')
  const image = grid.get('img')
  Object.defineProperties(image.element, { naturalWidth: { value: 1000 }, naturalHeight: { value: 500 } })
  await image.trigger('load')
  expect(proportions(grid)).toContain('aspect-ratio: 550 / 275')
  expect(proportions(show([url!]))).toContain('aspect-ratio: 550 / 275')
  await grid.setProps({ images: [other!] })
  expect(proportions(grid)).toContain('aspect-ratio: 550 / 550')
})
