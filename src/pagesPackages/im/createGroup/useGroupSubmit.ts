import { ref } from 'vue'
import { chat, type ImUserId } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { chatChanges } from '@/services/im/changes'
import type { GroupFriend } from '@/services/im/groupFriends'
import { leaveIfOnTop, navigation } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'

/** Makes a group of the chosen friends, or brings them into the one that is given. */
export function useGroupSubmit(groupId: string) {
  const page = usePage()
  const submitting = ref(false)

  /** Answers whether they are in the group: done twice, there would be two. */
  async function submit(ids: ImUserId[], friends: readonly GroupFriend[]): Promise<boolean> {
    submitting.value = true
    let stage = 'chooseUserIntoGroup'
    try {
      if (groupId) {
        await chatChanges.invite(groupId, ids)
        stage = 'finishInviteMembers'
        await leaveIfOnTop(page)
      } else {
        const people = ids.map((id) => friends.find(({ _id }) => _id === id) ?? { _id: id })
        const name = chat.groups.nameFor([chat.state.currentUser, ...people])
        const created = await chatChanges.createGroup({ people: ids, name })
        if (!created) throw new Error('创建群聊成功但未返回群 ID')
        stage = 'openGroupChat'
        if (topPage() === page) await redirectToGroup(created)
      }
      return true
    } catch (error) {
      const operation = groupId ? 'inviteGroupMembers' : 'createGroup'
      appMonitor.reportError(error, { page: page.route, operation, stage, selectedCount: ids.length })
      const isDone = stage !== 'chooseUserIntoGroup'
      feedback.failure(error, isDone ? '群聊已创建，可从消息中打开' : '创建群聊失败')
      return isDone
    } finally {
      submitting.value = false
    }
  }

  return { submitting, submit }
}

const redirectToGroup = (groupId: string) =>
  navigation.replace('/pagesChat/chat/chat', { conversation_id: `group_${groupId}` })
