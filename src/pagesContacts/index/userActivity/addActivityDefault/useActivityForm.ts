import { reactive, ref } from 'vue'
import { useFieldFault } from '@/composables/useFieldFault'
import { usePublishDraft } from '@/composables/usePublishDraft'
import { activityApi } from '@/services/activities/api'
import { failureText, feedback } from '@/services/feedback/feedback'
import { pathOf } from '@/services/navigation'
import { currentMemberId } from '@/services/profile/memberId'
import { draftScopeId } from '@/services/publish/drafts'
import { waitingForm } from '@/services/publish/formDraft'
import { openFeed } from '@/services/publish/openFeed'
import { isLost } from '@/services/request/lostAnswer'
import { deepCopy } from '@/services/values/deepCopy'
import { toNumber, toText } from '@/services/values/fields'
import { usePage } from '@/shell/pages/page'
import { renamePage } from '@/shell/pages/stack'
import { store } from '@/store'
import {
  activityOf,
  emptied,
  missingIn,
  newActivity,
  publicationOf,
  withDraft,
  type Activity,
  type ActivityDraft,
} from './activityForm'
import { useActivityMedia } from './useActivityMedia'

/**
 * An activity while it is written, and its way to the publisher. The page's address names one that is edited.
 * `stopVideo` is called before something is laid over the form.
 */
export function useActivityForm(stopVideo: () => unknown) {
  const page = usePage()
  const { query } = page
  const author = currentMemberId()
  const isRetry = query.retry === '1'
  const id = isRetry ? draftScopeId('activity', waitingForm('activity')?.draft) : toText(query.id)
  const isEdited = id !== ''

  const activity = reactive(newActivity())
  /** The edited activity as it was. */
  let begun: Activity | undefined
  activity.form.tribe_id = toNumber(query.tribe_id)
  const { faults, tellFault } = useFieldFault(() => ({ ...activity.form, coverPreview: activity.coverPreview }))
  const media = useActivityMedia(activity)
  const isLoading = ref(false)
  const isSubmitting = ref(false)
  /** Why there is no form. */
  const loadFailure = ref('')
  /** Why the activity was not published. */
  const failure = ref('')

  const draft = usePublishDraft<ActivityDraft>({
    type: 'activity',
    snapshot,
    restore(stored, reason = failure.value) {
      Object.assign(activity, withDraft(activity, stored, begun && stored.begun))
      begun ??= stored.begun
      failure.value = reason
    },
    reset() {
      media.clearVideo()
      Object.assign(activity, emptied(activity, isEdited))
      failure.value = ''
    },
    busy: () => isSubmitting.value || isLoading.value || media.isReading.value,
    beforePrompt: stopVideo,
  })

  function snapshot(): ActivityDraft {
    return deepCopy({ id, ...activity, begun })
  }

  async function load(): Promise<void> {
    if (id && !(await readActivity())) return
    void draft.initialize()
    // When the app is loaded anew, only its stored draft is left, which is found by the id.
    if (isRetry) void renamePage(page, pathOf(page, { id }))
  }

  async function readNewest(): Promise<Activity> {
    const { data } = await activityApi.userDetail(id)
    if (!data) throw new Error('活动加载失败')
    return activityOf(data)
  }

  async function readActivity(): Promise<boolean> {
    isLoading.value = true
    loadFailure.value = ''
    try {
      Object.assign(activity, await readNewest())
      begun = deepCopy(activity)
      return true
    } catch (error) {
      // The activity may be gone. A failed edit of it opens all the same: else nobody could throw it away.
      if (!isLost(error) && waitingForm('activity', id)) return true
      loadFailure.value = failureText(error, '活动加载失败')
      return false
    } finally {
      isLoading.value = false
    }
  }

  /** What keeps the activity from being sent, whatever stands in the form: another member can have signed in above it. */
  function hindrance(): string | undefined {
    if (currentMemberId() !== author) return '登录账号已变更，请重新进入发布页'
    if (store.state.publish.isUploading) return '已有内容正在发布，请等待发布完成'
    if (media.isReading.value) return '视频正在准备，请稍候'
    return undefined
  }

  /** The member goes on with other things, and hears of the outcome wherever they are. */
  async function submit(): Promise<void> {
    if (isSubmitting.value) return
    const hindered = hindrance()
    if (hindered) return feedback.toast(hindered)
    if (tellFault(missingIn(activity, isEdited))) return
    isSubmitting.value = true
    failure.value = ''
    send()
    draft.handoff()
    feedback.toast('正在发布中,请稍后留意发布结果')
    try {
      await openFeed()
    } catch {
      draft.resume()
      feedback.toast('任务已开始，请前往首页查看发布进度')
    } finally {
      isSubmitting.value = false
    }
  }

  function send(): void {
    const whole = snapshot()
    const onNewest = async () => publicationOf(withDraft(await readNewest(), whole, begun))
    store
      .dispatch('publish/publishActivity', {
        ...publicationOf(whole),
        activityId: id,
        onNewest: isEdited ? onNewest : undefined,
        draft: whole,
        place: draft.setApart(),
        background: true,
      })
      .catch(() => {})
  }

  return {
    isEdited,
    activity,
    faults,
    media,
    draft,
    isLoading,
    isSubmitting,
    loadFailure,
    failure,
    load,
    submit,
  }
}
