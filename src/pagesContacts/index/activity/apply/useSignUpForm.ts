import { computed, reactive, watch } from 'vue'
import type { FieldFault } from '@/composables/useFieldFault'
import { realNameOrEmpty } from '@/services/card/texts'
import { firstPresent, toText } from '@/services/values/fields'
import { store } from '@/store'

const fields = ['name', 'company_name', 'job'] as const

/** What members tell of themselves when they sign up, begun with what their profile says. */
export function useSignUpForm() {
  const known = computed(knownOfMember)
  const form = reactive({ ...known.value, group: '' })

  /** Where the app starts on this page the profile arrives after it. What was typed stays. */
  watch(known, (now, before) => {
    for (const field of fields) {
      if (form[field] === before[field]) form[field] = now[field]
    }
  })

  const isChanged = computed(() => fields.some((field) => form[field] !== known.value[field]))

  function missing(): FieldFault<typeof form> | undefined {
    if (!realNameOrEmpty(form.name)) return ['name', '请输入真实姓名']
    if (!form.company_name.trim()) return ['company_name', '请输入公司名称']
    return form.job.trim() ? undefined : ['job', '请输入职位']
  }

  return { form, isChanged, missing }
}

function knownOfMember() {
  const { profile, center, company } = store.state.user
  const own = company ?? profile?.company
  return {
    name: realNameOrEmpty(firstPresent(toText(profile?.name).trim(), center?.name)),
    company_name: firstPresent(own?.company_name, center?.company_name) ?? '',
    job: firstPresent(own?.job_name, center?.job_name) ?? '',
  }
}
