import { nextTick, onScopeDispose, shallowReactive, watch } from 'vue'
import { chat } from '@/chat'
import { withChatTimeout } from '@/services/im/deadline'
import { logChatEntry } from '@/services/im/entryLog'
import { ensureReady } from '@/services/im/signIn'
import { newestOnly } from '@/services/newestOnly'
import { noteSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'
import { deviceInfo } from '@/shell/device'
import { markChatAction } from './markChatAction'
import { openRoom, type ChatRoom } from './room'

const tooLate = '聊天加载超时，请重试'

/** Brings the member into a conversation, or tells why that failed. */
export function useChatEntry(conversationId: string, readMessages: () => Promise<void> | undefined) {
  const entry = shallowReactive({
    room: undefined as ChatRoom | undefined,
    conversationLoading: true,
    conversationLoadError: '',
  })
  const begin = newestOnly()
  /** Whether the member waits for what a lost connection has cut short. */
  let isCutShort = (): boolean => false

  async function load(): Promise<void> {
    const [isNewest, isSameMember, start] = [begin(), noteSession(), Date.now()]
    const log = (stage: string, error?: unknown) => logChatEntry(stage, { elapsedMs: Date.now() - start }, error)
    let isOver = false
    const isCurrent = () => !isOver && isNewest() && isSameMember()

    async function enter(): Promise<void> {
      await ensureReady()
      if (!isCurrent()) return
      log('im.ready')
      const conversation = await chat.conversations.get({ conversation_id: conversationId })
      if (!isCurrent()) return
      if (!conversation?.id) throw new Error('Conversation unavailable')
      log('conversation.ready')
      entry.room = openRoom(conversation)
      markChatAction('onLoad', '进入')
      await nextTick()
      log('components.ready')
      await readMessages()
      if (isCurrent()) log('messages.ready')
    }

    Object.assign(entry, { room: undefined, conversationLoading: true, conversationLoadError: '' })
    isCutShort = () => false
    const { platform, deviceModel: model, system } = deviceInfo()
    logChatEntry('entry.start', { platform, model, system })
    try {
      await withChatTimeout(enter, tooLate)
    } catch (error) {
      if (isCurrent()) {
        const isLate = error instanceof Error && error.message === tooLate
        if (!isReadable()) fail(isLate ? tooLate : '会话加载失败，请重试')
        if (!chat.state.isConnected) isCutShort = isSameMember
        log('entry.failed', error)
        appMonitor.reportError(error, { operation: 'im.chatEntry' })
      }
    }
    isOver = true
    if (!isNewest()) return
    entry.conversationLoading = false
    if (!isSameMember()) fail('登录状态已变化，请返回后重试')
  }

  /** What is on the phone can be read all the same; the rest comes with the connection. */
  const isReadable = () => entry.room?.conversation.msg.loaded.some(({ _id }) => _id)

  async function goOn(): Promise<void> {
    if (!isCutShort()) return
    if (!entry.room) return load()
    await readMessages()
    isCutShort = () => false
  }

  function fail(conversationLoadError: string): void {
    const { conversation, goodsDraft } = entry.room ?? {}
    // Whoever tries again still wants to ask about them.
    if (goodsDraft) conversation!.businessDraft = { type: 'goods', payload: goodsDraft }
    Object.assign(entry, { room: undefined, conversationLoading: false, conversationLoadError })
  }

  /** One part of the chat can't be drawn: without this, the page would be empty. */
  function failToRender(error: unknown, component: string, lifecycle: string): void {
    logChatEntry('render.failed', { component, lifecycle }, error)
    begin()
    fail('聊天界面加载失败，请重试')
  }

  watch(
    () => chat.state.isConnected,
    (isConnected) => isConnected && goOn().catch(() => {}),
  )
  // What the page was to show waits for whoever opens it next.
  onScopeDispose(begin)

  return { entry, load, failToRender }
}
