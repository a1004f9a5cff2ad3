import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { isAnnounced } from '@/shell/tabs'
import { store } from '@/store'
import { dropFailedElsewhere, recallFailed } from './cutOff'
import {
  deletePublishDraft,
  loadPublishDraft,
  notePublishDraft,
  publishDraftKey,
  savePublishDraft,
  type DraftType,
} from './drafts'

vi.mock('@/shell/http')
vi.mock('@/shell/tabs')

const record = { content: '早安' }
const own = {
  ...record,
  get created_at() {
    return String(Date.now())
  },
}
const find = vi.fn<Answers[string]>()
const recalled = () => store.state.publish.failedTasks.map(({ place, failure }) => `${place} ${failure}`)

beforeEach(async () => {
  localStorage.clear()
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic', 'activity'])
  store.commit('session/SET_SESSION', { userId: '7' })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/circle/user/dynamics/list': find }))
  find.mockReset().mockReturnValue({ data: [] })
  await savePublishDraft(7, 'dynamic', '@1', { content: '早安' })
})

it.each<[string, object | undefined, object, boolean, boolean]>([
  ['while its files were uploaded, and stands as failed', undefined, { data: [own] }, true, true],
  ['while it was sent, and stands as failed where the server does not have it', record, { data: [] }, true, true],
  ['while it was sent, and is forgotten where the server has it', record, { data: [own] }, false, false],
  ['while it was sent, and waits until the server can tell', record, answerLost(), false, true],
])('was cut off %s', async (_, sent, answer, hasFailed, isKept) => {
  await notePublishDraft(7, 'dynamic', '@1').setSending({ record: sent, began: Date.now() })
  find.mockReturnValue(answer)
  await recallFailed()
  expect([recalled().length > 0, loadPublishDraft(7, 'dynamic', '@1') !== null]).toEqual([hasFailed, isKept])
})

it('finds all that failed, also edits, and what fails meanwhile is newer', async () => {
  const save = (type: DraftType, place: string) => savePublishDraft(7, type, place, {})
  await notePublishDraft(7, 'dynamic', '@1').setFailure('内容包含敏感词')
  await Promise.all([save('activity', '8@2'), save('dynamic', ''), save('activity', '8')])
  store.commit('publish/START_UPLOAD', { preview: '', task: { type: 'dynamic', place: '@3', draft: {} } })
  store.commit('publish/MARK_FAILED', new Error('服务器忙'))
  await recallFailed()
  await recallFailed()
  expect(recalled()).toEqual(['@1 内容包含敏感词', '8@2 应用在发布完成前已关闭', '@3 服务器忙'])
})

it('leaves alone what is on its way, be it in another tab, and what is thrown away meanwhile', async () => {
  vi.mocked(isAnnounced).mockResolvedValueOnce(true)
  await recallFailed()
  const recalling = recallFailed()
  await deletePublishDraft(7, 'dynamic', '@1')
  await recalling
  await savePublishDraft(7, 'dynamic', '@2', {})
  store.commit('publish/START_UPLOAD', { preview: '', task: { type: 'dynamic', place: '@2', draft: {} } })
  await recallFailed()
  expect(recalled()).toEqual([])
})

it('stands as failed no longer once another tab has sent it or thrown it away', async () => {
  await savePublishDraft(7, 'dynamic', '@2', {})
  await recallFailed()
  dropFailedElsewhere(publishDraftKey(7, 'dynamic', '@1'))
  expect(recalled()).toEqual(['@2 应用在发布完成前已关闭'])
})
