import { nextTick, onBeforeUnmount, ref, shallowRef, type Ref } from 'vue'
import type { ShareChannel } from '@/components/ui/AppSharePanel.vue'
import type { PopupHandle } from '@/composables/usePopup'
import type { ContentRecord } from '@/services/feed/records'
import { feedback } from '@/services/feedback/feedback'
import { tabPageRoutes } from '@/services/navigation'
import { newestOnly } from '@/services/newestOnly'
import {
  buildShareCard,
  copyShareLink,
  pickShareImage,
  type ShareCard,
} from '@/services/share/shareContent'
import {
  isWechatInstalled,
  shareToWechatSession,
  shareToWechatTimeline,
  toastShareError,
} from '@/services/share/wechat'
import { appMonitor } from '@/services/tracking/appMonitor'
import { deepCopy } from '@/services/values/deepCopy'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'
import { topPage } from '@/shell/pages/stack'
import { hideTabBar, showTabBar } from '@/shell/pages/tabBar'

/** What a share sheet tells the page that opened it. */
export type ContentShareEvents = {
  /** The sheet has opened. */
  share: [record: ContentRecord]
  shared: [share: { type: 'wxSession' | 'wxTimeline' | 'link' }]
  poster: [record: ContentRecord]
  'tavlo-circle': [record: ContentRecord]
  'visibility-change': [visible: boolean]
}
type Emit = <E extends keyof ContentShareEvents>(event: E, ...payload: ContentShareEvents[E]) => void

/** Opens a sheet for one record at a time, and shares the record in the chosen way. */
export function useContentShare(popup: Readonly<Ref<PopupHandle | null>>, emit: Emit) {
  const record = shallowRef<ContentRecord>({})
  const card = shallowRef<ShareCard>()
  const hasWechat = ref(true)
  let isVisible = false
  let hidesTabBar = false
  /** Whoever opens or closes the sheet later overtakes an opening. */
  const begin = newestOnly()
  let isOpening = begin()
  let isAnswered = true

  async function open(opened: ContentRecord = {}): Promise<void> {
    const isNewest = (isOpening = begin())
    isAnswered = false
    record.value = opened
    card.value = buildShareCard(opened)
    hasWechat.value = await isWechatInstalled()
    if (!isNewest()) return
    setVisible(true)
    await nextTick()
    if (!isNewest()) return
    popup.value?.open('bottom')
    emit('share', opened)
  }

  function close(): void {
    isOpening = begin()
    popup.value?.close()
    setVisible(false)
  }

  function setVisible(visible: boolean): void {
    if (visible === isVisible) return
    isVisible = visible
    emit('visibility-change', visible)
  }

  function followPopup({ show }: { show: boolean }): void {
    setVisible(show)
    if (!show) return returnTabBar()
    if (hidesTabBar || !tabPageRoutes.includes(topPage()?.route ?? '')) return
    hidesTabBar = true
    hideTabBar()
  }

  function returnTabBar(): void {
    if (hidesTabBar) showTabBar()
    hidesTabBar = false
  }

  async function shareToSession(): Promise<void> {
    try {
      await shareToWechatSession(record.value)
      emit('shared', { type: 'wxSession' })
    } catch (error) {
      toastShareError(error)
    }
  }

  async function shareToTimeline(): Promise<void> {
    try {
      await shareToWechatTimeline(record.value)
      emit('shared', { type: 'wxTimeline' })
    } catch (error) {
      if (!toastShareError(error)) return
      const { errCode, code } = fieldsOf(error)
      appMonitor.reportError(error, {
        scope: 'share.wxTimeline',
        code: toText(firstPresent(errCode, code)),
      })
    }
  }

  async function copyLink(): Promise<void> {
    const isCopied = await copyShareLink(record.value).then(
      () => true,
      () => false,
    )
    feedback.toast(isCopied ? '链接已复制' : '复制失败')
    emit('shared', { type: 'link' })
  }

  const actions: Partial<Record<ShareChannel | 'poster', () => unknown>> = {
    tavloCircle: () => emit('tavlo-circle', record.value),
    poster: () => emit('poster', record.value),
    wxSession: shareToSession,
    wxTimeline: shareToTimeline,
    link: copyLink,
  }

  /** Takes one choice for each opening, and closes the sheet; other apps may never tell how a share ended. */
  async function choose(channel: ShareChannel | 'poster'): Promise<void> {
    const share = actions[channel]
    if (!share || isAnswered) return
    isAnswered = true
    const isStillOpen = isOpening
    try {
      await share()
    } finally {
      if (isStillOpen()) close()
    }
  }

  onBeforeUnmount(() => {
    begin()
    setVisible(false)
    returnTabBar()
  })

  return {
    hasWechat,
    open,
    close,
    choose,
    followPopup,
    getShareCard: () => (card.value ? { ...card.value } : null),
    getTimelineShareCard: () =>
      card.value
        ? {
            title: card.value.title,
            imageUrl: pickShareImage(record.value, true),
            detail: deepCopy(record.value),
          }
        : null,
  }
}
