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
