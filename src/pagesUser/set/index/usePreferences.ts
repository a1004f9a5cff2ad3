/*
 * Holds the switches of the settings page in one reactive object and changes them on request. The
 * recommendations are read from and written to the server, while the AI consent and the reminders
 * live in the phone's storage. Both are read at once, and again when the member's id changes; the
 * phone's part is also read when the page shows.
 */
import { reactive, watch } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { reminderStorageKey, remindersEnabled } from '@/services/notices/reminders'
import { userApi } from '@/services/profile/userApi'
import { aiPrivacyAgreedKey, storage } from '@/services/storage'
import { toText } from '@/services/values/fields'
import { onShow } from '@/shell/pages/page'

const recommendKey = 'recommendContent'

/** What the member wants of the app: kept by the server, or for this phone alone. */
export function usePreferences(memberId: () => string) {
  const wants = reactive({ recommendations: false, ai: false, reminders: true })
  const { isBusy: isSaving, run } = useBusy()
  // Shared by reading and changing the recommendations: a later call of `begin` makes the answers
  // to earlier reads outdated.
  const begin = newestOnly()

  function readPhone(): void {
    wants.ai = storage.get(aiPrivacyAgreedKey) === true
    wants.reminders = remindersEnabled(memberId())
  }

  /** Phones can be full. */
  function keepOnPhone(write: () => void, done: string, failure: string): void {
    try {
      write()
      feedback.toast(done)
    } catch (error) {
      feedback.failure(error, failure)
    }
    // Runs after a failure as well, so the switch shows what the phone really holds and not what
    // was asked for.
    readPhone()
  }

  async function readRecommendations(): Promise<void> {
    if (!memberId()) return
    const isNewest = begin()
    // A failed read leaves the switch as it is and tells the member nothing.
    const answer = await userApi.getConfig(recommendKey).catch(() => null)
    if (answer && isNewest()) wants.recommendations = toText(answer.data?.value) === '1'
  }

  async function changeRecommend(isWanted: boolean): Promise<void> {
    // A read that is still under way would bring the old value and undo the switch, so its answer
    // is dropped.
    begin()
    wants.recommendations = isWanted
    const value = isWanted ? '1' : '0'
    const isKept = await run(() => userApi.setConfig({ key: recommendKey, value }), '设置失败')
    if (!isKept) wants.recommendations = !isWanted
  }

  function changeAi(isAgreed: boolean): void {
    // Withdrawing removes the key instead of storing false; `readPhone` takes nothing but true for
    // consent.
    const write = () =>
      isAgreed ? storage.set(aiPrivacyAgreedKey, true) : storage.remove(aiPrivacyAgreedKey)
    const done = isAgreed ? '已授权AI服务' : '已关闭AI授权，下次进入TavloAI将重新提示'
    keepOnPhone(write, done, '设置失败')
  }

  function changeSubscription(isWanted: boolean): void {
    const write = () => storage.set(reminderStorageKey(memberId()), isWanted)
    keepOnPhone(write, isWanted ? '已打开社交订阅提示' : '已关闭社交订阅提示', '订阅提醒设置失败')
  }

  /** Some sign-ins leave it to later records who the member is. */
  watch(
    memberId,
    () => {
      readPhone()
      void readRecommendations()
    },
    { immediate: true },
  )
  onShow(readPhone)

  return { wants, isSaving, changeRecommend, changeAi, changeSubscription }
}
