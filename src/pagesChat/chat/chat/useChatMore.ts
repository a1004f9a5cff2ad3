import { useOwnExit } from '@/composables/useOwnExit'
import { feedback } from '@/services/feedback/feedback'
import { openAddFriend } from '@/services/friends/openAddFriend'
import { chatQuotaApi } from '@/services/im/allowance'
import { chatChanges } from '@/services/im/changes'
import { navigation } from '@/services/navigation'
import { showActionSheet } from '@/shell/actionSheet'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { markChatAction } from './markChatAction'
import { peerOf } from './participant'
import type { ChatRoom } from './room'

/** What one can do about the chat itself, and about its peer. */
export function useChatMore(room: ChatRoom) {
  const { conversation } = room
  const page = usePage()
  const leave = useOwnExit()

  async function addFriend(): Promise<void> {
    markChatAction('handleAddFriend', '添加好友')
    const userId = await peerOf(room).catch(() => '')
    if (topPage() === page) await openAddFriend({ userId })
  }

  async function blockUser(): Promise<void> {
    markChatAction('blockUser', '屏蔽用户')
    try {
      await feedback.withLoading('正在屏蔽', async () => chatQuotaApi.blockChat(await peerOf(room)))
      feedback.toast('已屏蔽该用户')
      void leave(500)
    } catch (error) {
      feedback.failure(error, '屏蔽失败')
    }
  }

  async function deleteConversation(): Promise<void> {
    markChatAction('deleteConversation', '删除对话')
    const isWanted = await feedback.confirm({
      title: '删除对话',
      content: '确定删除本次对话吗？',
      confirmText: '删除',
      confirmColor: '#e5484d',
    })
    if (!isWanted) return
    try {
      await feedback.withLoading('正在删除', () => chatChanges.hideConversation(conversation))
      feedback.toast('已删除本次对话', { icon: 'success' })
      void leave(400)
    } catch (error) {
      feedback.failure(error, '删除失败')
    }
  }

  function openChatInfo(): Promise<void> {
    return navigation.push('/pagesPackages/im/chatSettings', {
      user_id: conversation.friend_uid,
      conversation_id: conversation.id,
    })
  }

  async function reportConversation(): Promise<void> {
    markChatAction('openReport', '打开举报')
    try {
      const id = await peerOf(room)
      if (topPage() === page) await navigation.push('/pagesUser/complaints/complaints', { type: 'talk_record', id })
    } catch (error) {
      feedback.failure(error, '投诉页打开失败，请重试')
    }
  }

  const choices = [
    ['聊天设置', openChatInfo],
    ['投诉聊天记录', reportConversation],
    ['屏蔽用户', blockUser],
    ['删除对话', deleteConversation],
  ] as const

  async function openBusinessMore(): Promise<void> {
    const items = choices.map(([text]) => text)
    const index = await showActionSheet({ items }).catch(() => -1)
    await choices[index]?.[1]()
  }

  async function onNavMoreTap(): Promise<void> {
    markChatAction('openMore', '打开更多')
    const { id: conversation_id, group_id } = conversation
    if (room.isGroupChat) await navigation.push('/pagesPackages/im/groupSettings', { conversation_id, group_id })
    else await openBusinessMore()
  }

  return { addFriend, blockUser, deleteConversation, onNavMoreTap }
}
