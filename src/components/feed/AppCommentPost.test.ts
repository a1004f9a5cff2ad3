import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { forgetFormsOfOthers } from '@/services/publish/owner'
import type { ApiResult } from '@/services/request/client'
import { pressBack, relaunchPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import AppCommentPost from './AppCommentPost.vue'

vi.mock('@/services/feed/contentApi')
vi.mock('@/services/tracking/autoTrack')

const { addComment } = vi.mocked(contentApi)
const post = { content_id: 5 }
const reply = { content_id: 5, reply_comment_id: 9, reply_userName: '陈嘉禾' }
const events: unknown[] = []
let pages: TestPages

beforeEach(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  events.length = 0
  addComment.mockReset().mockResolvedValue({} as ApiResult)
  store.commit('cacheComment/RESET')
  await openList()
})

async function openList(): Promise<void> {
  const listeners = { onClose: () => events.push('close'), onDone: (done: unknown) => events.push(done) }
  pages = await openPages({ list: () => h(AppCommentPost, listeners), other: () => null })
}

const composer = () => pages.wrapper.getComponent(AppCommentPost).vm
const field = () => pages.wrapper.get<HTMLTextAreaElement>('textarea')
const sendButton = () => pages.wrapper.get('.send')

it('has the focus before the tap is over that opened it', async () => {
  document.body.append(pages.wrapper.element)
  const afterTap = new Promise((resolve) => setTimeout(resolve))
  void composer().open(post)
  await afterTap
  expect(document.activeElement).toBe(field().element)
})

it('keeps a text for each comment that it is meant for', async () => {
  for (const [target, text] of [[post, '恭喜'], [reply, '谢谢']] as const) {
    await composer().open(target)
    await field().setValue(text)
    composer().close()
  }
  await composer().open(post)
  expect([field().element.value, field().element.placeholder]).toEqual(['恭喜', '输入评论...'])
  await composer().open(reply)
  expect([field().element.value, field().element.placeholder]).toEqual(['谢谢', '回复陈嘉禾：'])
  expect(events).toEqual(['close', 'close'])
})

it.each<[string, () => unknown]>([
  ['a back press', () => pressBack()],
  ['the mask', () => pages.wrapper.get('.van-overlay').trigger('click')],
  ['another page', () => relaunchPage('/other')],
])('loses no text by %s', async (_, leave) => {
  await composer().open(post)
  await field().setValue('恭喜')
  await leave()
  await openList()
  await composer().open(post)
  expect(field().element.value).toBe('恭喜')
})

it('shows nobody what another member had written', async () => {
  const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: 't', userId })
  forgetFormsOfOthers()
  await signIn('7')
  await composer().open(post)
  await field().setValue('恭喜')
  await signIn('7')
  expect(field().element.value).toBe('恭喜')
  await signIn('8')
  await flushPromises()
  expect(field().element.value).toBe('')
})

it('sends the text as it is, once, and then forgets it', async () => {
  await composer().open(reply)
  await field().setValue('  ')
  await sendButton().trigger('click')
  expect(addComment).not.toHaveBeenCalled()
  await field().setValue(' 谢谢 ')
  await Promise.all([sendButton().trigger('click'), sendButton().trigger('click')])
  await flushPromises()
  expect(addComment).toHaveBeenCalledExactlyOnceWith({
    content_id: 5,
    reply_comment_id: 9,
    is_reply: 1,
    content: ' 谢谢 ',
  })
  expect(events).toEqual([{ success: true, content_id: 5 }])
  await composer().open(reply)
  expect(field().element.value).toBe('')
})

it('stays open with its text when the server refuses', async () => {
  addComment.mockRejectedValue(new Error('该评论已删除'))
  await composer().open(post)
  await field().setValue('恭喜')
  await sendButton().trigger('click')
  await flushPromises()
  expect([field().element.value, toastState.toast.value?.text]).toEqual(['恭喜', '该评论已删除'])
  expect(events).toEqual([{ success: false, content_id: 5 }])
  expect(sendButton().attributes('aria-disabled')).toBe('false')
})
