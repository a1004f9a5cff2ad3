import { computed, ref, watch, type Ref } from 'vue'
import { chat } from '@/chat'
import { failureText } from '@/services/feedback/feedback'
import { imService } from '@/services/im'
import { isSignedIn } from '@/services/im/initialize'
import { shownConversations } from '@/services/im/shownConversations'
import { noteSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'
import type { MessageFilter } from './filters'

interface Wanted {
  filter: Readonly<Ref<MessageFilter>>
  keyword: Readonly<Ref<string>>
  /** Notices stand above the chats. */
  hasNotices: () => boolean
}

/** What the list says in place of chats, or below them, and what the member can do about it. */
interface ListStatus {
  text?: string
  action?: 'reconnect' | 'retry' | 'more'
}

/** The member's chats, as far as they are loaded and wanted. */
export function useConversations({ filter, keyword, hasNotices }: Wanted) {
  const loading = ref(false)
  const loadFailed = ref(false)
  const unreadLoadFailed = ref(false)
  const isUnreadOnly = computed(() => filter.value === 'unread')

  const conversations = computed(() => {
    if (!isSignedIn() || filter.value === 'system') return []
    return shownConversations(keyword.value, ({ unread_count }) => !isUnreadOnly.value || unread_count > 0)
  })

  /** Those with unread messages come all at once. */
  const canLoadMore = computed(
    () =>
      imService.ready &&
      chat.conversations.hasMore &&
      !isUnreadOnly.value &&
      filter.value !== 'system' &&
      !loading.value &&
      !loadFailed.value,
  )

  const status = computed((): ListStatus => {
    const isEmpty = !conversations.value.length
    const { error } = imService.state
    if (error && isEmpty) return { text: failureText(error, '聊天服务连接失败'), action: 'reconnect' }
    if (filter.value === 'system') return {}
    if ((loading.value || canLoadMore.value) && isEmpty) return { text: '正在加载会话...' }
    if (isUnreadOnly.value) return unreadStatus(isEmpty)
    if (loadFailed.value) return { text: '会话加载失败', action: 'retry' }
    const words = keyword.value.trim()
    if (isEmpty && words) return { text: `没有找到“${words}”` }
    return isEmpty && filter.value === 'friend' ? { text: '暂无好友会话' } : {}
  })

  function unreadStatus(isEmpty: boolean): ListStatus {
    if (unreadLoadFailed.value) return { text: '未读会话加载失败', action: 'retry' }
    if (imService.hasUnloadedUnreadConversations() && !loading.value) return { action: 'more' }
    return isEmpty && !hasNotices() ? { text: '暂无未读消息' } : {}
  }

  /** What runs for a member who has left holds up nobody. */
  let isRunning = () => false

  async function loadImConversations(reset = false, refreshUnread = false): Promise<void> {
    if (!isSignedIn() || (loading.value && isRunning())) return
    const isCurrent = (isRunning = noteSession())
    loading.value = true
    loadFailed.value = unreadLoadFailed.value = false
    try {
      await imService.login()
      if (!isUnreadOnly.value || reset) await imService.loadConversations(reset)
      if (refreshUnread) await imService.refreshConversationUnread().catch(() => (unreadLoadFailed.value = true))
      if (isUnreadOnly.value) await imService.loadUnreadConversations()
    } catch (error) {
      if (!isCurrent()) return
      loadFailed.value = unreadLoadFailed.value = true
      const page = 'pages/message/index'
      appMonitor.reportError(error, { page, operation: 'loadImConversations', reset })
    } finally {
      if (isCurrent()) loading.value = false
    }
  }

  watch(
    () => chat.state.isConnected,
    (isConnected) => isConnected && unreadLoadFailed.value && loadImConversations(false, true),
  )

  return { conversations, canLoadMore, status, loadImConversations }
}
