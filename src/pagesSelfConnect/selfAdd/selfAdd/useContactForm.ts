import { computed, ref } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import { failureText } from '@/services/feedback/feedback'
import { formOf } from './contactForm'
import { mark } from './mark'

/** The form: empty for a new contact, else there once the contact has been read. */
export function useContactForm(id: string | undefined) {
  const form = ref(formOf())
  const isReady = ref(!id)
  const failure = ref('')
  const textOf = () => JSON.stringify(form.value)
  const begun = ref(textOf())
  const isChanged = computed(() => textOf() !== begun.value)

  async function load(): Promise<void> {
    if (!id) return
    mark('-getDetail', '私有人脉-获取详情')
    failure.value = ''
    try {
      const { data } = await privateMapApi.detail(id)
      form.value = formOf(data)
      begun.value = textOf()
      isReady.value = true
    } catch (error) {
      failure.value = failureText(error, '人脉资料加载失败，请重试')
    }
  }

  return { form, isReady, isChanged, failure, load }
}
