import { reactive } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { reminderStorageKey, remindersEnabled } from '@/services/notices/reminders'
import { userApi } from '@/services/profile/userApi'
import { newestOnly } from '@/services/sessionGeneration'
import { aiPrivacyAgreedKey, storage } from '@/services/storage'
import { toText } from '@/services/values/fields'
import { onLoad, onShow } from '@/shell/pages/page'

const recommendKey = 'recommendContent'

/** What the member wants of the app: kept by the server, or for this phone alone. */
export function usePreferences(memberId: () => string) {
  const wants = reactive({
    recommendations: false,
    ai: storage.get(aiPrivacyAgreedKey) === true,
    reminders: true,
  })
  const { isBusy: isSaving, run } = useBusy()
  const begin = newestOnly()

  const readReminders = () => void (wants.reminders = remindersEnabled(memberId()))

  async function readRecommendations(): Promise<void> {
    if (!memberId()) return
    const isNewest = begin()
    const answer = await userApi.getConfig(recommendKey).catch(() => null)
    if (answer && isNewest()) wants.recommendations = toText(answer.data?.value) === '1'
  }

  async function changeRecommend(isWanted: boolean): Promise<void> {
    begin()
    wants.recommendations = isWanted
    const value = isWanted ? '1' : '0'
    const isKept = await run(() => userApi.setConfig({ key: recommendKey, value }), '设置失败')
    if (!isKept) wants.recommendations = !isWanted
  }

  function changeAi(isAgreed: boolean): void {
    if (isAgreed) storage.set(aiPrivacyAgreedKey, true)
    else storage.remove(aiPrivacyAgreedKey)
    wants.ai = isAgreed
    feedback.toast(isAgreed ? '已授权AI服务' : '已关闭AI授权，下次进入TavloAI将重新提示')
  }

  function changeSubscription(isWanted: boolean): void {
    try {
      if (!memberId()) throw new Error('请登录后设置订阅提醒')
      storage.set(reminderStorageKey(memberId()), isWanted)
      feedback.toast(isWanted ? '已打开社交订阅提示' : '已关闭社交订阅提示')
    } catch (error) {
      feedback.failure(error, '订阅提醒设置失败')
    }
    readReminders()
  }

  onLoad(() => void readRecommendations())
  onShow(readReminders)

  return { wants, isSaving, changeRecommend, changeAi, changeSubscription }
}
