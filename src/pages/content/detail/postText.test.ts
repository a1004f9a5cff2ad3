import { expect, it } from 'vitest'
import { normalizeContentDetail } from '@/services/feed/detail'
import { plainTextOf, richTextOf } from './postText'

const plain = (content: string) => plainTextOf(normalizeContentDetail({ content }))

it.each([
  ['没有标记', '没有标记'],
  ['选a<b，c>d的', '选a<b，c>d的'],
  ['看<Video 3>', '看<Video 3>'],
  ['原价&lt;500元&gt;包邮', '原价<500元>包邮'],
  ['<p>看<a href="/t">#创业#</a></p>', '看#创业#'],
  ['<p>没有话题</p>', ''],
  ['#创业#<img src="a.jpg">', ''],
  ['#创业#<IMAGE src="a.jpg"/>', ''],
])('shows %s without its markup as "%s"', (html, text) => {
  expect(plain(html)).toBe(text)
})

it.each(['<a', '<', '<img ', '<img "'])('is not held up by endless %j', (broken) => {
  const start = performance.now()
  const post = normalizeContentDetail({ content: broken.repeat(100_001) })
  plainTextOf(post)
  richTextOf(post)
  expect(performance.now() - start).toBeLessThan(2000)
})

it('turns links into plain text and fits the pictures', () => {
  const rawHtml = '<A href="javascript:1">看</A><abbr>例</abbr><img src="a.jpg">'
  const html = richTextOf({ rawHtml, plainContent: '' })
  expect(html).toContain('<span href="javascript:1">看</span><abbr>例</abbr>')
  expect(html).toContain('max-width:100%')
})
