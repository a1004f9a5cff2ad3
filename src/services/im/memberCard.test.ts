import { expect, it, vi } from 'vitest'
import type { ImUserId } from '@/chat'
import { pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { externalUserIdOf } from './identity'
import { openMemberCard } from './memberCard'

vi.mock('./identity')

it('opens no card once the member has gone on to another page', async () => {
  await openPages({ chat: () => null, other: () => null, 'pagesUser/card/myCard': () => null })
  let answer = (_: never) => {}
  vi.mocked(externalUserIdOf).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const opening = openMemberCard('im-8' as ImUserId)
  await pushPage('/other')
  answer('8' as never)
  await opening
  expect(topPage()?.route).toBe('other')
})
