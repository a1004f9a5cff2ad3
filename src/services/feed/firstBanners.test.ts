import { expect, test, vi } from 'vitest'
import { askForBanners, firstBanners, takeEarlyBanners } from './firstBanners'
import { homeApi } from './homeApi'

const answerWith = (answer: Promise<unknown>) =>
  vi.spyOn(homeApi, 'homeCarousel').mockReturnValueOnce(answer as never)

test('the first page has its banners at once, and later ones read their own', async () => {
  answerWith(Promise.resolve({ data: [{ id: 1, img: 'https://media.example/1.png' }] }))
  askForBanners()
  await firstBanners()
  expect(takeEarlyBanners()?.banners).toMatchObject([{ img: 'https://media.example/1.png' }])
  expect(takeEarlyBanners()).toBeUndefined()
})

test.each([
  ['don’t come', () => new Promise(() => {})],
  ['can’t be read', () => Promise.reject(new Error('offline'))],
])('a page opens without banners that %s', async (_, answer) => {
  answerWith(answer())
  askForBanners()
  await firstBanners()
  expect(takeEarlyBanners()?.banners).toEqual([])
})
