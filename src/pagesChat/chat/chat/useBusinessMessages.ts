import { ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { cardSharePath, createCardShareCode } from '@/services/card/api'
import { feedback } from '@/services/feedback/feedback'
import { goodsCardOf } from '@/services/goods/card'
import { chatDeadline } from '@/services/im/deadline'
import { logChatEntry } from '@/services/im/entryLog'
import { buildSharedLocation } from '@/services/im/sharedLocation'
import { store } from '@/store'
import { buildMyBusinessCard } from './businessBodies'
import { markChatAction } from './markChatAction'
import type { ChatRoom } from './room'
import type { useChatSending } from './useChatSending'

/** What members send each other besides words: their card, a place, and goods to ask about. */
export function useBusinessMessages(room: ChatRoom, { beforeSendMsg }: ReturnType<typeof useChatSending>) {
  const { conversation } = room
  const isCardOpen = ref(false)
  const businessCardSending = ref(false)
  const goodsSending = ref(false)
  const reading = useBusy()

  /** For what the member waits for: fails when that takes too long, and is true once it stands in the list. */
  async function sendInTime(type: string, prepare: () => unknown): Promise<boolean> {
    const sendAttempt = chatDeadline({ isCurrent: room.isSameMember })
    try {
      const body = await sendAttempt.wait(prepare)
      return await new Promise<boolean>((resolve, reject) => {
        const sending = { sendAttempt, onShown: () => resolve(true) }
        beforeSendMsg({ [type]: body }, true, sending).then(() => resolve(false), reject)
      })
    } finally {
      sendAttempt.cancel()
    }
  }

  /** Without the member's profile the card would name nobody. */
  async function sendMyCard(): Promise<void> {
    markChatAction('sendMyCard', '打开发名片')
    const { profile, center } = store.state.user
    const read = () => feedback.withLoading('加载中', () => store.dispatch('user/loadProfile'))
    isCardOpen.value = Boolean(profile ?? center) || (await reading.run(read, '名片加载失败，请重试'))
  }

  function cancelBusinessCard(): void {
    if (!businessCardSending.value) isCardOpen.value = false
  }

  async function confirmSendMyCard(): Promise<void> {
    if (businessCardSending.value) return
    businessCardSending.value = true
    markChatAction('confirmSendMyCard', '发送名片')
    try {
      const isSent = await sendInTime('business-card', async () => {
        const share_code = await createCardShareCode()
        return { ...buildMyBusinessCard(), share_code, path: cardSharePath(share_code) }
      })
      if (isSent) isCardOpen.value = false
    } catch (error) {
      logChatEntry('business-card.prepare-failed', {}, error)
      feedback.failure(error, '名片发送失败，请重试')
    } finally {
      businessCardSending.value = false
    }
  }

  /** Whoever refuses the permission or chooses no place has been told, or knows. */
  async function sendLocation(): Promise<void> {
    markChatAction('sendLocation', '发送位置')
    const isSilenced = () => conversation.leave || conversation.group?.isMuteAllMembers
    if (isSilenced()) return
    const location = await buildSharedLocation().catch(() => undefined)
    if (location && room.isOpen && !isSilenced()) await beforeSendMsg({ location })
  }

  async function sendGoods(): Promise<void> {
    if (goodsSending.value || !room.goodsDraft) return
    goodsSending.value = true
    markChatAction('sendGoods', '发送商品')
    await beforeSendMsg({ 'goods-card': goodsCardOf(room.goodsDraft) }).finally(() => (goodsSending.value = false))
  }

  function dropGoods(): void {
    room.goodsDraft = undefined
  }

  return {
    isCardOpen,
    businessCardSending,
    goodsSending,
    sendInTime,
    sendMyCard,
    cancelBusinessCard,
    confirmSendMyCard,
    sendLocation,
    sendGoods,
    dropGoods,
  }
}
