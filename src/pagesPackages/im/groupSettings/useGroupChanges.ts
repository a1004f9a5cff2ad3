import { ref } from 'vue'
import type { ImConversation } from '@/chat'
import { useBusy } from '@/composables/useBusy'
import { useTypedForm } from '@/composables/useTypedForm'
import { feedback } from '@/services/feedback/feedback'
import { chatChanges } from '@/services/im/changes'
import { navigation } from '@/services/navigation'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { cutText } from '@/shell/signs'

const longestName = 30

/** What can be changed about a group. The group itself follows by what the cloud tells. */
export function useGroupChanges(conversation: ImConversation, groupId: string) {
  const page = usePage()
  const { isBusy, run } = useBusy()
  /** Until the group has it. */
  const newName = ref('')
  useTypedForm({ isChanged: () => newName.value !== '', isSending: isBusy })
  const change = (task: () => Promise<unknown>) => run(task, '操作失败，请重试')

  async function rename(): Promise<void> {
    const { confirm, content } = await feedback.modal({
      title: '群聊名称',
      editable: true,
      inputValue: newName.value || conversation.group?.name,
      placeholderText: '请输入群聊名称',
    })
    const typed = content.trim()
    const name = cutText(typed, longestName)
    if (confirm && name !== typed) feedback.toast(`群聊名称最多${longestName}个字，后面的已去掉`)
    newName.value = confirm && name !== conversation.group?.name ? name : ''
    if (newName.value && (await change(() => chatChanges.changeGroup(groupId, { name })))) newName.value = ''
  }

  const toggleMuted = () =>
    change(() => chatChanges.changeGroup(groupId, { isMuteAllMembers: !conversation.group?.isMuteAllMembers }))

  async function leave(): Promise<void> {
    const isWanted = await feedback.confirm({
      title: '退出群聊',
      content: '退出后不再接收此群聊的消息，确定退出吗？',
      confirmText: '退出',
      confirmColor: 'var(--danger)',
    })
    if (!isWanted) return
    await change(async () => {
      await chatChanges.leaveGroup(groupId)
      if (topPage() === page) await navigation.switchTab('/pages/message/index')
    })
  }

  return { isBusy, rename, toggleMuted, leave }
}
