/*
 * Walks a guest through a whole SMS sign-in, starting from the invitation on a page and ending on
 * that page as a member. HTTP is replaced by a small server that answers the login path, while the
 * page stack, the form and the session code run for real. The last checks look at both the stack
 * and the text, because the page has to be built again without losing its address or the page
 * below it.
 */
import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { expect, it, vi } from 'vitest'
import { currentMemberId } from '@/services/profile/memberId'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { pageStack, pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import AppSignInInvitation from './AppSignInInvitation.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

it('opens the page anew for the member, and keeps what led there', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/v2/auth/login': () => ({ code: 200, data: { access_token: 't', user_id: 7 } }) }),
  )
  const friends = {
    setup() {
      // Read once in setup and not reactive, so the page can turn from invitation to friends only
      // by being set up again.
      const isGuest = !currentMemberId()
      return () => h(PageView, () => (isGuest ? h(AppSignInInvitation, { title: '登录后查看好友' }) : '好友'))
    },
  }
  const { wrapper } = await openPages({ goods: () => '商品', friends })
  await pushPage('/friends?id=5')
  const press = async (text: string) => {
    // The assertion after find makes a missing button fail the test right here, at the step that
    // expected it.
    await wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }

  await press('去登录')
  await press('使用短信验证码登录')
  await wrapper.get('input[aria-label="手机号"]').setValue('13800200001')
  await wrapper.get('input[aria-label="验证码"]').setValue('123456')
  await press('登录')
  await press('确认')
  // The query has to survive too, and no sign-in page may stay behind in the stack.
  expect(pageStack.levels.map(({ url }) => url)).toEqual(['/goods', '/friends?id=5'])
  expect(wrapper.text()).toContain('好友')
  expect(wrapper.text()).not.toContain('登录后查看')
})
