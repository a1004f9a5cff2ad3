import { expect, it, vi } from 'vitest'
import { bookStart } from '@/pages/connect/index/bookStart'
import { publishPost } from '@/pages/index/index/publishPost'
import { privateMapApi } from '@/services/contacts/api'
import { openAddFriend } from '@/services/friends/openAddFriend'
import { imService } from '@/services/im'
import { openMemberCard } from '@/services/im/memberCard'
import { enterApp, imIdOf } from '@/services/im/testing'
import { chooseImages } from '@/services/mediaPicker'
import { navigation } from '@/services/navigation'
import { openChat } from '@/services/openChat'
import { openCertification } from '@/services/profile/certification'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import type { Page } from '@/shell/pages/page'
import { pageStack } from '@/shell/pages/stack'
import { store } from '@/store'
import { connectMessaging } from './messaging'

vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))
vi.mock('@/services/mediaPicker')
vi.mock('@/shell/http')

it.each<[string, () => unknown]>([
  ['the chat with a member', () => openChat({ userId: 8 })],
  ['a chat of the list', () => imService.openConversation('single_im-8')],
  ["the card of the chat's member", () => openMemberCard(imIdOf('8'))],
  ['the identity certification', openCertification],
  ['the form for a new post', () => publishPost(() => {})],
  ['the form that asks somebody to be friends', () => openAddFriend({ userId: 8 })],
  ['the form for a contact whose card was read', bookStart.createFromCardImage],
])('%s does not open over the page to which the member has gone on meanwhile', async (_, open) => {
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/user/friend/list': () => ({ data: [] }) }))
  vi.mocked(chooseImages).mockResolvedValue({ tempFilePaths: ['blob:card'] } as never)
  vi.spyOn(privateMapApi, 'recognize').mockResolvedValue({ data: {} })
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  connectMessaging()
  await imService.logout()
  await enterApp('7')
  store.commit('certification/RESET')

  pageStack.levels.push({} as Page)
  const opening = open()
  pageStack.levels.push({} as Page)
  await opening
  expect(push).not.toHaveBeenCalled()
  await open()
  expect(push).toHaveBeenCalledOnce()
})
