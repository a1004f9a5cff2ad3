import { computed, ref } from 'vue'
import { useProfileSaving } from '@/composables/useProfileSaving'
import { realNameOrEmpty } from '@/services/card/texts'
import { changesOf, formOf, type ProfileForm, type ProfilePayload } from '@/services/profile/fields'
import { hasValidJob } from '@/services/profile/jobs'
import { uploadAvatar } from '@/services/profile/uploadAvatar'
import type { UserProfile } from '@/services/profile/userApi'
import { toText } from '@/services/values/fields'
import { store } from '@/store'

/** 1 confirms who the member is, 2 asks for what the card shows. */
export type AuthStep = 1 | 2

type AuthForm = Pick<ProfileForm, 'icon' | 'name' | 'company_name' | 'place' | 'job'>

function knownProfile(): UserProfile {
  const { profile, company } = store.state.user
  return { ...profile, company: profile?.company ?? company }
}

function authFormOf(profile: UserProfile): AuthForm {
  const { icon, name, company_name, place, job } = formOf(profile)
  return { icon, name: realNameOrEmpty(name), company_name, place, job }
}

/** The little of a profile without which there is no card. */
export function useAuthForm(firstStep: AuthStep) {
  const profile = knownProfile()
  const step = ref(firstStep)
  const form = ref(authFormOf(profile))
  const { isSaving, save: saveEdits } = useProfileSaving({
    module: 'MyCardAuthPopup',
    operation: 'saveProfile',
  })

  const changes = () => changesOf(authFormOf(profile), form.value)
  const isChanged = computed(() => Object.keys(changes()).length > 0)

  const mobile = store.getters['session/authenticated'] ? toText(profile.mobile).trim() : ''
  const hasName = computed(() => form.value.name.trim() !== '')
  const isComplete = computed(() => {
    const { icon, company_name, job } = form.value
    if (step.value === 1) return hasName.value && mobile !== ''
    return hasName.value && icon !== '' && company_name.trim() !== '' && hasValidJob(job)
  })

  async function prepare(): Promise<ProfilePayload> {
    form.value.icon = await uploadAvatar(form.value.icon, profile)
    form.value.company_name = form.value.company_name.trim()
    return changes()
  }

  /** Answers whether the profile is saved. */
  async function save(): Promise<boolean> {
    return isComplete.value && saveEdits(prepare, profile)
  }

  return { step, form, isChanged, mobile, hasName, isComplete, isSaving, save }
}
