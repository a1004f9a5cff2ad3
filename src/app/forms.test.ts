import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import { pageFiles } from './pageFiles'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const answers = {
  '/v2/user/detail': { data: { id: 5, icon: 'https://media.example/a.png' } },
  '/content/detail/5': { data: { status: 'wait', activity: { price: '0' } } },
  '/user/balance/detail': { data: {} },
  '/user/prove/detail': { data: { status: 2 } },
  '/tag/list': { data: [{ id: 1, tag_name: '招商' }] },
}

beforeEach(async () => {
  vi.mocked(sendRequest).mockImplementation(
    serverWith(Object.fromEntries(Object.entries(answers).map(([path, answer]) => [path, () => answer]))),
  )
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
})

it.each([
  ['pagesBranch/index/creationBranch', '提交申请'],
  ['pagesCommerce/index/creationCommerce', '提交申请'],
  ['pagesContacts/index/userActivity/addActivityDefault', '发布'],
  ['pagesContacts/index/activity/apply', '报名'],
  ['pagesContacts/index/demand/add', '发布'],
  ['pagesGoods/addGoods', '发布商品'],
  ['pagesSelfConnect/selfAdd/selfAdd', '确认添加'],
  ['pagesUser/complaints/complaints', '提交'],
  ['pagesUser/educate/add', '提交'],
  ['pagesUser/educate/edit', '保存'],
  ['pagesUser/feedback/feedback', '提交'],
  ['pagesUser/setting/userInfoPageOnlyOne', '保存'],
  ['pagesUser/sponsor/sponsor', '提交申请'],
])('%s tells what is missing at its field', async (route, action) => {
  const query = route.endsWith('apply') ? '?id=5' : ''
  const page = await pageFiles[`../${route}.vue`]!()
  const { wrapper } = await openPages({ [route]: page.default }, { history: memoryHistory([`/${route}${query}`]) })
  await flushPromises()
  const button = wrapper.findAll('button').filter((each) => each.text() === action).at(-1)
  await button!.trigger('click')
  await flushPromises()
  expect(wrapper.get('.field-error').text()).toBe(toastState.toast.value?.text)
})
