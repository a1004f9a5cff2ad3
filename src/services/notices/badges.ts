import { computed, ref, shallowRef, watch } from 'vue'
import { setAppBadge } from '@/shell/appBadge'
import { setTabBadge } from '@/shell/pages/tabBar'
import { noticeOwner, unreadOf } from './book'
import { noticeCategories, type NoticeCategory } from './categories'
import { notificationCenter } from './center'
import { friendRequestState, refreshFriendRequests } from './friendRequests'
import { toSystemMessageRows, type SystemMessageRow } from './records'

/** Of the message tab, which shows the count of all that is unread. */
const messageTab = 3

const unreadChats = ref(0)

/** The summaries of the last unread list, for categories of which the phone has no notice. */
export const systemMessageRows = shallowRef<readonly SystemMessageRow[]>([])

/** For friendships the open requests count, as soon as they are known, and not the notices about them. */
export function categoryUnread({ id, noticeTypes }: NoticeCategory): number {
  const { loaded, viewed, unreadCount } = friendRequestState
  if (id === 'friend' && (loaded || viewed)) return unreadCount
  return noticeTypes.reduce((sum, type) => sum + unreadOf(type), 0)
}

/** What is unread in the chats, and elsewhere. It follows every notice and every answered request by itself. */
export const messageBadgeCounts = computed(() => {
  if (!noticeOwner.value) return { im: 0, system: 0 }
  return { im: unreadChats.value, system: noticeCategories.reduce((sum, category) => sum + categoryUnread(category), 0) }
})

export const totalUnread = (): number => messageBadgeCounts.value.im + messageBadgeCounts.value.system

function showTotal(total: number): void {
  setAppBadge(total)
  setTabBadge(messageTab, total > 99 ? '99+' : total ? String(total) : '')
}

/** Keeps the badges of the message tab and of the app's icon. */
export function followUnread(): void {
  watch(totalUnread, showTotal, { immediate: true })
}

export const setImUnread = ({ im }: { im: number }): void => void (unreadChats.value = Math.max(0, Number(im) || 0))

export const setSystemRows = (rows: readonly SystemMessageRow[]): void => void (systemMessageRows.value = rows)

export const resetSystemRows = (): void => setSystemRows([])

/** Again when the app leaves the screen: some phones have changed the number themselves. */
export const applyAppIconBadge = (): void => setAppBadge(totalUnread())

/** Asks what the member has not been told of yet. */
export async function loadUnreadList(): Promise<void> {
  const answer = await notificationCenter.sync()
  if (answer) setSystemRows(toSystemMessageRows(answer.data))
}

/** Asks the server for everything that the badges count besides the chats. Never fails. */
export async function refreshMessageBadges(unread: { im: number }): Promise<void> {
  setImUnread(unread)
  await Promise.allSettled([loadUnreadList(), refreshFriendRequests()])
}
