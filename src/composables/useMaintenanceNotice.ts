import { ref } from 'vue'
import { readMaintenanceNotice } from '@/services/config/maintenance'
import { appMonitor } from '@/services/tracking/appMonitor'

/** The notice that a maintenance page shows: the one it was opened with, else the server's. */
export function useMaintenanceNotice() {
  const notice = ref('')
  const isLoading = ref(false)
  const isFailed = ref(false)

  async function load(given = ''): Promise<void> {
    notice.value = given
    isFailed.value = false
    if (given) return
    isLoading.value = true
    try {
      notice.value = await readMaintenanceNotice()
    } catch (error) {
      isFailed.value = true
      appMonitor.reportError(error, { scope: 'maintenance.notice' })
    }
    isLoading.value = false
  }

  return { notice, isLoading, isFailed, load }
}
