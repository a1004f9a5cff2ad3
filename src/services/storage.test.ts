/*
 * Checks what the storage gives back, what it counts as missing, and how reading and writing
 * differ once the phone refuses both.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from './storage'

beforeEach(() => localStorage.clear())

// 0 and false matter most here: a check for falsy values in get would turn them into the fallback.
it.each([[{ a: [1] }], ['text'], [7], [0], [false]])('keeps %j as it was written', (value) => {
  expect(storage.set('key', value)).toEqual(value)
  expect(storage.get('key', 'fallback')).toEqual(value)
  expect(storage.has('key')).toBe(true)
})

it.each([[''], [null], [undefined]])('counts a stored %j as missing', (value) => {
  storage.set('key', value)
  expect(storage.get('key', 'fallback')).toBe('fallback')
  expect(storage.get('key')).toBeNull()
  expect(storage.has('key')).toBe(false)
})

it('forgets what is removed', () => {
  storage.set('key', 1)
  storage.remove('key')
  expect(storage.has('key')).toBe(false)
})

it.each([
  ['SecurityError', '手机存储暂时无法使用'],
  ['QuotaExceededError', '手机存储空间不足，请清理后重试'],
])('answers the fallback where reading fails, but says why nothing is stored (%s)', (name, text) => {
  const refuse = () => {
    throw new DOMException('refused', name)
  }
  // Both calls throw the same exception: get swallows it, while set must fail with a text chosen
  // by the exception's name.
  vi.stubGlobal('localStorage', { getItem: refuse, setItem: refuse })
  expect(storage.get('key', 'fallback')).toBe('fallback')
  expect(() => storage.set('key', 1)).toThrow(text)
})
