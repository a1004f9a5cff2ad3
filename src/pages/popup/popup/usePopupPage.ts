import { computed, ref, shallowRef } from 'vue'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { useMaintenanceNotice } from '@/composables/useMaintenanceNotice'
import { feedback } from '@/services/feedback/feedback'
import { leavePage } from '@/services/navigation'
import { checkAppUpdate, type UpdateCheckResult } from '@/services/update/check'
import { currentAppVersion, isForcedUpdate } from '@/services/update/version'
import { isLocalBuild } from '@/settings'
import { onLoad } from '@/shell/pages/page'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'

/** What the store's `grade_state` asks the page to show. */
const modes = { nothing: 0, givenNotice: 1, update: 2, maintenance: 3 }

const sampleNotes = '<p>1. 优化首页与内容详情体验</p><p>2. 修复已知问题，提升使用稳定性</p>'
const sampleNotice = '<p>系统正在进行短时维护，请稍后再试。</p><p>感谢您的理解与支持。</p>'

export function usePopupPage() {
  const mode = ref(modes.nothing)
  const update = shallowRef<UpdateCheckResult>()
  const isChecking = ref(false)
  const { notice, isLoading, isFailed, load: loadNotice } = useMaintenanceNotice()

  const isForced = computed(() => isForcedUpdate(update.value?.data ?? {}))
  const isLocked = computed(
    () => mode.value === modes.update && (isChecking.value || isForced.value),
  )
  useBackPressGuard(() => isLocked.value)

  async function loadUpdate(): Promise<void> {
    isChecking.value = true
    try {
      const known = store.state.popup.updateInfo as UpdateCheckResult | null
      update.value = known ?? (await feedback.withLoading('', checkAppUpdate))
    } catch (error) {
      feedback.failure(error, '获取版本信息失败，请稍后重试')
    }
    isChecking.value = false
    store.commit('popup/SET_POPUP_STATE', { state: 'popup_state', data: 1 })
  }

  function showSample({ version_name, update_type, content, version }: PageQuery): void {
    mode.value = modes.update
    const data = {
      version_name: version_name || 'V5.8.0',
      update_type: update_type || '0',
      content: content || sampleNotes,
      version: version || '580',
    }
    update.value = { data, currentVersion: currentAppVersion(), available: true }
  }

  async function load(query: PageQuery): Promise<void> {
    // Elsewhere a link could lock members into an update, or tell them anything in the app's name.
    const preview = isLocalBuild ? query.preview : undefined
    if (preview === 'update') return showSample(query)
    const isPreview = preview === 'maintenance'
    mode.value = isPreview ? modes.maintenance : store.state.popup.grade_state
    if (mode.value === modes.update) return loadUpdate()
    // What the page was opened for is gone after a reload.
    if (mode.value === modes.nothing) return leavePage()
    if (isPreview) return loadNotice(query.content || sampleNotice)
    if (mode.value === modes.maintenance) return loadNotice()
    notice.value = query.content ?? ''
  }

  onLoad(load)

  return {
    isUpdate: computed(() => mode.value === modes.update && !isChecking.value),
    isNotice: computed(() => [modes.givenNotice, modes.maintenance].includes(mode.value)),
    update,
    isLocked,
    notice,
    isLoading,
    isFailed,
    loadNotice,
  }
}
