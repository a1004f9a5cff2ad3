import { computed, shallowRef } from 'vue'
import { chat, type GroupMember, type GroupRole } from '@/chat'
import { failureText } from '@/services/feedback/feedback'
import { onShow } from '@/shell/pages/page'

const firstMembers = 50

/** Who stands first in a group: those who manage it do, so it tells too what the member may do there. */
export function useGroupHead(groupId: string) {
  const members = shallowRef<readonly GroupMember[]>([])
  const loadError = shallowRef('')
  const role = computed<GroupRole>(
    () => members.value.find(({ user }) => user._id === chat.state.currentUser._id)?.role ?? 0,
  )

  async function load(): Promise<void> {
    loadError.value = ''
    try {
      members.value = await chat.groups.members(groupId, { limit: firstMembers })
    } catch (error) {
      loadError.value = failureText(error, '群成员加载失败，请重试')
    }
  }
  void load()
  // Others may have been invited or removed on the page above.
  onShow(load)

  return { members, role, loadError, load }
}
