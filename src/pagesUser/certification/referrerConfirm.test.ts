import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { pushPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ReferrerConfirm from './referrerConfirm.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

let pages: TestPages
let state: object | null

beforeEach(async () => {
  state = { status: 0 }
  vi.mocked(sendRequest).mockClear()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/prove/auth/info': () => ({ data: { id: 18, name: '蔡泽鑫', auth_info: state } }),
    }),
  )
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
})

async function open(query: string): Promise<void> {
  pages = await openPages({ home: () => null, confirm: ReferrerConfirm })
  await pushPage(`/confirm?${query}`)
  await flushPromises()
}

async function agree(): Promise<void> {
  await pages.wrapper.get('footer button').trigger('click')
  await flushPromises()
}

const vouched = () =>
  vi.mocked(sendRequest).mock.calls.flatMap(([{ url, data }]) => (url.endsWith('/prove/for') ? [data] : []))

it('vouches once for the member whom the link names', async () => {
  await open('id=MTg=')
  expect(pages.wrapper.get('h1').text()).toBe('蔡泽鑫')
  await agree()
  expect(vouched()).toEqual([{ user_id: 18 }])
  expect(pages.wrapper.get('footer').text()).toBe('已同意引荐')
})

it('knows whom somebody has vouched for', async () => {
  state = { status: 2 }
  await open('id=MTg=')
  expect(pages.wrapper.get('footer').text()).toBe('已同意引荐')
})

it.each([['id='], ['id=M'], ['id=5bCP'], ['']])('says that the link "%s" is broken', async (query) => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  await open(query)
  await agree()
  expect(vouched()).toEqual([])
  expect(toast).toHaveBeenCalledWith('链接已失效，请联系好友重新分享')
})

it('names the applicant to guests, too, whatever the link says', async () => {
  await store.dispatch('session/clear')
  await open('id=MTg=&name=周嘉宁')
  expect(pages.wrapper.get('h1').text()).toBe('蔡泽鑫')
})
