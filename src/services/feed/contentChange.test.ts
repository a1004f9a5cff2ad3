/*
 * Checks which lists hear of a content write. Each test listens to the real event, collects what
 * is emitted during withContentChange, and compares it with the outcome of the write, which must
 * reach the caller unchanged.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { on } from '@/shell/events'
import { withContentChange, type ContentListsChange } from './contentChange'

let changes: ContentListsChange[]
let stop: () => void

beforeEach(() => {
  changes = []
  stop = on('content.lists.changed', (change) => changes.push(change))
})
// Ends the subscription of this test, so that listeners do not pile up over the table below.
afterEach(() => stop())

// "activity" has no entry of its own in the scope map, so its row covers the fallback to all five
// lists.
it.each([
  ['dynamic', ['home', 'circle']],
  ['businesses', ['home', 'circle', 'demand']],
  ['telegram', ['home', 'circle', 'goodnews']],
  ['goods', ['home', 'circle', 'goods']],
  ['activity', ['home', 'circle', 'demand', 'goodnews', 'goods']],
])('tells the lists that show %s', async (type, scopes) => {
  const result = { code: 200, data: 1 }
  await expect(
    withContentChange(async () => result, { type, operation: 'edit', id: 5 }),
  ).resolves.toBe(result)
  expect(changes).toEqual([{ type, operation: 'edit', id: 5, scopes }])
})

it('tells nobody of a write that the server did not do', async () => {
  const change = { type: 'goods', operation: 'publish' } as const
  const accepted = { code: 201 }
  await expect(withContentChange(async () => accepted, change)).resolves.toBe(accepted)
  const refusal = new Error('refused')
  const refuse = vi.fn().mockRejectedValue(refusal)
  await expect(withContentChange(refuse, change)).rejects.toBe(refusal)
  expect(changes).toEqual([])
})
