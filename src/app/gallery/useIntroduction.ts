import { computed, reactive, ref } from 'vue'
import type { IndustrySelection } from '@/components/form/AppIndustryPopup.vue'
import type { RegionSelection } from '@/components/form/AppRegionSelector.vue'
import { usePublishDraft } from '@/composables/usePublishDraft'
import { feedback } from '@/services/feedback/feedback'
import type { PickedVideo } from '@/services/mediaPicker'
import { leavePage } from '@/services/navigation'
import type { JobSelection } from '@/services/profile/jobs'
import { deepCopy } from '@/services/values/deepCopy'
import { noRegion } from '@/services/values/regions'
import { store } from '@/store'

const emptyForm = () => ({
  content: '',
  company: '',
  job: { job_id: '', job_name: '' } as JobSelection,
  industries: { all_arr: [], id_arr: [], name_arr: [] } as IndustrySelection,
  region: { ...noRegion } as RegionSelection,
  images: [] as string[],
  videoUrl: null as PickedVideo | null,
  gallery: [] as string[],
})
type Introduction = ReturnType<typeof emptyForm>

/** A post in which a member introduces a company. */
export function useIntroduction() {
  const form = reactive(emptyForm())
  const isSubmitting = ref(false)
  const failure = ref('')
  const regionName = computed(() => {
    const { province, city, area } = form.region
    return [province, city, area].filter(Boolean).join(' ')
  })
  const content = computed(() => {
    const { company, job, industries } = form
    const lines = [
      form.content,
      [company, job.job_name].filter(Boolean).join(' · '),
      industries.name_arr.join('、'),
      regionName.value,
    ]
    return lines.filter(Boolean).join('\n')
  })

  const draft = usePublishDraft<Introduction>({
    type: 'dynamic',
    snapshot: () => deepCopy(form),
    restore(stored, reason = failure.value) {
      Object.assign(form, stored)
      failure.value = reason
    },
    reset() {
      Object.assign(form, emptyForm())
      failure.value = ''
    },
    busy: () => isSubmitting.value,
  })

  /** The member goes on with other things while the app publishes. */
  async function publish(): Promise<void> {
    const images = [...form.images, ...form.gallery]
    if (!content.value && !images.length && !form.videoUrl) return feedback.toast('请输入动态内容')
    if (store.state.publish.isUploading) return feedback.toast('已有内容正在发布，请等待发布完成')
    const post = { content: content.value, tag_ids: [] }
    store
      .dispatch('publish/publishDynamic', {
        form: post,
        images,
        videoInfo: form.videoUrl ?? undefined,
        draft: deepCopy(form),
        place: draft.setApart(),
      })
      .catch(() => {})
    draft.handoff()
    await leavePage().catch(draft.resume)
  }

  return { form, regionName, draft, isSubmitting, failure, publish }
}
