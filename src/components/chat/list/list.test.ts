import { describe, expect, it } from 'vitest'
import type { ImMessage, ImUserId } from '@/chat'
import { addedAfter, firstUnread } from './news'
import { chatTime, timeAbove } from './times'

const at = (text: string) => new Date(text).getTime()
const [member, peer] = ['member', 'peer'] as ImUserId[]
const message = (from_uid = peer) => ({ from_uid }) as ImMessage

describe('the time of a message', () => {
  const now = at('2026-03-05T14:05:00')

  it.each([
    ['2026-03-05T00:01:00', '00:01'],
    ['2026-03-04T23:59:00', '昨天 23:59'],
    ['2026-03-03T08:05:00', '星期二 08:05'],
    ['2026-02-27T08:05:00', '星期五 08:05'],
    ['2026-02-26T08:05:00', '2月26日 08:05'],
    ['2025-12-31T08:05:00', '2025年12月31日 08:05'],
    // The phone's clock can be behind that of the cloud.
    ['2026-03-06T00:01:00', '3月6日 00:01'],
  ])('%s is written as "%s"', (time, text) => {
    expect(chatTime(at(time), now)).toBe(text)
  })

  it('stands above the first message and after a pause of five minutes', () => {
    const sent = (minutes: number) => ({ client_create_time: 0, create_time: now + minutes * 60_000 })
    expect(timeAbove(sent(0))).not.toBe('')
    expect(timeAbove(sent(4.9), sent(0))).toBe('')
    expect(timeAbove(sent(5), sent(0))).not.toBe('')
  })
})

describe('new messages', () => {
  const messages = [message(), message(), message(member), message(), message(member)]
  const [, second, , fourth, last] = messages

  it.each([
    ['none', 0, last, undefined],
    ['the last one of somebody else', 1, last, fourth],
    ['none of the own', 2, last, second],
    ['none that came after the opening', 1, second, second],
    ['those that are not loaded yet', 9, last, undefined],
  ])('begin with %s', (_, unread, opened, first) => {
    expect(firstUnread(messages, opened, unread, member)).toBe(first)
  })

  it('are those after the last known one, unless that was removed', () => {
    expect(addedAfter(messages, fourth)).toEqual([last])
    expect(addedAfter(messages, message())).toEqual([])
    expect(addedAfter(messages, undefined)).toEqual([])
  })
})
