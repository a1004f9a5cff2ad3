import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { splitDocument } from './chunks'
import { mergeAndroidSdkDisclosure } from './sdkDisclosure'

const paragraph = (length: number) => `<p>${'文'.repeat(length - 7)}</p>`

it('cuts a long text into chunks of whole paragraphs', () => {
  const chunks = splitDocument(paragraph(1000).repeat(50), 20000)
  expect(chunks.map(({ length }) => length)).toEqual([20000, 20000, 10000])
})

it.each<[why: string, html: string, chunks: string[]]>([
  ['nothing but blanks', ' \n ', []],
  ['a short text', '<p>一</p>', ['<p>一</p>']],
  ['text around the elements', '前言<p>一二三</p><p>四五六</p>后记', ['前言<p>一二三</p>', '<p>四五六</p>后记']],
  ['an element longer than a chunk', '<p>一</p><p>一二三四五六七八</p><p>二</p>', ['<p>一</p>', '<p>一二三四五六七八</p>', '<p>二</p>']],
  ['elements in elements', '<DIV><p>一</p><br>二</div><hr/><p>三</p>', ['<DIV><p>一</p><br>二</div>', '<hr/><p>三</p>']],
  ['one that is never closed', '<div><p>一二三</p><p>四五六</p>', ['<div><p>一二三</p><p>四五六</p>']],
  ['a closed one with an open one in it', '<ul><li>一二三</ul><p>四五六</p>', ['<ul><li>一二三</ul>', '<p>四五六</p>']],
  ['tags in comments', '<!-- <div> --><p>一</p><p>四五六七</p>', ['<!-- <div> --><p>一</p>', '<p>四五六七</p>']],
  ['text without elements', '一二三四五六七八九十一二三四五六', ['一二三四五六七八九十一二三四五六']],
])('cuts %s', (_, html, chunks) => {
  expect(splitDocument(html, 14)).toEqual(chunks)
})

const disclosure = '<html><BODY class="a">\n<h2 id="android-sdk-disclosure">清单</h2> </BODY></html>'
const body = '<h2 id="android-sdk-disclosure">清单</h2>'
const [before, old, rest] = [
  '<h1>隐私政策</h1><h2>2. 您个人信息使用的规则</h2>',
  '<h3><b>1.3</b>&nbsp;集成第三方 SDK 说明</h3><p>旧</p>',
  '<H3>2. 您个人信息使用的规则</H3><p>新</p>',
]

it.each<[why: string, policy: unknown, page: string, merged: string]>([
  ['in place of the old section', before + old + rest, disclosure, before + body + rest],
  ['in front, where the old section has no end', before + old, disclosure, body + before + old],
  ['in front of a policy without such a section', rest, disclosure, body + rest],
  ['alone, while there is no policy', undefined, disclosure, body],
  ['once', body + rest, disclosure, body + rest],
  ['never without a body', old + rest, '<p>清单</p>', old + rest],
])('adds the disclosure %s', (_, policy, page, merged) => {
  expect(mergeAndroidSdkDisclosure(policy, page)).toBe(merged)
})

it('ships a disclosure that can be merged', () => {
  const page = readFileSync('public/static/app/privacy/android-sdk.html', 'utf8')
  expect(mergeAndroidSdkDisclosure('', page)).toMatch(/^<h2 id="android-sdk-disclosure">安卓端第三方 SDK 个人信息处理清单<\/h2>/)
})
