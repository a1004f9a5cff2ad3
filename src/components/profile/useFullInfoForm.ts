import { ref } from 'vue'
import type { JobSelection } from '@/components/form/AppJobSelect.vue'
import { useProfileSaving } from '@/composables/useProfileSaving'
import type { Tag } from '@/services/catalog/api'
import { tagsOf } from '@/services/catalog/tags'
import { feedback } from '@/services/feedback/feedback'
import { mediaPathOf } from '@/services/media/records'
import { hasValidJob, normalizeJob } from '@/services/profile/jobs'
import { placeOf, type CompanyPlace, type ProfileEdits } from '@/services/profile/payload'
import { uploadAvatar } from '@/services/profile/uploadAvatar'
import type { UserProfile } from '@/services/profile/userApi'
import { toText } from '@/services/values/fields'
import { store } from '@/store'

/** What publishing asks of a profile. */
interface FullInfoForm {
  /** An address, or the path of a picture that was just picked. */
  icon: string
  name: string
  company_name: string
  job: JobSelection
  place: CompanyPlace
  industries: Tag[]
}

function formOf(profile: UserProfile): FullInfoForm {
  const company = profile.company ?? {}
  return {
    icon: mediaPathOf(profile.icon),
    name: toText(profile.name),
    company_name: toText(company.company_name),
    job: normalizeJob(company),
    place: placeOf(company),
    industries: tagsOf(profile.user_tag),
  }
}

function firstFault({ icon, name, company_name, job, place }: FullInfoForm): string | undefined {
  const rules: [isFaulty: boolean, message: string][] = [
    [!icon, '请上传头像'],
    [!name.trim(), '请输入姓名'],
    [!company_name.trim(), '请输入公司名称'],
    [!hasValidJob(job), '请选择或输入公司职务'],
    [!place.address?.trim(), '请选择详细地址'],
  ]
  return rules.find(([isFaulty]) => isFaulty)?.[1]
}

export function useFullInfoForm() {
  const form = ref(formOf({}))
  let profile: UserProfile | null = null
  const saving = useProfileSaving({ module: 'AppFullInfoPopup', operation: 'save' })

  /** Answers false when the profile can't be read, which has been told. */
  async function fill(): Promise<boolean> {
    try {
      profile = store.state.user.profile ?? (await store.dispatch('user/loadProfile'))
      form.value = formOf(profile ?? {})
      return true
    } catch (error) {
      feedback.failure(error, '获取个人资料失败')
      return false
    }
  }

  /** Answers whether the profile is complete now. */
  async function save(): Promise<boolean> {
    const fault = firstFault(form.value)
    if (!fault) return saving.save(edits, profile ?? undefined)
    feedback.toast(fault)
    return false
  }

  async function edits(): Promise<ProfileEdits> {
    const { icon, name, industries, ...fields } = form.value
    return {
      ...fields,
      icon: await uploadAvatar(icon, profile),
      name: name.trim(),
      industryTagIds: industries.map(({ id }) => id),
    }
  }

  return { form, isSaving: saving.isSaving, fill, save }
}
