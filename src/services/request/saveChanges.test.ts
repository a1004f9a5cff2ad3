import { beforeEach, expect, it, vi } from 'vitest'
import { ApiError, NetworkError } from './errors'
import { changedFields, saveChanges } from './saveChanges'

interface Contact {
  name?: string
  street?: string
  city?: string
  tags?: number[]
}

it.each<[string, Contact, Contact]>([
  ['nothing', {}, {}],
  ['a text', { name: '周敏' }, { name: '周敏' }],
  ['a list', { tags: [2, 1] }, { tags: [2, 1] }],
  ['one of two that belong together', { city: '深圳市' }, { street: '华夏路', city: '深圳市' }],
  ['one that is left to the server', { name: undefined }, {}],
])('finds what was changed: %s', (_, change, expected) => {
  const from: Contact = { name: '周', street: '华夏路', city: '广州市', tags: [1, 2] }
  expect(changedFields(from, { ...from, ...change }, [['street', 'city']])).toEqual(expected)
})

let stored: Contact
const send = vi.fn<(record: Contact) => Promise<unknown>>()
const contact = { key: 'contact', read: async () => stored, send }

beforeEach(() => {
  stored = { name: '周', city: '广州市' }
  send.mockReset().mockImplementation(async (record) => (stored = record))
})

it('lets changes of one phone wait for each other, so that none is undone', async () => {
  await Promise.all([saveChanges(contact, () => ({ name: '周敏' })), saveChanges(contact, () => ({ city: '深圳市' }))])
  expect(stored).toEqual({ name: '周敏', city: '深圳市' })
})

it.each([
  ['was saved before its answer was lost', { name: '周敏' }, { name: '周敏' }, true],
  ['reads as before', {}, { name: '周敏' }, false],
  ['has changed elsewhere', { city: '深圳市' }, { name: '周敏' }, false],
  ['had nothing to change', {}, {}, false],
])('after a failure, tells whether a record %s', async (_, now, changes, isSaved) => {
  const lost = new NetworkError()
  send.mockImplementation(async () => {
    stored = { ...stored, ...now }
    throw lost
  })
  const outcome = saveChanges(contact, () => changes)
  await (isSaved ? expect(outcome).resolves.toMatchObject(changes) : expect(outcome).rejects.toBe(lost))
})

it('takes no refused change for saved that another phone has made meanwhile', async () => {
  const refusal = new ApiError('昵称含有敏感词', { code: 400 })
  send.mockImplementation(async () => {
    stored = { ...stored, name: '周嘉宁' }
    throw refusal
  })
  await expect(saveChanges(contact, () => ({ name: '周敏' }))).rejects.toBe(refusal)
})
