import { computed, reactive, ref, shallowRef } from 'vue'
import { useFieldFault } from '@/composables/useFieldFault'
import { usePublishDraft } from '@/composables/usePublishDraft'
import type { Tag } from '@/services/catalog/api'
import { demandApi } from '@/services/demands/api'
import type { DemandForm } from '@/services/demands/records'
import { failureText, feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { toPage } from '@/services/request/pages'
import { changedFields } from '@/services/request/saveChanges'
import { uploadDemandImage } from '@/services/upload/storageUpload'
import { deepCopy } from '@/services/values/deepCopy'
import { toText } from '@/services/values/fields'
import { store } from '@/store'
import { demandFormOf, missingIn, regionOf } from './demandForm'

interface DemandDraft {
  id: string
  form: DemandForm
  /** An edited demand as it was. */
  begun?: DemandForm
}

/** A demand while it is written, and its way to the server. `id` names the one that is edited; a new one has none. */
export function useDemandForm(id: string) {
  const author = currentMemberId()
  const form = reactive(demandFormOf())
  const { faults, tellFault } = useFieldFault(form)
  const tags = shallowRef<Tag[]>([])
  const isLoading = ref(true)
  const failure = ref('')
  const isSubmitting = ref(false)
  const isCertified = computed(() => store.getters['certification/approved'])
  let begun: DemandForm | undefined
  const region = computed({
    get: () => regionOf(form),
    set: (chosen) => void Object.assign(form, chosen),
  })

  const draft = usePublishDraft<DemandDraft>({
    type: 'demand',
    snapshot: () => deepCopy({ id, form, begun }),
    restore: (stored) => fill(begun ? onNewest(begun, stored) : stored.form),
    reset: () => fill(demandFormOf()),
    busy: () => isSubmitting.value,
  })

  const fill = (demand: DemandForm) => void Object.assign(form, withOfferedTags(demand))

  /**
   * Takes ids, and names where the server sends only these. They stand in the order in which they are shown, without
   * those that are not offered any more.
   */
  function withOfferedTags(demand: DemandForm): DemandForm {
    const names = new Set(demand.tag_ids.map(String))
    const chosen = tags.value.filter((tag) => names.has(String(tag.id)) || names.has(tag.tag_name))
    return { ...demand, tag_ids: chosen.map((tag) => tag.id) }
  }

  function toggleTag({ id: tagId }: Tag): void {
    const others = form.tag_ids.filter((chosen) => chosen !== tagId)
    fill({ ...form, tag_ids: others.length < form.tag_ids.length ? others : [...others, tagId] })
  }

  /** What can't be read stays as it was. */
  const readCertification = () => store.dispatch('certification/load').catch(() => {})

  async function load(): Promise<void> {
    isLoading.value = true
    failure.value = ''
    try {
      const [answer, demand] = await Promise.all([
        demandApi.tags(),
        id ? readDemand(id) : newDemand(),
        readCertification(),
      ])
      tags.value = toPage<Tag>(answer.data).items
      // Nothing can be published without one.
      if (!tags.value.length) throw new Error('no tags')
      fill(demand)
      if (id) begun = deepCopy(form)
      await draft.initialize()
    } catch (error) {
      failure.value = failureText(error, '发布商机所需资料加载失败')
    } finally {
      isLoading.value = false
    }
  }

  /** Tells what keeps the demand from being sent. Another member can have signed in above the form. */
  function isHindered(): boolean {
    const isSomebodyElse = ![author, ''].includes(currentMemberId())
    if (!isSomebodyElse && isCertified.value) return tellFault(missingIn(form))
    feedback.toast(isSomebodyElse ? '登录账号已变更，请重新进入发布页' : '请先完成身份认证')
    return true
  }

  /** True once the server has the demand. */
  async function submit(): Promise<boolean> {
    if (isHindered() || isSubmitting.value) return false
    isSubmitting.value = true
    try {
      await feedback.withLoading(id ? '保存中' : '发布中', send)
      await draft.complete()
      return true
    } catch (error) {
      feedback.failure(error, id ? '保存失败' : '发布失败')
      return false
    } finally {
      isSubmitting.value = false
    }
  }

  /** Pictures that have arrived are not sent again when the rest fails. */
  async function send(): Promise<void> {
    // The app can end while they are uploaded. Without room for it, the demand is sent all the same.
    await draft.keep().catch(() => {})
    for (const image of [...form.imgs]) {
      const url = await uploadDemandImage(image, currentMemberId())
      form.imgs = form.imgs.map((other) => (other === image ? url : other))
    }
    const demand = deepCopy(form)
    if (!id) return void (await draft.send(demand, demandApi.create))
    const newest = withOfferedTags(await readDemand(id))
    await demandApi.update(id, onNewest(newest, { form: demand, begun }))
  }

  return {
    form,
    faults,
    region,
    tags,
    isLoading,
    failure,
    isSubmitting,
    isCertified,
    draft,
    toggleTag,
    readCertification,
    load,
    submit,
  }
}

/** The server takes a demand only whole. What another phone has changed of it since stays. */
function onNewest(newest: DemandForm, { form, begun = newest }: Omit<DemandDraft, 'id'>): DemandForm {
  return { ...newest, ...changedFields(begun, form, together) }
}

/** An industry and a region each say one thing in several fields. */
const together: (keyof DemandForm)[][] = [
  ['industry', 'industry_id'],
  ['province', 'province_id', 'city', 'city_id', 'area', 'area_id'],
]

async function readDemand(id: string): Promise<DemandForm> {
  return demandFormOf((await demandApi.detail(id)).data)
}

/** Others are to call the member, as a rule. */
async function newDemand(): Promise<DemandForm> {
  const known = store.state.user.profile
  const isComplete = known?.name && known.mobile
  const read = isComplete ? known : await store.dispatch('user/loadProfile').catch(() => null)
  const { name, mobile } = read ?? known ?? {}
  return { ...demandFormOf(), contacts: toText(name).trim(), contact_number: toText(mobile).trim() }
}
