import { computed, ref, shallowRef } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import { failureText } from '@/services/feedback/feedback'
import { formOf } from './contactForm'
import { mark } from './mark'

/** The form: empty for a new contact, else there once the contact has been read. */
export function useContactForm(id: string | undefined) {
  const form = ref(formOf())
  const isReady = ref(!id)
  const failure = ref('')
  /** The contact as it was read; empty for a new one. */
  const begun = shallowRef(formOf())
  const isChanged = computed(() => JSON.stringify(form.value) !== JSON.stringify(begun.value))

  async function load(): Promise<void> {
    if (!id) return
    mark('-getDetail', '私有人脉-获取详情')
    failure.value = ''
    try {
      const { data } = await privateMapApi.detail(id)
      form.value = formOf(data)
      begun.value = formOf(data)
      isReady.value = true
    } catch (error) {
      failure.value = failureText(error, '人脉资料加载失败，请重试')
    }
  }

  return { form, begun, isReady, isChanged, failure, load }
}
