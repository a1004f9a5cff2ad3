import { flattenNoticeParams, type NoticeRecord } from '@/services/notices/pushRecords'
import { isAboutPost } from '@/services/notices/reminders'
import { toText } from '@/services/values/fields'
import { setAppBadge } from '@/shell/appBadge'
import { deviceInfo } from '@/shell/device'
import { phonePushService, type PushService } from '@/shell/host/push'

/** Kinds of notifications that members of Android phones can silence one by one. */
export const pushChannels = {
  interaction: { id: 'DYNAMIC', desc: '社交互动通知消息', importance: 2 },
  certification: { id: 'SYSTEM', desc: '身份认证结果通知', importance: 4 },
  tavloReward: { id: 'TAVLO_REWARD', desc: 'Tavlo值奖励到账通知', importance: 2 },
} as const
type PushChannel = (typeof pushChannels)[keyof typeof pushChannels]

function channelOf(notice: NoticeRecord): PushChannel | undefined {
  const { type, msg_type, push_scenario } = flattenNoticeParams(notice)
  if (type === 'authInfo' || type === 'branch_apply') return pushChannels.certification
  if (type === 'tavlo_reward') return pushChannels.tavloReward
  const isReaction = ['comment', 'commentLike', 'content_like'].includes(toText(type))
  return isReaction || isAboutPost(type, msg_type, push_scenario) ? pushChannels.interaction : undefined
}

/** A phone that refuses the channel shows the notification without one. */
function channelOptions(service: PushService, { id, desc, importance }: PushChannel): { channelId?: string } {
  if (!service.setChannel || deviceInfo().platform !== 'android') return {}
  try {
    service.setChannel({
      channelId: id,
      channelDesc: desc,
      enableLights: importance >= 3,
      enableVibration: importance >= 3,
      importance,
      lockscreenVisibility: 1,
    })
    return { channelId: id }
  } catch {
    return {}
  }
}

/** Lets the phone tell of a notice; a tap on it comes back as a push that was tapped. */
export async function showLocalNotification(notice: NoticeRecord): Promise<void> {
  const service = await phonePushService()
  if (!service) return
  const channel = channelOf(notice)
  service.show({
    title: notice.title || '新通知',
    content: notice.content,
    payload: notice,
    ...(channel && channelOptions(service, channel)),
  })
}

export async function clearSystemNotifications(): Promise<void> {
  setAppBadge(0)
  ;(await phonePushService())?.clear()
}
