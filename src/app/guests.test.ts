import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { pageFiles } from './pageFiles'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

it.each([
  ['pagesPackages/im/groups', ''],
  ['pagesPackages/im/groupMembers', 'group_id=5'],
  ['pagesPackages/im/createGroup', ''],
  ['pagesPackages/im/chatSettings', 'conversation_id=5'],
  ['pagesUser/setting/userInfoPageOnlyOne', ''],
  ['pagesContacts/index/activity/apply', 'id=5'],
  ['pagesContacts/index/activity/pay', 'id=5&type=activity'],
  ['pagesContacts/index/activity/participant', 'id=5'],
  ['pagesHome/index/addDynamic', ''],
  ['pagesHome/index/shareGoodsToCircle', 'id=5'],
])('asks guests to sign in on %s', async (route, query) => {
  const refuse = () => ({ code: 402, message: '请先登录' })
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/v2/user/detail': refuse,
      '/content/detail/5': refuse,
      '/activity/apply/detail/5': refuse,
    }),
  )
  const page = await pageFiles[`../${route}.vue`]!()
  const { wrapper } = await openPages({ [route]: page.default }, { history: memoryHistory([`/${route}?${query}`]) })
  await flushPromises()
  expect(wrapper.findAll('button').map((button) => button.text())).toEqual(['去登录'])
})
