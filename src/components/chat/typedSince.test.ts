import { expect, it } from 'vitest'
import { typedSince } from './typedSince'

it.each([
  ['at the end', '你好@', '你好@张三', '张三'],
  ['in the middle', '请@看一下', '请@张看一下', '张'],
  ['before the same character', '@张三', '@张张三', '张'],
  ['nothing yet', '@', '@', ''],
  ['without the "@"', '你好@', '你好', undefined],
  ['with less of the text', '啊啊好', '啊好', undefined],
  ['in place of another text', '你好@', '明天见面吗', undefined],
])('finds what was typed %s', (_, before, now, typed) => {
  expect(typedSince(before, now)).toBe(typed)
})
