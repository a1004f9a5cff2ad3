import { computed, ref, shallowRef } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { activityApi } from '@/services/activities/api'
import { toActivityDetail, type ActivityRecord } from '@/services/activities/records'
import { activityActionMessage } from '@/services/activities/status'
import { realNameOrEmpty } from '@/services/card/texts'
import { isLost } from '@/services/request/lostAnswer'
import { failureText, feedback } from '@/services/feedback/feedback'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { useFee } from './useFee'
import { usePublisherName } from './usePublisherName'
import { useSignUpForm } from './useSignUpForm'

/** An activity, and the member's application for it. */
export function useSignUp(id: string) {
  const record = shallowRef<ActivityRecord>({})
  const activity = computed(() => toActivityDetail(record.value))
  const isLoading = ref(true)
  /** Why the member can't sign up. */
  const failure = ref('')
  const busy = useBusy()
  const fee = useFee(id, busy)
  const { publisher, loadPublisher } = usePublisherName(id)
  const { form, missing } = useSignUpForm()
  /** Missing until the member has signed up. */
  const applicationId = ref<Id>()

  async function load(): Promise<void> {
    isLoading.value = true
    failure.value = ''
    try {
      if (!id) throw new Error('缺少活动参数')
      record.value = (await activityApi.detail(id)).data ?? {}
      if (activity.value.status !== 'wait') throw new Error(activityActionMessage(activity.value))
      void loadPublisher(record.value)
      form.group = activity.value.activity.groups[0] ?? ''
      await fee.load(record.value.activity ?? {})
    } catch (error) {
      failure.value = failureText(error, '活动报名信息加载失败')
    } finally {
      isLoading.value = false
    }
  }

  /** Signs up, once, and goes on from there. */
  async function submit(goOn: () => Promise<void>): Promise<void> {
    const text = missing()
    if (text) return feedback.toast(text)
    const isDone = applicationId.value !== undefined || (await busy.run(apply, '报名失败'))
    if (isDone) await busy.run(goOn, '页面打开失败，请重试')
  }

  async function apply(): Promise<void> {
    const answer = activityApi.apply({
      content_id: id,
      name: realNameOrEmpty(form.name),
      company_name: form.company_name.trim(),
      job: form.job.trim(),
      group: form.group,
      tavlo_val: String(fee.pointsGiven.value || ''),
    })
    applicationId.value = await answer.then(({ data }) => data?.id ?? '', unlessApplied)
    emit('content.updated', { id })
  }

  /** Sent again after an answer that was lost, the application would be refused as a second one. */
  async function unlessApplied(error: unknown): Promise<Id> {
    const answer = isLost(error) ? await activityApi.detail(id).catch(() => undefined) : undefined
    const applied = answer?.data?.currentApply?.id
    if (!applied) throw error
    return applied
  }

  return {
    record,
    activity,
    isLoading,
    failure,
    isBusy: busy.isBusy,
    fee,
    publisher,
    loadPublisher,
    form,
    applicationId,
    load,
    submit,
  }
}
