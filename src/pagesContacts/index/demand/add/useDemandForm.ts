import { computed, reactive, ref, shallowRef } from 'vue'
import { useFieldFault } from '@/composables/useFieldFault'
import { usePublishDraft } from '@/composables/usePublishDraft'
import type { Tag } from '@/services/catalog/api'
import { demandApi } from '@/services/demands/api'
import type { DemandForm } from '@/services/demands/records'
import { failureText, feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { toPage } from '@/services/request/pages'
import { uploadDemandImage } from '@/services/upload/storageUpload'
import { deepCopy } from '@/services/values/deepCopy'
import { toText, type Id } from '@/services/values/fields'
import { store } from '@/store'
import { demandFormOf, missingIn, regionOf } from './demandForm'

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
  const region = computed({
    get: () => regionOf(form),
    set: (chosen) => void Object.assign(form, chosen),
  })

  const draft = usePublishDraft<{ id: string; form: DemandForm }>({
    type: 'demand',
    snapshot: () => ({ id, form: deepCopy(form) }),
    restore: (stored) => fill(stored.form),
    reset: () => fill(demandFormOf()),
    busy: () => isSubmitting.value,
  })

  function fill(demand: DemandForm): void {
    Object.assign(form, demand)
    chooseTags(demand.tag_ids)
  }

  /**
   * Takes ids, and names where the server sends only these. They stand in the order in which they are shown, without
   * those that are not offered any more.
   */
  function chooseTags(wanted: readonly Id[]): void {
    const names = new Set(wanted.map(String))
    const chosen = tags.value.filter((tag) => names.has(String(tag.id)) || names.has(tag.tag_name))
    form.tag_ids = chosen.map((tag) => tag.id)
  }

  function toggleTag({ id: tagId }: Tag): void {
    const others = form.tag_ids.filter((chosen) => chosen !== tagId)
    chooseTags(others.length < form.tag_ids.length ? others : [...others, tagId])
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
    for (const image of [...form.imgs]) {
      const url = await uploadDemandImage(image, currentMemberId())
      form.imgs = form.imgs.map((other) => (other === image ? url : other))
    }
    const demand = deepCopy(form)
    await (id ? demandApi.update(id, demand) : draft.send(demand, demandApi.create))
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
