import { computed, reactive, ref, shallowRef } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { useFieldFault, type FieldFault } from '@/composables/useFieldFault'
import { reportApi, type ComplaintForm, type ComplaintType } from '@/services/complaints/api'
import { feedback } from '@/services/feedback/feedback'
import { memberServices } from '@/services/memberServices'
import { currentMemberId } from '@/services/profile/memberId'
import { appMonitor } from '@/services/tracking/appMonitor'
import { uploadComplaintImage } from '@/services/upload/storageUpload'
import { entriesOf } from '@/services/values/fields'
import type { PageQuery } from '@/shell/pages/types'

/** How many of the newest messages go with a complaint about a chat. */
const messageCount = 20

/** A complaint about what the page's address names. */
export function useComplaint({ id = '0', type = '' }: PageQuery) {
  const form = reactive<Omit<ComplaintForm, 'content'>>({
    data_type: type,
    data_id: id,
    reason: '',
    reason_imgs: [],
  })
  const { faults, tellFault } = useFieldFault(form)
  const types = shallowRef<ComplaintType[]>([])
  const isLoading = ref(true)
  const { isBusy: isSubmitting, run } = useBusy()
  const typeLabel = computed(
    () => types.value.find(({ value }) => value === form.data_type)?.label ?? '',
  )
  let messages: Promise<object[]> | undefined

  /** As they were when the member began to complain, or as soon as they could be read. */
  function readMessages(): Promise<object[]> {
    messages ??= memberServices.imService.newestMessages({ userId: id }, messageCount).catch((error) => {
      messages = undefined
      throw error
    })
    return messages
  }

  const isAboutChat = type === 'talk_record'
  if (isAboutChat) readMessages().catch(() => {})

  async function loadTypes(): Promise<void> {
    try {
      types.value = entriesOf((await reportApi.types()).data)
    } catch (error) {
      feedback.failure(error, '投诉类型加载失败')
    }
    isLoading.value = false
  }

  async function send(): Promise<void> {
    const content = isAboutChat ? JSON.stringify(await readMessages()) : ''
    const reason_imgs: string[] = []
    for (const image of form.reason_imgs) {
      reason_imgs.push(await uploadComplaintImage(image, currentMemberId()))
    }
    void appMonitor.markAction('complaint', 'complaint.add', '投诉-新增')
    await reportApi.create({ ...form, content, reason_imgs })
  }

  function missing(): FieldFault<typeof form> | undefined {
    if (!form.data_type) return ['data_type', '请选择投诉类型']
    return form.reason.trim() ? undefined : ['reason', '请输入投诉原因']
  }

  /** True once the server has the complaint. */
  async function submit(): Promise<boolean> {
    if (tellFault(missing())) return false
    return run(() => feedback.withLoading('提交中', send), '投诉提交失败')
  }

  return { form, faults, types, typeLabel, isLoading, isSubmitting, loadTypes, submit }
}
