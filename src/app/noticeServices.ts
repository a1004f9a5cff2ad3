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

/** Also after a gap of the network, which may have been longer than the connection tries. */
export function startNotices(): void {
  if (!isInPlace) takePlaces()
  notificationCenter.start()
  inBackground(() => pushService.tellSignOuts())
}

/** Within the objects that the frame holds already; what it asked of them before is done now. */
function takePlaces(): void {
  isInPlace = true
  Object.assign(memberServices.badges, badges)
  Object.assign(memberServices.notificationCenter, notificationCenter)
  Object.assign(memberServices.pushService, pushService)
  followStoredNotices()
  followUnread()
  inBackground(pushService.init, pushService.ensureRegistered, refreshBadges)
}
