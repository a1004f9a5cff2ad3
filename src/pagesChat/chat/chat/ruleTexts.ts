import { canSend } from '@/services/im/allowance'
import { teenModeRefusal } from '@/services/im/teenMode'
import type { ChatRules } from './room'

const statusTexts = new Map([
  ['blocked', '该用户已将你屏蔽'],
  ['waiting_confirmation', '对方确认后可继续发送消息'],
  ['need_confirm', '请先确认聊天'],
  ['pending_my_confirm', '打招呼次数已用完，点击重试邀请'],
])

/** What the rules of a chat mean for its page. A group has none. */
export function readRules(rules: ChatRules, isGroupChat: boolean, isTeenMode: boolean) {
  const { chatStatus, canSendNum, chatRulesReady, chatRulesVerified, isFriend, isConfirmed } = rules
  const teenChatRestricted = !isGroupChat && !isFriend && isTeenMode
  const businessCanSend = isGroupChat || (chatRulesReady && canSend(rules) && !teenChatRestricted)
  const isUnconfirmed = chatRulesVerified && !isGroupChat && !isConfirmed
  const isUncounted = ['blocked', 'true', 'waiting_confirmation'].includes(chatStatus)

  function statusText(): string {
    if (isGroupChat) return '发送消息'
    if (!chatRulesReady) return '正在校验聊天权限...'
    if (businessCanSend) return '发送消息'
    if (teenChatRestricted && chatStatus !== 'blocked') return teenModeRefusal
    if (!chatRulesVerified && chatStatus !== 'blocked') return '聊天额度校验失败，点击重试'
    return statusTexts.get(chatStatus) ?? '打招呼次数已用完'
  }

  return {
    teenChatRestricted,
    businessCanSend,
    isBlocked: !isGroupChat && chatStatus === 'blocked',
    /** The way on for whoever has used up their greetings. */
    canBefriend: !isGroupChat && !isFriend && !teenChatRestricted && chatStatus !== 'blocked',
    showConfirmCard: isUnconfirmed && chatStatus === 'need_confirm',
    showStrangerTip: isUnconfirmed && canSendNum >= 0 && !isUncounted,
    statusText: statusText(),
  }
}
