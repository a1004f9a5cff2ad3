/*
 * Checks the three layers of masking: patterns in plain text, field names in records, and fields
 * written as log lines. Records pass through both of the first two, while logFields is tested for
 * its splitting alone.
 */
import { expect, it } from 'vitest'
import { logFields, redactJson, redactText } from './maskedLog'

it.each([
  ['Authorization: Bearer a.b-c', 'Authorization: Bearer [redacted]'],
  ['access_token=abc&x=1', 'access_token=[redacted]&x=1'],
  ['{"password":"my own, word","a":1}', '{"password":"[redacted]","a":1}'],
  [String.raw`{\"refresh_token\":\"abc\",\"a\":1}`, String.raw`{\"refresh_token\":\"[redacted]\",\"a\":1}`],
  ['jwt eyJhbGci.eyJzdWIi.abc-_1', 'jwt [redacted]'],
  ['电话13800138000，证件44010119900307123X', '电话[phone]，证件[number]'],
  ['13800138000,13800138001', '[phone],[phone]'],
  ['a.b@mail.example.com', '[email]'],
  ['订单 12345678', '订单 12345678'],
])('masks %s', (text, masked) => {
  expect(redactText(text)).toBe(masked)
})

it('masks records by the names of their fields', () => {
  // A name must end in "token" to count, so the number under "tokens" stays. The note is masked
  // later, by the text patterns that run over the finished JSON.
  const record = { headers: { a: 1 }, securityToken: 'a', note: 'sign: b', tokens: 3 }
  expect(redactJson(record)).toBe(
    '{"headers":"[redacted]","securityToken":"[redacted]","note":"sign: [redacted]","tokens":3}',
  )
  const loop: Record<string, unknown> = {}
  loop.self = loop
  expect(redactJson(loop)).toBe('[unserializable]')
  // The JSON is 9002 characters long with its quotes and is cut to 8000 before the mark is added.
  expect(redactJson('a'.repeat(9000))).toHaveLength(8000 + '…[truncated]'.length)
})

it('cuts long fields into lines and leaves out what says nothing', () => {
  const lines: string[] = []
  // With its quotes, f has 202 characters counted by code point, giving lines of 160 and 42.
  // Counting UTF-16 units could split an emoji.
  const fields = { a: '', b: null, c: 0, d: false, e: {}, f: '😀'.repeat(200) }
  logFields('tag', fields, (line) => lines.push(line))
  expect(lines).toEqual([
    '[tag] c=0',
    '[tag] d=false',
    `[tag] f[1/2]="${'😀'.repeat(159)}`,
    `[tag] f[2/2]=${'😀'.repeat(41)}"`,
  ])
})
