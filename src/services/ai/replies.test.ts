/*
 * Feeds raw bot messages and plain strings through the reply parser and checks what the page would
 * show. It starts with the text of a single contact, goes on to whole message lists, and ends with
 * the helpers for titles, times and lists. Nothing is mocked, so an id made up from clock and
 * chance is checked by its pattern.
 */
import { describe, expect, it } from 'vitest'
import { aiDemandTitle, buildAiMessageItems, formatAiTime, parseJsonArray, parseRecommendedContact } from './replies'

/**
 * Name and company are the least that makes a contact, so a row adds to these two lines just what
 * it examines.
 */
const li = '姓名: 李雷\n公司名称: 云帆'
const han = '姓名: 韩梅\n公司名称: 半亩'

describe('a recommended contact', () => {
  it.each([
    ['each label', `编号: 4\n${li}\n职 位: 店主\n爱好: 茶道`, { userId: '4', position: '店主', 爱好: '茶道' }],
    ['a value with colons', `${li}\n头像: https://a/b.png`, { icon: 'https://a/b.png' }],
    ['a value on the next line', `推荐原因:\n行业经验丰富\n${li}`, { reason: '行业经验丰富' }],
    ['such a value with a colon', `推荐原因:\n行业经验: 十年\n${li}`, { reason: '行业经验: 十年' }],
    ['no value', `头像:\n\n推荐原因: 同乡\n${li}`, { reason: '同乡' }],
    ['Windows lines', `编号:\r\n姓 名:李雷\r\n公司名称:云帆\r\n`, {}],
    ['a label twice', `姓名: 张三\n${li}`, {}],
  ])('can have %s', (_, text, fields) => {
    const { chatItemId: _id, ...contact } = parseRecommendedContact(text)!
    // An empty 头像 gives no icon, because the next line is itself a known pair and can't be its
    // value. Of two names the later wins: 李雷 replaces 张三.
    expect(contact).toEqual({ name: '李雷', companyName: '云帆', ...fields })
  })

  // A full-width colon separates nothing, a name alone lacks the company, and an object is refused
  // before any matching.
  it.each([['姓名：李雷\n公司名称：云帆'], ['姓名: 李雷'], [''], [{ 姓名: '李雷' }]])('is not in %j', (text) =>
    expect(parseRecommendedContact(text)).toBeNull(),
  )
})

describe('messages', () => {
  it('are grouped: questions, people, answers, suggestions', () => {
    // Messages 5, 6 and 9 must vanish: a type that isn't shown, an empty list and no content. In
    // message 3, "无" is dropped before numbering, so 韩梅 becomes 3-1 and not 3-2. Message 8 is no
    // list and stays as text.
    const items = buildAiMessageItems({
      data: {
        data: [
          { id: 1, type: 'follow_up', content: '还有谁？' },
          { id: 2, type: 'answer', content: '好的' },
          { id: 3, type: 'tool_response', content: JSON.stringify([li, '无', han]) },
          { id: 4, type: 'question', content: '你好' },
          { id: 5, type: 'verbose', content: '{}' },
          { id: 6, type: 'tool_response', content: '[]' },
          { id: 7, type: 'follow_up', content: '还有呢？' },
          { id: 8, type: 'tool_response', content: '查询失败' },
          { id: 9, type: 'answer' },
        ],
      },
    })
    expect(items.map(({ id, type, sender }) => [id, type, sender])).toEqual([
      ['4', 'text', 'user'],
      ['3-0', 'contact', 'ai'],
      ['3-1', 'contact', 'ai'],
      ['8', 'text', 'ai'],
      ['2', 'demand', 'ai'],
      ['follow-up-1-7', 'follow-up', 'ai'],
    ])
    expect(items[1]).toMatchObject({ contact: { chatItemId: '3', name: '李雷' } })
    expect(items[5]).toMatchObject({ suggestions: [{ text: '还有谁？', id: '1' }, { text: '还有呢？', id: '7' }] })
  })

  it.each([
    ['people', `我可以为你推荐一些茶友，他们是：${JSON.stringify([li, han])}。`, '推荐茶友', ['李雷', '韩梅']],
    ['somebody of a quoted name', JSON.stringify([`${li}\n职位: "老板"`]), '我为您推荐的人脉', ['李雷']],
    ['people with escaped quotes', `[\\"${li.replace('\n', '\\n')}\\"]`, '我为您推荐的人脉', ['李雷']],
    ['brackets without people', '见[附件]', '我为您推荐的人脉', []],
  ])('answer with %s', (_, content, title, names) => {
    const [item] = buildAiMessageItems([{ type: 'answer', content }])
    expect(item).toMatchObject({ title, contacts: names.map((name) => ({ name })), displayContent: content })
    // Without id and chatItemId the id is built from type, milliseconds and six base-36
    // characters, padded with zeros when the random part is shorter.
    expect(item!.id).toMatch(/^answer-\d+-[\da-z]{6}$/)
  })

  it.each([[undefined], ['text'], [{ data: {} }]])('are none in %j', (list) => {
    expect(buildAiMessageItems(list)).toEqual([])
  })
})

it.each([
  ['我将你的需求转化为：找懂茶的人。请稍等', '找懂茶的人'],
  ['我可以为你推荐一些，', '我为您推荐的人脉'],
  [undefined, '我为您推荐的人脉'],
])('%j is titled “%s”', (text, title) => expect(aiDemandTitle(text)).toBe(title))

/**
 * Built from local parts, with month 2 meaning March, so the expected text holds in any time zone.
 * Divided by 1000 it is about 1.77 billion, below the limit for seconds, and is multiplied back.
 */
const noon = new Date(2026, 2, 1, 8, 5).getTime()
it.each([
  [noon, '2026/03/01 08:05'],
  [noon / 1000, '2026/03/01 08:05'],
  [String(noon / 1000), '2026/03/01 08:05'],
  ['2026-03-01', '2026-03-01'],
  [0, ''],
  ['0', ''],
  [undefined, ''],
])('the time %j reads “%s”', (value, text) => expect(formatAiTime(value)).toBe(text))

it('a list stays as it is, and anything else is none', () => {
  expect([[1], '{"a":1}', '[', 5].map(parseJsonArray)).toEqual([[1], [], [], []])
})
