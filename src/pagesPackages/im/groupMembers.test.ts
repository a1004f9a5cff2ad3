import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { chat } from '@/chat'
import { imService } from '@/services/im'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import GroupMembers from './groupMembers.vue'

vi.mock('@/services/tracking/autoTrack')

it('asks once for those who manage the group', async () => {
  vi.spyOn(imService, 'ensureReady').mockResolvedValue(true)
  const read = vi.spyOn(chat.groups, 'members').mockResolvedValue([])
  await openPages({ members: GroupMembers }, { history: memoryHistory(['/members?group_id=5']) })
  await flushPromises()
  expect(read.mock.calls.filter(([, query]) => query?.keyword === undefined)).toHaveLength(1)
})
