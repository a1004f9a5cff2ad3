import { computed, watch } from 'vue'
import { chat, type GroupRole } from '@/chat'
import { useRecord } from '@/composables/useRecord'
import { failureText } from '@/services/feedback/feedback'
import { imService } from '@/services/im'
import { onShow, usePage } from '@/shell/pages/page'

const firstMembers = 50

/** Who stands first in a group: those who manage it do, so it tells too what the member may do there. */
export function useGroupHead(groupId: string) {
  const head = useRecord(async () => {
    await imService.ensureReady()
    return chat.groups.members(groupId, { limit: firstMembers })
  })
  const members = computed(() => head.value.value ?? [])
  const loadError = computed(() => (head.error.value ? failureText(head.error.value, '群成员加载失败，请重试') : ''))
  const role = computed<GroupRole>(
    () => members.value.find(({ user }) => user._id === chat.state.currentUser._id)?.role ?? 0,
  )

  const group = computed(() => chat.conversations.loaded.find(({ group_id }) => group_id === groupId)?.group)

  // Others may have been invited or removed on the page above, or on another phone.
  onShow(head.load)
  watch(() => group.value?.member_count, head.load)
  // Some pages are shown before they know their group.
  if (usePage().ready) void head.load()

  return { members, role, loadError, load: head.load }
}
