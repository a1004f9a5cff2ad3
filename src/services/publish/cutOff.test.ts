import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { isAnnounced } from '@/shell/tabs'
import { store } from '@/store'
import { recallCutOff } from './cutOff'
import { loadPublishDraft, notePublishDraft, savePublishDraft, type Sending } from './drafts'

vi.mock('@/shell/http')
vi.mock('@/shell/tabs')

const record = { content: '早安' }
const own = { ...record, created_at: String(Date.now() + 5000) }
const find = vi.fn<Answers[string]>()
const { publish } = store.state

beforeEach(async () => {
  localStorage.clear()
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic'])
  store.commit('session/SET_SESSION', { userId: '7' })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/circle/user/dynamics/list': find }))
  find.mockReset().mockReturnValue({ data: [] })
  await savePublishDraft(7, 'dynamic', '', { content: '早安' })
})

const noteSending = (sending: Partial<Sending>) =>
  notePublishDraft(7, 'dynamic', '').setSending({ began: Date.now(), ...sending })

it.each<[string, Partial<Sending>, object, boolean, boolean]>([
  ['while its files were uploaded, and stands as failed', {}, { data: [own] }, true, true],
  ['while it was sent, and stands as failed where the server does not have it', { record }, { data: [] }, true, true],
  ['while it was sent, and is forgotten where the server has it', { record }, { data: [own] }, false, false],
  ['while it was sent, and waits until the server can tell', { record }, answerLost(), false, true],
])('was cut off %s', async (_, sending, answer, failed, isKept) => {
  await noteSending(sending)
  find.mockReturnValue(answer)
  await recallCutOff().catch(() => {})
  expect([publish.failed, loadPublishDraft(7, 'dynamic', '') !== null]).toEqual([failed, isKept])
  expect(publish.isUploading).toBe(false)
})

it('leaves a draft alone that was never sent, and one that is on its way, be it in another tab', async () => {
  await recallCutOff()
  expect(publish.failed).toBe(false)
  await noteSending({})
  vi.mocked(isAnnounced).mockResolvedValueOnce(true)
  await recallCutOff()
  expect(publish.failed).toBe(false)
  store.commit('publish/START_UPLOAD', { preview: '', task: { type: 'dynamic', draft: {} } })
  await recallCutOff()
  expect(publish).toMatchObject({ failed: false, isUploading: true })
})
