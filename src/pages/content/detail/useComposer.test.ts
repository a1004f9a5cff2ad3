import { flushPromises } from '@vue/test-utils'
import { ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import type { CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { contentApi } from '@/services/feed/contentApi'
import type { ApiResult } from '@/services/request/client'
import { storage } from '@/services/storage'
import { relaunchPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import { useComposer } from './useComposer'

vi.mock('@/services/feed/contentApi')

const { addComment, comments } = vi.mocked(contentApi)
const showSent = vi.fn(async () => {})
const post = { content_id: '5' }
const reply = { content_id: '5', reply_comment_id: 9, reply_userName: '陈嘉禾' }
const postDraft = 'tv:content-comment-draft:v1:7:5:root'
const replyDraft = 'tv:content-comment-draft:v1:7:5:9'
let composer: ReturnType<typeof useComposer>

beforeEach(async () => {
  localStorage.clear()
  showSent.mockClear()
  addComment.mockReset().mockResolvedValue({} as ApiResult)
  store.commit('app/SET_BACKGROUNDED', false)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await openPost()
})

async function openPost(): Promise<void> {
  const sheet = ref({ open() {}, close() {} })
  const detail = { setup: () => ((composer = useComposer(sheet, showSent)), () => null) }
  await openPages({ detail, other: () => null })
}

function write(target: CommentTarget, text: string): void {
  composer.open(target)
  composer.text.value = text
}

it('keeps a draft for each comment, until it is sent', async () => {
  write(post, '恭喜 ')
  composer.close()
  write(reply, '谢谢')
  expect(composer.placeholder.value).toBe('回复陈嘉禾: ')
  composer.close()
  composer.open(post)
  expect([composer.text.value, composer.placeholder.value]).toEqual(['恭喜 ', '输入评论...'])
  composer.text.value = '  '
  composer.close()
  composer.open(post)
  expect(composer.text.value).toBe('恭喜 ')
  await composer.send()
  expect(addComment).toHaveBeenCalledWith({ content: '恭喜', content_id: '5', reply_comment_id: '', is_reply: 0 })
  expect([storage.has(postDraft), storage.get(replyDraft), composer.isOpen.value]).toEqual([false, '谢谢', false])
  expect(showSent).toHaveBeenCalledOnce()
})

it.each([
  ['the page closes', () => relaunchPage('/other')],
  ['the phone closes the app', () => store.commit('app/SET_BACKGROUNDED', true)],
])('keeps the text when %s', async (_, leave) => {
  write(post, '恭喜')
  await leave()
  expect(storage.get(postDraft)).toBe('恭喜')
})

it('leaves a reply alone that was begun while another comment was on its way', async () => {
  write(post, '恭喜')
  const sending = composer.send()
  composer.close()
  write(reply, '谢谢')
  await sending
  expect([composer.isOpen.value, composer.text.value, storage.has(postDraft)]).toEqual([true, '谢谢', false])
})

it('keeps what was added while the comment was on its way', async () => {
  write(post, '恭喜')
  const sending = composer.send()
  composer.text.value = '恭喜，改天见'
  composer.close()
  await sending
  expect(storage.get(postDraft)).toBe('恭喜，改天见')
})

it('stays open with its text when the server refuses', async () => {
  addComment.mockRejectedValue(new Error('该评论已删除'))
  write(reply, '谢谢')
  const sending = composer.send()
  await composer.send()
  await sending
  await flushPromises()
  expect(addComment).toHaveBeenCalledOnce()
  expect([composer.isOpen.value, composer.text.value, composer.canSend.value]).toEqual([true, '谢谢', true])
  expect([toastState.toast.value?.text, showSent.mock.calls]).toEqual(['该评论已删除', []])
})

it('looks for a comment during whose sending the phone closed the app, before it is sent again', async () => {
  addComment.mockReturnValueOnce(new Promise(() => {}))
  write(post, '恭喜')
  void composer.send()
  composer.close()
  await openPost()
  const arrived = { user: { id: 7 }, content: '恭喜', created_at: String(Date.now()) }
  comments.mockResolvedValue({ data: { data: [arrived] }, response: { headers: {} } } as never)
  composer.open(post)
  await composer.send()
  expect([addComment.mock.calls.length, showSent.mock.calls.length, localStorage.length]).toEqual([1, 1, 0])
  write(post, '恭喜')
  await composer.send()
  expect(addComment).toHaveBeenCalledTimes(2)
})
