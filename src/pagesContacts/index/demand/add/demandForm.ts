import type { FieldFault } from '@/composables/useFieldFault'
import { isMobile } from '@/services/auth/smsCode'
import { toArray, type DemandForm, type DemandRecord } from '@/services/demands/records'
import { mediaUrlOf } from '@/services/media/records'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'

const facts = ['contacts', 'contact_number', 'industry', 'industry_id'] as const
const region = ['province', 'province_id', 'city', 'city_id', 'area', 'area_id'] as const

/** Each field as a text, from the first record that has it. */
function textsOf<Name extends string>(names: readonly Name[], ...records: unknown[]) {
  const texts = names.map((name) => [
    name,
    toText(firstPresent(...records.map((record) => fieldsOf(record)[name]))),
  ])
  return Object.fromEntries(texts) as Record<Name, string>
}

export const regionOf = (record: object) => textsOf(region, record)

/** A demand to be edited; without one the form is empty. */
export function demandFormOf(record: DemandRecord = {}): DemandForm {
  return {
    tag_ids: toArray(record.tags).map(tagNamed).filter(Boolean),
    ...textsOf(facts, record.businesses, record),
    ...textsOf(region, record.locations, record),
    ...textsOf(['title', 'content'], record),
    imgs: toArray(record.imgs).map(mediaUrlOf).filter(Boolean),
  }
}

/** The tag's id, or its name where the server sends only that. */
function tagNamed(entry: unknown): string {
  if (typeof entry === 'string') return entry
  const { tag_id, id, tag } = fieldsOf(entry)
  return toText(firstPresent(tag_id, id, fieldsOf(tag).id))
}

/** What members are asked for, in this order. */
const questions: readonly [field: keyof DemandForm, missing: string, isGiven: (form: DemandForm) => unknown][] = [
  ['industry_id', '请选择需求行业', ({ industry_id }) => industry_id],
  ['area_id', '请选择所在区域', ({ area_id }) => area_id],
  ['contacts', '请填写联系人', ({ contacts }) => contacts.trim()],
  ['contact_number', '请输入正确的手机号码', ({ contact_number }) => isMobile(contact_number.trim())],
  ['title', '请填写标题', ({ title }) => title.trim()],
  ['content', '请填写简介', ({ content }) => content.trim()],
  ['tag_ids', '请选择商机标签', ({ tag_ids }) => tag_ids.length],
]

/** What keeps the form from being sent. */
export const missingIn = (form: DemandForm): FieldFault<DemandForm> | undefined =>
  questions.find(([, , isGiven]) => !isGiven(form))
