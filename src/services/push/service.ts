import { watch } from 'vue'
import { noticeOwner } from '@/services/notices/book'
import { notificationCenter } from '@/services/notices/center'
import {
  asRecordObject,
  friendNoticeType,
  normalizePushRecord,
  type NoticeRecord,
  type PushRecord,
} from '@/services/notices/pushRecords'
import { toText } from '@/services/values/fields'
import { on } from '@/shell/events'
import { phonePushService, type PushMessage } from '@/shell/host/push'
import { playShortSound } from '@/shell/shortSound'
import { store } from '@/store'
import { chatPushIn, chatTap } from './chatPush'
import { showLocalNotification } from './localNotifications'
import { messageTabPath, navigateFromNotice, newFriendPath, openNoticeTarget } from './noticeTarget'
import { forgetRegistration, registerPhone } from './registration'
import { tellSignOuts } from './signOuts'
import { forgetTap, openWaitingTap, takeTap, type Tap } from './taps'

let isInstalled = false

/** Listens to the phone, once for as long as the app runs. */
async function init(): Promise<void> {
  if (isInstalled) return
  isInstalled = true
  on('notification-received', alertNotice)
  // A sign-in opens its own page first.
  watch([() => store.state.app.bootstrapped, noticeOwner], () => setTimeout(openWaitingTap))
  const phone = await phonePushService()
  phone?.listen(handlePushMessage)
}

export function handlePushMessage({ type, data }: PushMessage): void {
  const { payload, content } = asRecordObject(data) ?? {}
  const sent = [payload, content, data]
  const chatPush = sent.map(chatPushIn).find((push) => push !== undefined)
  // The chat itself hears of new messages.
  if (chatPush) return type === 'click' ? takeTap(chatTap(chatPush)) : undefined
  const notice = sent.map(normalizePushRecord).find((record) => record !== null)
  if (!notice) return
  if (type === 'click') takeTap(noticeTap(notice))
  else notificationCenter.ingest([notice])
}

const noticeTap = (notice: PushRecord): Tap => ({
  id: JSON.stringify(notice),
  memberId: toText(notice.recipient_user_id),
  scope: 'push.click',
  async open(isCurrent) {
    notificationCenter.ingest([notice], 'click')
    const { msg_type } = notice.params as PushRecord
    if (msg_type === friendNoticeType) return navigateFromNotice(newFriendPath, isCurrent)
    if (!(await openNoticeTarget(notice, isCurrent))) await navigateFromNotice(messageTabPath, isCurrent)
  },
})

function alertNotice(notice: NoticeRecord): void {
  if (store.state.app.backgrounded) void showLocalNotification(notice)
  else playShortSound('/static/app/inform.mp3')
}

export const pushService = {
  init,
  ensureRegistered: registerPhone,
  tellSignOuts,
  resetRegistration({ preserveClick = false } = {}): void {
    forgetRegistration()
    if (!preserveClick) forgetTap()
  },
}
