import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { feedback } from '@/services/feedback/feedback'
import type { ModalOptions } from '@/services/feedback/modalQueue'
import { branchApi } from '@/services/organizations/api'
import { userApi, type UserProfile } from '@/services/profile/userApi'
import type { ApiResult } from '@/services/request/client'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import JoinRequestPage from './JoinRequestPage.vue'

vi.mock('@/services/organizations/api', () => {
  const apply = vi.fn()
  return { branchApi: { applyJoin: apply }, commerceApi: { applyJoinByLegacyBranch: apply } }
})
vi.mock('@/services/tracking/autoTrack')

const apply = vi.mocked(branchApi.applyJoin)
/** What the dialogs have said; each is confirmed at once. */
let told: (string | undefined)[]
let pages: TestPages

beforeEach(async () => {
  apply.mockReset().mockResolvedValue({} as never)
  told = []
  vi.spyOn(feedback, 'modal').mockImplementation(async ({ content, success }: ModalOptions) => {
    told.push(content)
    const result = { confirm: true, cancel: false, content: '', errMsg: 'showModal:ok' } as const
    await success?.(result)
    return result
  })
  store.commit('user/RESET')
  await store.dispatch('session/clear')
})

/** The member's records come later. */
async function signIn(): Promise<void> {
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
  await flushPromises()
  const company = { company_name: '远山科技', job_name: '总监' }
  store.commit('user/SET_PROFILE', { id: 5, name: '林晓彤', company })
}

async function open(kind: 'branch' | 'commerce', query = '?branch_id=3'): Promise<void> {
  const history = memoryHistory(['/home', `/form${query}`])
  const form = () => h(JoinRequestPage, { kind })
  pages = await openPages({ home: () => null, form }, { history })
  await flushPromises()
}

const reason = () => pages.wrapper.get('textarea')
async function send(): Promise<void> {
  await pages.wrapper.get('.send').trigger('click')
  await flushPromises()
}

it('lets a guest write before they sign in, and introduces whoever wrote nothing', async () => {
  await open('branch')
  const popup = pages.wrapper.getComponent(AppLoginPopup)
  expect(popup.props()).toMatchObject({ modelValue: true, stayOnPage: true })
  await send()
  await signIn()
  expect(reason().element.value).toBe('您好，我是远山科技的总监林晓彤')
  expect([told, apply.mock.calls]).toEqual([[], []])

  await store.dispatch('session/clear')
  await open('branch')
  await reason().setValue('想认识同行')
  await send()
  await signIn()
  expect(reason().element.value).toBe('想认识同行')
  expect(apply).toHaveBeenCalledExactlyOnceWith({ branch_id: '3', desc: '想认识同行' })
})

it('lets a member whose records are late read the first words before they are sent', async () => {
  vi.spyOn(userApi, 'profile').mockResolvedValue({ data: { id: 5, name: '林晓彤' } } as ApiResult<UserProfile>)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
  await open('branch')
  await send()
  expect(reason().element.value).toBe('您好，我是林晓彤')
  expect([told, apply.mock.calls]).toEqual([[], []])
})

it('asks once, keeps the reason when that fails, and goes back from a chamber alone', async () => {
  await signIn()
  await open('commerce')
  await reason().setValue(' \n')
  await send()
  await reason().setValue(' 想认识同行 ')
  apply.mockRejectedValueOnce(new Error('您已提交过申请'))
  await send()
  expect([told, topPage()?.route]).toEqual([['申请理由不能为空', '您已提交过申请'], 'form'])

  let answer!: (value: never) => void
  apply.mockClear().mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await send()
  await send()
  expect(apply).toHaveBeenCalledExactlyOnceWith({ branch_id: '3', desc: '想认识同行' })
  answer({} as never)
  await flushPromises()
  expect([told.at(-1), topPage()?.route]).toEqual(['申请已发送，等待对方通过', 'home'])

  await open('branch')
  await send()
  expect([told.length, topPage()?.route]).toEqual([4, 'form'])
})

it('says that nobody was named to ask', async () => {
  await signIn()
  await open('branch', '')
  await send()
  expect([toastState.toast.value?.text, apply.mock.calls]).toEqual(['缺少分会参数', []])
})
