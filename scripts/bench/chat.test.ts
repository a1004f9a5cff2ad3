/*
 * Drives the chat against the simulated cloud with 100 messages and 10 cuts, then compares what
 * the phone shows with what the cloud keeps.
 */
import { expect, it } from 'vitest'
import { chatThroughCuts } from './chat'

it('brings every message once and in order over a connection that is cut many times', async () => {
  const { shown, kept, cuts } = await chatThroughCuts(100, 10)
  expect(cuts).toBe(10)
  expect(shown).toEqual(kept)
  // 100 messages and 100 answers: one doubled or lost changes the sum.
  expect(shown).toHaveLength(200)
  const numbered = (text: string) => Array.from({ length: 100 }, (_, index) => `${text} ${index}`)
  expect(shown.filter((body) => String(body).startsWith('message'))).toEqual(numbered('message'))
  expect(shown.filter((body) => String(body).startsWith('answer'))).toEqual(numbered('answer'))
})
