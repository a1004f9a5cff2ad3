/*
 * Checks the profile form, sends it, and then leads the member on. A save stores the files first,
 * then sends the changes, tells the rest of the app by an event, and leaves by the `type` in the
 * page's query. Failures before the server has agreed keep the member on the form; a failure to
 * open the card afterwards is told as a saved profile.
 */
import { ref } from 'vue'
import { firstFault } from '@/components/profile/profileForm'
import { storeFiles } from '@/components/profile/storedFiles'
import type { useProfileForm } from '@/components/profile/useProfileForm'
import { useFieldFault } from '@/composables/useFieldFault'
import { feedback } from '@/services/feedback/feedback'
import { leavePage, myCardPath, navigation } from '@/services/navigation'
import type { ProfileSource } from '@/services/profile/changes'
import { saveProfile } from '@/services/profile/saveProfile'
import { appMonitor } from '@/services/tracking/appMonitor'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'

/**
 * Typed as plain strings so that `includes` takes whatever the query holds, while `satisfies`
 * still checks the names.
 */
const sources: readonly string[] = ['certification', 'myCard', 'mine'] satisfies ProfileSource[]

/** Saves the form, and leads back to whoever sent the member here. */
export function useProfileSave({ form, profile, changes, load, noteForm }: ReturnType<typeof useProfileForm>) {
  const page = usePage()
  const { type = '' } = page.query
  const source = sources.includes(type) ? (type as ProfileSource) : ''
  const isSaving = ref(false)
  const { faults, tellFault } = useFieldFault(() => form.value && { ...form.value, mobile: profile.value.mobile })

  async function save(): Promise<void> {
    // A second press during a save does nothing, nor does one before the profile has been read.
    if (isSaving.value || !form.value) return
    if (tellFault(firstFault(form.value, profile.value.mobile))) return
    isSaving.value = true
    try {
      await feedback.withLoading('正在保存', send)
    } catch (error) {
      report('saveProfile', error)
      return feedback.failure(error, '保存失败，请重试')
    } finally {
      isSaving.value = false
    }
    emit("userInfo's message is change", { source, action: 'profile-completed' })
    feedback.toast('修改成功')
    // Not awaited: leaving doesn't depend on the store being up to date.
    void store.dispatch('user/loadAfterLogin')
    await leave()
  }

  async function send(): Promise<void> {
    // Has to come before `changes()`, which is read from the form that the files are stored for.
    await storeFiles(form.value!, profile.value)
    // Taken before the request, so that what is typed while it runs still counts as unsaved. The
    // mark is set only after success.
    const markSaved = noteForm()
    await saveProfile(changes(), profile.value)
    markSaved()
  }

  async function leave(): Promise<void> {
    // The member has opened another page or left meanwhile; moving now would hit the wrong page.
    if (source && topPage() !== page) return
    if (source === 'mine') return openCard()
    if (source) return leavePage()
    // Without a source the form stays open, so it returns to its top and reads the saved profile
    // again.
    page.scrollTo(0, 'auto')
    await load()
  }

  return { isSaving, faults, save }
}

async function openCard(): Promise<void> {
  try {
    // Replaces the form, so that a step back from the card doesn't lead to it.
    await navigation.replace(myCardPath)
  } catch (error) {
    report('openCardAfterSave', error)
    feedback.toast('资料已保存，请从「我的」打开名片')
  }
}

function report(operation: string, error: unknown): void {
  appMonitor.reportError(error, { module: 'userSettings', operation })
}
