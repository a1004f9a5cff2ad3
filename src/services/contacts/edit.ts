import { changedFields, saveChanges } from '@/services/request/saveChanges'
import { toText, type Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { privateMapApi, type PrivateContact } from './api'
import { toWrittenContact } from './written'

/** A place, a job and a cover each say one thing in several fields. */
const together: (keyof PrivateContact)[][] = [
  ['address_name', 'province', 'city', 'area', 'address', 'longitude', 'latitude'],
  ['job_id', 'job_name'],
  ['share_cover', 'share_cover_version'],
]

/** What a form has changed of a contact, both as the server takes them. */
export const contactChanges = (begun: PrivateContact, form: PrivateContact) => changedFields(begun, form, together)

interface ContactEdit {
  id: Id
  /** Gets the newest record; nothing is saved when there is nothing to change. */
  changesTo: (newest: PrivateContact) => PrivateContact | undefined
  incompleteText?: string
}

/** Changes a contact of the book and nothing else of it, and tells all lists. Answers what the server says to it. */
export async function editContact({
  id,
  changesTo,
  incompleteText = '联系人详情不完整，请稍后重试',
}: ContactEdit): Promise<string> {
  async function read(): Promise<PrivateContact> {
    const { data } = await privateMapApi.detail(id)
    // Half of a contact would wipe the rest.
    if (!toText(data?.name).trim()) throw new Error(incompleteText)
    return { ...toWrittenContact(data), share_cover: data.share_cover ?? '', share_cover_version: data.share_cover_version ?? '' }
  }
  let message = ''
  async function send(contact: PrivateContact): Promise<void> {
    ;({ message } = await privateMapApi.edit({ ...contact, id }))
  }
  const edited = await saveChanges({ key: `contact ${id}`, read, send }, changesTo)
  if (edited) emit('connectMy:updateItem', { ...edited, id })
  return message
}
