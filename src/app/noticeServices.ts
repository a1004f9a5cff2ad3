import { inBackground, memberServices, refreshBadges } from '@/services/memberServices'
import {
  applyAppIconBadge,
  followUnread,
  refreshMessageBadges,
  resetSystemRows,
  setImUnread,
} from '@/services/notices/badges'
import { followStoredNotices } from '@/services/notices/book'
import { notificationCenter } from '@/services/notices/center'
import { resetFriendRequests } from '@/services/notices/friendRequests'
import { clearSystemNotifications } from '@/services/push/localNotifications'
import { pushService } from '@/services/push/service'

const badges: typeof memberServices.badges = {
  refreshMessageBadges,
  setImUnread,
  applyAppIconBadge,
  clearSystemNotifications,
  resetSystemRows,
  resetFriendRequests,
}

let isInPlace = false

/** To be called each time the network is back: the connection gives up after some tries. */
export function startNotices(): void {
  if (!isInPlace) takePlaces()
  notificationCenter.start()
  inBackground(() => pushService.tellSignOuts())
}

/**
 * Replaces the empty functions of `memberServices` by those that do something. Those that were called while they were
 * empty are called again at the end.
 */
function takePlaces(): void {
  isInPlace = true
  Object.assign(memberServices.badges, badges)
  Object.assign(memberServices.notificationCenter, notificationCenter)
  Object.assign(memberServices.pushService, pushService)
  followStoredNotices()
  followUnread()
  inBackground(pushService.init, pushService.ensureRegistered, refreshBadges)
}
