import { beforeEach, expect, it, vi } from 'vitest'
import type { ImUserId } from '@/chat'
import { storage } from '@/services/storage'
import { cachedRules, cacheRules } from './rulesCache'

const key = 'im:chat-rules:v1:7'
const rules = {
  externalUserId: '' as const,
  businessTitle: '小林',
  chatStatus: 'true',
  canSendNum: -1,
  isFriend: false,
  isConfirmed: true,
}
const peer = (number: number) => `im-${number}` as ImUserId

beforeEach(() => storage.remove(key))

it('keeps the rules of the hundred newest chats', () => {
  vi.useFakeTimers()
  for (let number = 0; number <= 100; number++) {
    vi.setSystemTime(1000 + (number === 50 ? -1 : number))
    cacheRules('7', peer(number), '', rules)
  }
  vi.useRealTimers()
  const missing = Array.from({ length: 101 }, (_, number) => number).filter((number) => !cachedRules('7', peer(number), ''))
  expect(missing).toEqual([50])
  expect(cachedRules('7', peer(1), '')).toEqual(rules)
})

it.each([
  ['of another scene', { 'im-1': { ...rules, scene: 'goods_consult' } }],
  ['of a list', [{ ...rules, scene: '' }]],
  ['of a text', 'im-1'],
  ['of a chat that is no record', { 'im-1': 'true' }],
])('takes no rules %s, and writes over them', (_, stored) => {
  storage.set(key, stored)
  expect(cachedRules('7', peer(1), '')).toBeUndefined()
  cacheRules('7', peer(1), '', rules)
  expect(cachedRules('7', peer(1), '')).toEqual(rules)
})
