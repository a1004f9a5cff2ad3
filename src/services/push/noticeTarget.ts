import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { businessTypeOf, flattenNoticeParams } from '@/services/notices/pushRecords'
import { givenPath, type RoutePath } from '@/services/routes'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { firstPresent, toText } from '@/services/values/fields'
import { isGivenUp } from '@/shell/pages/stack'

/** False once the member has signed out or in, who is then left in peace. */
type IsCurrent = () => boolean
const always: IsCurrent = () => true

export const messageTabPath = '/pages/message/index'
export const newFriendPath = '/pagesContacts/index/myFriend/newFriend'

const reactions: readonly unknown[] = ['comment', 'commentLike', 'content_like']

/** The page of each thing that a notice can be about; `needsId` where it shows nothing without one. */
const targets: Record<string, { page: RoutePath; needsId?: true }> = {
  businesses: { page: 'pagesContacts/index/demand/detail', needsId: true },
  activities: { page: 'pagesContacts/index/activity/activityDetail', needsId: true },
  tribe_activities: { page: 'pagesContacts/index/activity/activityDetail', needsId: true },
  tribes_news: { page: 'pages/content/detail', needsId: true },
  dynamic: { page: 'pages/content/detail', needsId: true },
  video: { page: 'pagesContacts/index/tribal/videoDetailCopy', needsId: true },
  branch_apply: { page: 'pagesBranch/index/branchAudit', needsId: true },
  tribe: { page: 'pagesUser/tribal/addTribal' },
  authInfo: { page: 'pagesUser/certification/certification' },
  add_friend: { page: 'pagesContacts/index/myFriend/newFriend' },
}
const closedTargets = ['join_tribe', 'join_tribe_activity']

/** Opens the page that a notice is about; answers false when there is none. */
export async function openNoticeTarget(record: unknown, isCurrent = always): Promise<boolean> {
  const { target, id } = subjectOf(record)
  if (closedTargets.includes(target)) {
    feedback.toast('该功能尚未开放')
    return true
  }
  if (!Object.hasOwn(targets, target)) return false
  const { page, needsId } = targets[target]!
  if (needsId && !id) await navigateFromNotice(messageTabPath, isCurrent)
  else await navigateFromNotice(needsId ? `/${page}?id=${encodeURIComponent(id)}` : `/${page}`, isCurrent)
  return true
}

/** Likes and comments are about the post, whose id stands apart from their own. */
function subjectOf(record: unknown): { target: string; id: string } {
  const { type, id, content_id, content_type, data_type, msg_type } = flattenNoticeParams(record)
  const contentType = firstPresent(content_type, data_type)
  const [target, subject] = reactions.includes(type)
    ? [contentType ?? (toText(msg_type) === '6' ? 'video' : 'dynamic'), firstPresent(content_id, id)]
    : [businessTypeOf(type) ?? contentType, firstPresent(id, content_id)]
  return { target: toText(target), id: toText(subject).trim() }
}

/** Shows the message tab where the page can't be opened, unless the member has gone elsewhere by then. Never fails. */
export async function navigateFromNotice(url: string, isCurrent = always): Promise<void> {
  try {
    await openWhenIdle(url, isCurrent)
  } catch (error) {
    reportScopedError(error, 'notification.navigation')
    if (url === messageTabPath || isGivenUp(error)) return
    await openWhenIdle(messageTabPath, isCurrent).catch((failure) =>
      reportScopedError(failure, 'notification.fallback'),
    )
  }
}

async function openWhenIdle(url: string, isCurrent: IsCurrent): Promise<void> {
  await navigation.whenIdle()
  if (!isCurrent()) return
  await (url === messageTabPath ? navigation.switchTab(url) : navigation.push(givenPath(url)))
}
