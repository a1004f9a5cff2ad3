import { computed, ref } from 'vue'
import { useFieldFault, type FieldFault } from '@/composables/useFieldFault'
import { useProfileSaving } from '@/composables/useProfileSaving'
import { feedback } from '@/services/feedback/feedback'
import { changesOf, formOf, type ProfileForm, type ProfilePayload } from '@/services/profile/fields'
import { hasValidJob } from '@/services/profile/jobs'
import { uploadAvatar } from '@/services/profile/uploadAvatar'
import type { UserProfile } from '@/services/profile/userApi'
import { store } from '@/store'

/** What publishing asks of a profile. */
type FullInfoForm = Pick<ProfileForm, 'icon' | 'name' | 'company_name' | 'job' | 'place' | 'industries'>

function fullInfoOf(profile: UserProfile): FullInfoForm {
  const { icon, name, company_name, job, place, industries } = formOf(profile)
  return { icon, name, company_name, job, place, industries }
}

function firstFault({ icon, name, company_name, job, place }: FullInfoForm): FieldFault<FullInfoForm> | undefined {
  const rules: [field: keyof FullInfoForm, message: string, isFaulty: boolean][] = [
    ['icon', '请上传头像', !icon],
    ['name', '请输入姓名', !name.trim()],
    ['company_name', '请输入公司名称', !company_name.trim()],
    ['job', '请选择或输入公司职务', !hasValidJob(job)],
    ['place', '请选择详细地址', !place.address?.trim()],
  ]
  return rules.find(([, , isFaulty]) => isFaulty)
}

export function useFullInfoForm() {
  const form = ref(fullInfoOf({}))
  const { faults, tellFault } = useFieldFault(form)
  let profile: UserProfile = {}
  const changes = () => changesOf(fullInfoOf(profile), form.value)
  const isChanged = computed(() => Object.keys(changes()).length > 0)
  const saving = useProfileSaving({ module: 'AppFullInfoPopup', operation: 'save' })

  /** Answers false when the profile can't be read, which has been told. */
  async function fill(): Promise<boolean> {
    try {
      profile = store.state.user.profile ?? (await store.dispatch('user/loadProfile')) ?? {}
      form.value = fullInfoOf(profile)
      return true
    } catch (error) {
      feedback.failure(error, '获取个人资料失败')
      return false
    }
  }

  /** Answers whether the profile is complete now. */
  async function save(): Promise<boolean> {
    return !tellFault(firstFault(form.value)) && saving.save(prepare, profile)
  }

  async function prepare(): Promise<ProfilePayload> {
    form.value.icon = await uploadAvatar(form.value.icon, profile)
    return changes()
  }

  return { form, faults, isChanged, isSaving: saving.isSaving, fill, save }
}
