import type { CardPosterInput } from '@/services/card/poster'
import { addressLabel } from '@/services/location/address'
import { entriesOf, fieldsOf, toText, type Id } from '@/services/values/fields'
import type { PrivateContact } from './api'

/** Fields that the server takes as it sends them. */
export const contactTexts = [
  'name',
  'scope',
  'address_name',
  'province',
  'city',
  'area',
  'address',
  'address_code',
  'longitude',
  'latitude',
  'contact_number',
  'company_name',
  'job_name',
  'icon',
  'remark',
] as const

/** A contact as the server takes it: it sends tags as records, and takes their ids. */
export function toWrittenContact(contact: PrivateContact): PrivateContact {
  const { job_id, user_tags, tags, pu_tags, environment_imgs, product_imgs } = contact
  return {
    ...Object.fromEntries(contactTexts.map((name) => [name, contact[name] ?? ''])),
    job_id: Number(job_id) || 0,
    tags: Array.isArray(user_tags) ? user_tags.flatMap(tagIdOf) : entriesOf(tags),
    pu_tags: entriesOf(pu_tags).flatMap(tagIdOf),
    environment_imgs: environment_imgs ?? [],
    product_imgs: product_imgs ?? [],
  }
}

/** A tag's id stands in the tag itself, or in the row that gives it to the contact. */
function tagIdOf(entry: unknown): Id[] {
  if (typeof entry !== 'object') return [entry as Id]
  const { tag, tag_id } = fieldsOf(entry)
  return entriesOf([(fieldsOf(tag).id ?? tag_id) as Id | undefined])
}

/** What the picture of a contact shows. */
export function contactPoster(contact: PrivateContact): CardPosterInput {
  const { name, contact_number, icon, job_name, company_name } = contact
  return {
    name,
    mobile: toText(contact_number),
    icon,
    company: { job_name, company_name, full_address: addressLabel(contact) },
  }
}
