import { expect, it, vi } from 'vitest'
import { logChatEntry } from './entryLog'

it('tells how far a chat came and why no further, but nothing of what was sent', () => {
  const log = vi.spyOn(console, 'info').mockReturnValue()
  logChatEntry('load', { elapsedMs: 5 })
  logChatEntry('load', {}, { errCode: 7, errMsg: 'refused token=abc data: {"text":"secret"}' })
  const failure = { stage: 'load', errorName: 'Error', errorCode: 7, message: 'refused token=[redacted] ' }
  expect(log.mock.calls).toEqual([
    ['[im.chat-entry] {"stage":"load","elapsedMs":5}'],
    [`[im.chat-entry] ${JSON.stringify(failure)}`],
  ])
})

it('shows no part of a secret at the end of a long text', () => {
  const log = vi.spyOn(console, 'info').mockReturnValue()
  logChatEntry('load', {}, new Error(`${'长'.repeat(192)}13800200001`))
  expect(log.mock.lastCall![0]).not.toContain('138')
})
