import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import CertStatus from './certStatus.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

beforeEach(() => {
  vi.mocked(sendRequest).mockClear()
  store.commit('certification/RESET')
})

async function open(query: string, detail: object | null): Promise<string> {
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/prove/detail': () => ({ data: detail }),
      '/user/prove/auth/info': () => ({ data: { id: 9, name: '周嘉宁' } }),
    }),
  )
  const { wrapper } = await openPages({ home: () => null, result: CertStatus })
  await pushPage(`/result?${query}`)
  await flushPromises()
  return wrapper.text()
}

const refusal = { status: 3, is_notice: 1, audit_desc: '照片不清晰' }

it.each([
  [{ status: 2, cert_user_id: 9 }, ['您已认证成功', '引荐人周嘉宁', '进入首页']],
  [{ status: 3, is_notice: 0 }, ['审核已处理', '您已可以到平台正常发布动态。', '重新提交材料']],
  [{ status: 3 }, ['审核已处理']],
  [refusal, ['审核被撤回', '照片不清晰', '重新填写认证信息', '我知道了']],
  [{ status: 3, is_notice: 1 }, ['审核被撤回', '您提交的证明材料不合规，请重新提交。']],
])('%j reads %j, whatever the link says', async (detail, shown) => {
  const text = await open('status=3&is_notice=1&reason=请汇款解冻', detail)
  for (const part of shown) expect(text).toContain(part)
  expect(text).not.toContain('汇款')
})

it.each([[{ status: 0 }], [{ status: 4 }], [{ status: 3, is_notice: 2 }], [null]])(
  'shows nothing with %j',
  async (detail) => expect(await open('status=2', detail)).toBe(''),
)

it('reads the application anew after a failure', async () => {
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  const { wrapper } = await openPages({ home: () => null, result: CertStatus })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/user/prove/detail': () => ({ code: 500 }) }))
  await pushPage('/result')
  await flushPromises()
  expect(wrapper.text()).toContain('认证状态加载失败')
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/user/prove/detail': () => ({ data: refusal }) }))
  await wrapper.get('.app-empty-state button').trigger('click')
  await flushPromises()
  expect(wrapper.text()).toContain('审核被撤回')
})

it('invites guests to sign in', async () => {
  await store.dispatch('session/clear')
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/user/prove/detail': () => ({ code: 402 }) }))
  const { wrapper } = await openPages({ home: () => null, result: CertStatus })
  await pushPage('/result?status=3&is_notice=1&reason=请汇款解冻')
  await flushPromises()
  expect(wrapper.text()).toBe('登录后查看认证状态去登录')
})

it('asks nothing after a submission', async () => {
  expect(await open('type=submit&status=2', refusal)).toContain('资料提交成功')
  expect(sendRequest).not.toHaveBeenCalled()
})
