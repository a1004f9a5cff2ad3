import { computed, reactive, ref } from 'vue'
import { checkWechatBinding, logWechatBinding, summarizeForLog } from '@/services/auth/wechatBinding'
import { cardApi } from '@/services/card/api'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { newestOnly } from '@/services/newestOnly'
import { profileApi } from '@/services/profile/api'
import { userApi } from '@/services/profile/userApi'
import { appMonitor } from '@/services/tracking/appMonitor'
import { fieldsOf, toNumber, toText } from '@/services/values/fields'
import type { CardPage } from './context'

/** What the status is read for. */
type Source = 'clue-tab' | 'open-popup' | 'before-enable' | 'after-enable' | 'after-disable'

/** Tells the owner of visits in WeChat, once the account is bound to it and follows the platform's account there. */
export function useVisitNotice({ state, ask }: CardPage) {
  const status = reactive({ isOn: false, isFollowing: false })
  const isOpen = ref(false)
  const isOpening = ref(false)
  const isChanging = ref(false)
  const qrCode = ref('')
  const beginStatus = newestOnly()
  const isOwnerHere = () => state.isOwner && !state.isGone

  async function loadStatus(source: Source): Promise<typeof status> {
    const isNewest = beginStatus()
    const startedAt = Date.now()
    const call = () => ({ source, elapsedMs: Date.now() - startedAt })
    try {
      const result = await cardApi.visitNotifyStatus()
      const { visit_notify_enabled, wx_oa_bound } = result.data ?? {}
      const read = { isOn: toNumber(visit_notify_enabled) !== 0, isFollowing: toNumber(wx_oa_bound) !== 0 }
      const { code, requestId } = result
      const answer = { code, requestId, response: summarizeForLog(result) }
      logWechatBinding('notify.oa-status', { ...call(), ...answer, status: read })
      // An answer from before a switch would show it as it was.
      if (isNewest()) Object.assign(status, read)
      return read
    } catch (error) {
      logFailure('notify.oa-status-failed', error, call())
      throw error
    }
  }

  /** False when the owner has to bind WeChat first; who wants to is led there. */
  async function isBound(source: Source): Promise<boolean> {
    const bound = await checkWechatBinding()
    logWechatBinding('notify.account-result', { source, bound, isOwner: state.isOwner })
    if (bound || !isOwnerHere()) return bound && isOwnerHere()
    isOpen.value = false
    logWechatBinding('notify.bind-prompt')
    const confirmed = await ask({
      title: '温馨提示',
      content: '开启来访通知前，请先绑定微信登录账号。',
    })
    logWechatBinding('notify.bind-decision', { confirmed, isOwner: state.isOwner })
    if (confirmed && isOwnerHere()) await navigation.push('/pagesUser/setting/bindWechat')
    return false
  }

  async function open(): Promise<void> {
    if (!isOwnerHere() || isOpening.value || isChanging.value) return
    isOpening.value = true
    logWechatBinding('notify.open')
    try {
      if (!(await isBound('open-popup'))) return
      await loadStatus('open-popup')
      if (!isOwnerHere()) return
      isOpen.value = true
      logWechatBinding('notify.ready', status)
      if (!qrCode.value) void loadQrCode()
    } catch (error) {
      logFailure('notify.failed', error)
      if (!state.isGone) feedback.failure(error, '通知状态加载失败')
    } finally {
      isOpening.value = false
    }
  }

  async function loadQrCode(): Promise<void> {
    try {
      qrCode.value = toText((await profileApi.oaQrcode()).data)
    } catch (error) {
      appMonitor.reportError(error, { module: 'myCard', operation: 'loadOaQrcode' })
    }
  }

  async function canEnable(): Promise<boolean> {
    if (!(await isBound('before-enable'))) return false
    const { isFollowing } = await loadStatus('before-enable')
    if (isFollowing) return isOwnerHere()
    logWechatBinding('notify.enable-blocked', { reason: 'oa-not-bound' })
    if (isOwnerHere()) feedback.toast('暂未检测到服务号绑定，请完成绑定后重试')
    return false
  }

  async function change(isOn: boolean): Promise<void> {
    if (!isOwnerHere() || isChanging.value) return
    isChanging.value = true
    logWechatBinding('notify.change', { enabled: isOn })
    try {
      if (isOn && !(await canEnable())) return
      await userApi.setConfig({ key: 'visitNotify', value: isOn ? '1' : '0' })
      status.isOn = isOn
      await loadStatus(isOn ? 'after-enable' : 'after-disable').catch(() => {})
      logWechatBinding('notify.changed', { enabled: status.isOn })
      if (isOwnerHere()) feedback.toast(isOn ? '来访通知已开启' : '来访通知已关闭')
    } catch (error) {
      logFailure('notify.change-failed', error)
      if (!state.isGone) feedback.failure(error, '设置失败，请稍后重试')
    } finally {
      isChanging.value = false
    }
  }

  return {
    status,
    isOpen,
    isChanging,
    isBusy: computed(() => isOpening.value || isChanging.value),
    qrCode,
    loadStatus,
    open,
    close: () => {
      isOpen.value = false
    },
    change,
    /** What the popup's button does. */
    act: () => change(!status.isFollowing || !status.isOn),
  }
}

function logFailure(stage: string, error: unknown, fields: object = {}): void {
  const { code, errCode, message, errMsg } = fieldsOf(error)
  logWechatBinding(stage, { ...fields, code: code ?? errCode, message: message ?? errMsg })
}
