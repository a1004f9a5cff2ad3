import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { loadPublishDraft } from '@/services/publish/drafts'
import type { ApiResult } from '@/services/request/client'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { publishers } from '@/store/modules/publish'
import { usePostForm } from './usePostForm'

const home = 'pages/index/index'
const card = 'pagesUser/card/myCard'

let post: ReturnType<typeof usePostForm>
/** Ends the publishing that is under way. */
let accept: () => void
let refuse: (reason: Error) => void
let publishPost: MockInstance<typeof publishers.publishPost>

beforeEach(async () => {
  localStorage.clear()
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic'])
  const answer = new Promise<ApiResult>((resolve, reject) => {
    accept = () => resolve({} as ApiResult)
    refuse = reject
  })
  publishPost = vi.spyOn(publishers, 'publishPost').mockReturnValue(answer)
  const form = { setup: () => ((post = usePostForm()), () => null) }
  await openPages({ [home]: () => null, [card]: () => null, form }, { tabs: [home] })
})

const fail = (draft: object) => store.commit('publish/RECALL_FAILED', { type: 'dynamic', place: '@1', draft })

it.each([
  ['', '早安'],
  ['?id=5', '早安'],
  ['?id=6', ''],
])('opened with "%s", shows what waits to be sent again to tribe 5 as "%s"', async (query, text) => {
  fail({ tribe_id: 5, editorText: '早安' })
  await pushPage(`/form${query}`)
  expect(post.form.editorText).toBe(text)
})

it('reads a draft that holds the text only as the server keeps it', async () => {
  fail({ editorText: '', content: '<p>早安</p><p><a href="#a#">#a#</a> &lt;b&gt;</p>', countNumber: 2 })
  await pushPage('/form')
  expect(post.form.editorText).toBe('早安\n#a# <b>')
  expect(post.form).not.toHaveProperty('countNumber')
})

it('leaves pictures to the background, and waits for a text alone', async () => {
  await pushPage('/form')
  await post.publish()
  expect(publishPost).not.toHaveBeenCalled()

  post.form.editorText = '早安'
  void post.publish()
  void post.publish()
  await flushPromises()
  expect([publishPost.mock.calls.length, topPage()?.route]).toEqual([1, 'form'])
  refuse(new Error('内容包含敏感词'))
  await flushPromises()
  expect([post.failure.value, post.form.editorText]).toEqual(['内容包含敏感词', '早安'])

  post.takeImages(['blob:a'])
  await post.publish()
  expect(publishPost.mock.lastCall?.[1]).toMatchObject({ images: ['blob:a'], background: true })
  expect(topPage()?.route).toBe(home)
})

it('goes back to the business card only when the pictures are published', async () => {
  await pushPage('/form?return_to_my_card=1')
  post.takeVideo({ url: 'blob:film' })
  post.takeImages(['blob:a'])
  void post.publish()
  await flushPromises()
  const [, sent] = publishPost.mock.lastCall!
  expect(sent).toMatchObject({ videoInfo: null, draft: { returnToMyCard: true }, background: false })
  expect(topPage()?.route).toBe('form')
  accept()
  await vi.waitFor(() => expect(topPage()?.route).toBe(card))
})

it.each(['', '?return_to_my_card=1'])('opened with "%s", is stored as it was sent once the app is hidden', async (query) => {
  await pushPage(`/form${query}`)
  post.form.editorText = '早安'
  void post.publish()
  refuse(new Error('网络不可用'))
  await flushPromises()
  const [, { place = '', draft }] = publishPost.mock.lastCall!
  store.commit('app/SET_BACKGROUNDED', true)
  expect(loadPublishDraft('', 'dynamic', place)).toEqual(draft)
  store.commit('app/SET_BACKGROUNDED', false)
})

it('leaves a page alone that was opened meanwhile, and the form when it is shown again', async () => {
  await pushPage('/form')
  post.form.editorText = '早安'
  const publishing = post.publish()
  await pushPage(`/${card}`)
  accept()
  await publishing
  expect(topPage()?.route).toBe(card)
  await backPage()
  await vi.waitFor(() => expect(topPage()?.route).toBe(home))
})
