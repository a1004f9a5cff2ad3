import { computed, ref, shallowRef } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { useFieldFault } from '@/composables/useFieldFault'
import { activityApi } from '@/services/activities/api'
import { toActivityDetail, type ActivityRecord } from '@/services/activities/records'
import { activityActionMessage } from '@/services/activities/status'
import { realNameOrEmpty } from '@/services/card/texts'
import { unlessDone } from '@/services/request/lostAnswer'
import { failureText, feedback } from '@/services/feedback/feedback'
import { buildUrl, navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { useFee } from './useFee'
import { usePublisherName } from './usePublisherName'
import { useSignUpForm } from './useSignUpForm'

/** An activity, and the member's application for it. */
export function useSignUp(id: string) {
  const page = usePage()
  const record = shallowRef<ActivityRecord>({})
  const activity = computed(() => toActivityDetail(record.value))
  const isLoading = ref(true)
  /** Why there is no form. */
  const failure = ref('')
  const busy = useBusy()
  const fee = useFee(id, busy)
  const { publisher, loadPublisher } = usePublisherName(id)
  const { form, isChanged, missing } = useSignUpForm()
  const { faults, tellFault } = useFieldFault(form)
  /** Missing until the member has signed up. */
  const applicationId = ref<Id>()

  async function load(): Promise<void> {
    isLoading.value = true
    failure.value = ''
    try {
      if (!id) throw new Error('缺少活动参数')
      record.value = (await activityApi.detail(id)).data ?? {}
      if (activity.value.status !== 'wait') return await giveWay()
      void loadPublisher(record.value)
      form.group = activity.value.activity.groups[0] ?? ''
      await fee.load(record.value.activity ?? {})
    } catch (error) {
      failure.value = failureText(error, '活动报名信息加载失败')
    }
    isLoading.value = false
  }

  /**
   * The member may have signed up meanwhile, on another phone or before a reload: then there is only the fee left to
   * pay. The activity's own page tells everybody else how things stand.
   */
  async function giveWay(): Promise<void> {
    const { status, currentApplyId } = activity.value
    const message = activityActionMessage(activity.value)
    if (topPage() !== page) throw new Error(message)
    emit('updateActivity')
    if (status === 'wait_pay' && currentApplyId) {
      return navigation.replace('/pagesContacts/index/activity/pay', { id: currentApplyId, type: 'activity' })
    }
    feedback.toast(message)
    await navigation.returnTo(buildUrl('/pagesContacts/index/activity/activityDetail', { id }))
  }

  /** Signs up, once, and goes on from there. */
  async function submit(goOn: () => Promise<void>): Promise<void> {
    if (tellFault(missing())) return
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
    await answer.then(
      ({ data }) => (applicationId.value = data?.id ?? ''),
      (error) => unlessDone(error, findApplication),
    )
    emit('content.updated', { id })
  }

  /**
   * Whether the member has signed up after all, perhaps with an earlier try or another phone. Where one still can, or no
   * longer can, the application is an old one.
   */
  async function findApplication(): Promise<boolean> {
    const { data } = await activityApi.detail(id)
    if (!['wait', 'end'].includes(data?.status ?? '')) applicationId.value = data?.currentApply?.id ?? undefined
    return applicationId.value !== undefined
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
    faults,
    isChanged,
    applicationId,
    load,
    submit,
  }
}
