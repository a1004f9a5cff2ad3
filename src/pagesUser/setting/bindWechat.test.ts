/*
 * Opens the page that binds WeChat, with the binding check, the sign-in service and the navigation
 * mocked. The check runs when the page opens and again after a binding, so the order in which its
 * answers are queued tells the story of each test. What the member sees is read from the toasts
 * and from the text of the page's button, which changes with what is known.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { loginService } from '@/services/auth/login'
import { checkWechatBinding } from '@/services/auth/wechatBinding'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { pressBack } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import BindWechat from './bindWechat.vue'

vi.mock('@/services/auth/wechatBinding')
vi.mock('@/services/tracking/autoTrack')

const check = vi.mocked(checkWechatBinding)
let toast: ReturnType<typeof vi.spyOn>

beforeEach(async () => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(loginService, 'bindWeixin').mockResolvedValue({ code: 200 } as never)
  // Going back fails in these tests, so a page that wants to return has to take the other way,
  // through `leaveFor`.
  vi.spyOn(navigation, 'back').mockRejectedValue({ errMsg: 'navigateBack:fail' })
  vi.spyOn(navigation, 'leaveFor').mockResolvedValue()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
})

async function openPage(stack = ['/bindWechat']) {
  const { wrapper } = await openPages({ bindWechat: BindWechat, card: () => null }, { history: memoryHistory(stack) })
  await flushPromises()
  // Looked up at each use, so that the text is that of the button as it is drawn now.
  const button = () => wrapper.find('.bind-wechat button')
  const press = async () => {
    await button().trigger('click')
    await flushPromises()
  }
  return { button, press }
}

it('binds WeChat once it is known that it is not bound, and returns to the card', async () => {
  // The first answer belongs to the opening of the page, the second to the press on "重新检测".
  check.mockRejectedValueOnce(new Error('Bad gateway')).mockResolvedValueOnce(false)
  const { button, press } = await openPage()
  expect(toast).toHaveBeenLastCalledWith('微信绑定状态获取失败，请重试')
  expect(button().text()).toBe('重新检测')
  await press()
  expect(button().text()).toBe('绑定微信')

  // The binding itself succeeds, but the check after it still says no. The page must not claim
  // success then.
  check.mockResolvedValueOnce(false)
  await press()
  expect(toast).toHaveBeenLastCalledWith('微信绑定状态尚未更新，请重试')
  check.mockResolvedValueOnce(true)
  await press()
  expect(toast).toHaveBeenLastCalledWith('微信绑定成功')
  // The expected way out after `back` was refused.
  expect(navigation.leaveFor).toHaveBeenCalledWith('/pagesUser/card/myCard')
  expect(button().text()).toBe('返回')
})

it('is not told as failed when only the check after it is', async () => {
  // In order: not bound when the page opens, no answer after the binding, and bound at the next
  // press. The toast in between speaks of the check, not of a failed binding.
  check.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('Bad gateway')).mockResolvedValueOnce(true)
  const { button, press } = await openPage()
  await press()
  expect(toast).toHaveBeenLastCalledWith('微信绑定状态获取失败，请重试')
  await press()
  expect(button().text()).toBe('返回')
})

it('asks nothing of the server for a guest', async () => {
  store.commit('session/CLEAR_SESSION')
  // Drops calls counted in earlier tests, which would spoil the expectation that there are none.
  check.mockClear()
  const { button } = await openPage()
  expect(toast).toHaveBeenLastCalledWith('请先登录后绑定微信')
  expect(check).not.toHaveBeenCalled()
  expect(button().text()).toBe('重新检测')
})

it('leaves the next page alone when the member has left while WeChat was being bound', async () => {
  const { press } = await openPage(['/card', '/bindWechat'])
  let confirm!: (isBound: boolean) => void
  // Queued once the page is open, so it is the check after the binding that hangs until `confirm`
  // is called.
  check.mockReturnValueOnce(new Promise((resolve) => (confirm = resolve)))
  await press()
  await pressBack()
  confirm(true)
  await flushPromises()
  expect(toast).toHaveBeenLastCalledWith('微信绑定成功')
  // The card is on top by now, and a step back would take that page from the member. The success
  // is still told.
  expect(navigation.back).not.toHaveBeenCalled()
})
