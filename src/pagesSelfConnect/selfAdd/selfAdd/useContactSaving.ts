import { ref, shallowRef } from 'vue'
import { useFieldFault } from '@/composables/useFieldFault'
import { useOwnExit } from '@/composables/useOwnExit'
import { privateMapApi, type PrivateContact } from '@/services/contacts/api'
import { shareCoverFields } from '@/services/contacts/cover'
import { contactChanges, editContact } from '@/services/contacts/edit'
import { contactPoster } from '@/services/contacts/written'
import { failureText, feedback } from '@/services/feedback/feedback'
import { navigation, type PageParams } from '@/services/navigation'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { contactOf, faultsOf, neededOf } from './contactForm'
import { mark } from './mark'
import { storedContact } from './storedContact'
import type { useContactForm } from './useContactForm'

const readingTime = 2000

/** Adds the contact, or saves the one with the given id, and leads on from there. */
export function useContactSaving(
  { form, begun }: Pick<ReturnType<typeof useContactForm>, 'form' | 'begun'>,
  id: string | undefined,
) {
  const isSaving = ref(false)
  /** Shown for a moment before the page closes by itself. */
  const savedText = ref('')
  /** Where a contact that was added can be seen. */
  const search = shallowRef<PageParams>()
  const { faults, tellFault } = useFieldFault(() => neededOf(form.value))
  const uploaded = new Map<string, string>()
  const page = usePage()
  const leave = useOwnExit()

  async function save(): Promise<void> {
    if (isSaving.value || savedText.value) return
    isSaving.value = true
    await (search.value ? openSearch() : send())
    isSaving.value = false
  }

  async function send(): Promise<void> {
    if (tellFault(...faultsOf(form.value))) return
    try {
      const message = await feedback.withLoading('正在保存', async () => {
        const contact = await storedContact(form.value, uploaded)
        return id ? edit(id, contact) : add(contact)
      })
      if (id) void leaveWith(message)
      else await openSearch(message)
    } catch (error) {
      feedback.failure(error, '提交失败，请重试')
    }
  }

  async function edit(id: string, contact: PrivateContact): Promise<string> {
    const changes = contactChanges(contactOf(begun.value), contact)
    const shown = (record: PrivateContact) => JSON.stringify(contactPoster(record))
    // A cover without what another phone has changed since is worse than none.
    const changesTo = (newest: PrivateContact) =>
      shown({ ...newest, ...changes }) === shown(contact) ? changes : { ...changes, ...shareCoverFields('') }
    const message = await editContact({ id, changesTo }).catch(named('编辑失败'))
    mark('.handleEdit', '添加私有人脉-编辑成功')
    return message || '保存成功'
  }

  async function add(contact: PrivateContact): Promise<string> {
    const { message } = await privateMapApi.add(contact).catch(named('添加失败'))
    mark('.handleAdd', '添加私有人脉-确认添加')
    const { name, latitude: lat, longitude: lng } = contact
    search.value = { contactName: JSON.stringify(name), lat, lng }
    emit('connectMy:refresh')
    return message || '添加成功'
  }

  /** The member may have gone on by themselves, and finds the way there when they come back. */
  async function openSearch(message = ''): Promise<void> {
    try {
      if (topPage() === page) await navigation.replace('/pagesSelfConnect/selfSearch/selfSearch', search.value)
      if (message) feedback.toast(message)
    } catch {
      feedback.toast('已添加，点击「查看搜索结果」重试')
    }
  }

  async function leaveWith(message: string): Promise<void> {
    savedText.value = message
    await leave(readingTime)
    savedText.value = ''
  }

  return { isSaving, savedText, search, faults, save }
}

/** For a failure that may have no words of its own. */
const named = (text: string) => (cause: unknown) => {
  throw new Error(failureText(cause, text), { cause })
}
