import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { chat } from '@/chat'
import { imService } from '@/services/im'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import GroupMembers from './groupMembers.vue'

vi.mock('@/services/tracking/autoTrack')

it('asks once for those who manage the group, and not before the chat can answer', async () => {
  let answer!: (isReady: true) => void
  const ready = new Promise<true>((resolve) => (answer = resolve))
  vi.spyOn(imService, 'ensureReady').mockReturnValue(ready)
  const read = vi.spyOn(chat.groups, 'members').mockResolvedValue([])
  await openPages({ members: GroupMembers }, { history: memoryHistory(['/members?group_id=5']) })
  await flushPromises()
  expect(read).not.toHaveBeenCalled()
  answer(true)
  await flushPromises()
  expect(read.mock.calls.filter(([, query]) => query?.keyword === undefined)).toHaveLength(1)
})
