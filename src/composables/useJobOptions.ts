import { shallowRef } from 'vue'
import { profileApi, type JobOption } from '@/services/profile/api'
import { entriesOf } from '@/services/values/fields'

/** The jobs to choose from. Without them members can still type their own. */
export function useJobOptions() {
  const jobs = shallowRef<JobOption[]>([])
  let loading: Promise<void> | undefined

  async function read(): Promise<void> {
    try {
      jobs.value = entriesOf((await profileApi.jobs()).data)
    } catch {
      // The next call tries again.
    }
    loading = undefined
  }

  async function loadJobs(): Promise<void> {
    if (!jobs.value.length) await (loading ??= read())
  }

  return { jobs, loadJobs }
}
