/*
 * Checks the pure layout rules of the diary at their edges: where a year begins, when a post is
 * folded and how title and content join. Folding rests on a width taken from the shared store, so
 * the tablet case changes that and sets it back.
 */
import { describe, expect, it } from 'vitest'
import { store } from '@/store'
import { isLongPost, yearsIn, textOfPost } from './postRows'

describe('the years of a diary', () => {
  // Passed in, so the cases don't depend on the day they run.
  const today = '2026-03-06'
  it.each([
    ['stand above their first post', ['2026-03-05 10:00:00', '2026-01-01 08:00:00', '2025-12-31 23:59:59'], { 1: 2026, 3: 2025 }],
    ['begin below the posts of today', ['2026-03-06 09:00:00', '2026-03-05 10:00:00'], { 2: 2026 }],
    ['are left out while all posts are of today', ['2026-03-06 09:00:00', '2026-03-06 00:00:00'], {}],
    ['leave out posts that nobody can date', ['昨天', undefined, '2024-02-29 12:00:00'], { 3: 2024 }],
  ])('%s', (_, dates, years) => {
    // Ids start at 1, because a post with an id of 0 would be skipped.
    const posts = dates.map((created_at, index) => ({ id: index + 1, raw: { created_at } }))
    expect(Object.fromEntries(yearsIn(posts, today))).toEqual(years)
  })
})

describe('a post is folded', () => {
  const images = ['a.png']
  const videos = [{}] as Parameters<typeof isLongPost>[0]['videos']
  it.each([
    ['with more than 60 letters', '字'.repeat(61), {}, true],
    ['but not with 60', '字'.repeat(60), {}, false],
    ['earlier beside a picture', '字'.repeat(43), { images }, true],
    ['but not with 42 letters there', '字'.repeat(42), { images }, false],
    ['earlier still beside a picture and a video', '字'.repeat(25), { images, videos }, true],
    ['with four short lines', '一\n二\n\n四', {}, true],
    ['but not with three', '一\n二\n三', {}, false],
  ])('%s', (_, content, media, isLong) => {
    expect(isLongPost({ content, images: [], videos: [], ...media })).toBe(isLong)
  })

  it('later on a tablet', () => {
    // Both lengths pin the line at 96: 288 / 96 gives 3 lines, 290 / 96 rounds up to 4.
    store.commit('app/SET_VIEWPORT_INFO', { windowWidth: 768, rpxRatio: 0.5 })
    const isLong = (length: number) => isLongPost({ content: '字'.repeat(length), images: [], videos: [] })
    expect([isLong(144), isLong(145)]).toEqual([false, true])
    store.commit('app/SET_VIEWPORT_INFO', {})
  })
})

// Every text starts with an empty title, so the first case is the content alone.
it.each([
  ['', '早安', '早安'],
  ['找一位文档写手', '不急，等合适的。', '找一位文档写手\n不急，等合适的。'],
  ['新茶到了', '新茶到了，欢迎来喝', '新茶到了，欢迎来喝'],
  ['新茶到了', '', '新茶到了'],
])('shows a post titled "%s" that says "%s" as %j', (title, content, text) => {
  expect(textOfPost({ title, content })).toBe(text)
})
