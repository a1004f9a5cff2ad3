import { htmlToPlainText } from '@/services/values/texts'
import type { PrivateContact } from './contact'
import type { Content } from './content'
import type { Member } from './member'
import type { Organization } from './organization'
import type { World } from './world'

/** What a search can find in a person, by the kind of the keyword. */
interface SearchTerm {
  type: string
  text: string
}

const groups = [
  { group: 'name', group_label: '姓名', types: /^name_user$/ },
  { group: 'company', group_label: '公司', types: /^(name_company|region_)/ },
  { group: 'hometown', group_label: '家乡', types: /^hometown_/ },
  { group: 'school', group_label: '教育', types: /^school_/ },
  { group: 'work', group_label: '工作', types: /^work_/ },
  { group: 'other', group_label: '其他', types: /^tag_/ },
]

const groupOf = (type: string) => groups.find(({ types }) => types.test(type))

export function memberTerms(world: World, member: Member): SearchTerm[] {
  const { company } = member
  return termsOf({
    name_user: member.name,
    name_company: company.company_name,
    region_city: company.city,
    region_area: company.area,
    region_address: company.address,
    hometown_province: member.province,
    hometown_city: member.city,
    hometown_area: member.area,
    work_industry: company.industry_name,
    work_job: company.job_name,
  }).concat(
    member.educations.map(({ type, school_name }) => ({ type: `school_${type}`, text: school_name })),
    member.tag_ids.map((id) => ({ type: 'tag_hobby', text: world.tags.get(id)?.tag_name ?? '' })),
    member.identifies.map(({ identity_name }) => ({ type: 'tag_identity', text: identity_name })),
  )
}

export function contactTerms(world: World, contact: PrivateContact): SearchTerm[] {
  return termsOf({
    name_user: contact.name,
    contact_number: contact.contact_number,
    name_company: contact.company_name,
    region_province: contact.province,
    region_city: contact.city,
    region_area: contact.area,
    region_address: contact.address,
    work_job: contact.job_name,
  }).concat(
    contact.industry_ids.map((id) => ({
      type: 'work_industry',
      text: world.tags.get(id)?.tag_name ?? '',
    })),
    contact.tag_ids.map((id) => ({
      type: 'tag_identity',
      text: world.contactTags.get(id)?.tag_name ?? '',
    })),
  )
}

const termsOf = (texts: Record<string, string>): SearchTerm[] =>
  Object.entries(texts).map(([type, text]) => ({ type, text }))

/** The terms that hold the keyword; a kind is a group ("company") or one type ("name_company"). */
function matchingTerms(terms: SearchTerm[], keyword: string, kind = ''): SearchTerm[] {
  const isWanted = (type: string) => !kind || type === kind || groupOf(type)?.group === kind
  const number = digitsOf(keyword)
  const isFound = ({ type, text }: SearchTerm) =>
    text.toLowerCase().includes(keyword.toLowerCase()) ||
    (type === 'contact_number' && number !== '' && digitsOf(text).includes(number))
  return terms.filter((term) => isWanted(term.type) && isFound(term))
}

/** Whether the terms hold the keyword, or each of its words: "汕头 玩具". */
export function isFoundBy(terms: SearchTerm[], keyword: string, kind?: string): boolean {
  const isHeld = (text: string) => matchingTerms(terms, text, kind).length > 0
  return isHeld(keyword) || keyword.trim().split(/\s+/).every(isHeld)
}

/** The digits of a phone number, however it is parted; nothing of other texts. */
const digitsOf = (text: string) =>
  /^[\d\s()+-]+$/.test(text) ? text.replace(/\D/g, '').replace(/^86(?=1\d{10}$)/, '') : ''

/** Keywords to complete what has been typed, each once. */
export function suggestionsFor(termLists: SearchTerm[][], keyword: string, kind?: string) {
  const found = termLists.flatMap((terms) => matchingTerms(terms, keyword, kind))
  const byText = new Map(found.map((term) => [term.text, term]))
  return [...byText.values()].slice(0, 20).map(({ type, text }) => {
    const { group = '', group_label = '' } = groupOf(type) ?? {}
    return { keyword: text, type, group, group_label }
  })
}

/** Whether the words of something hold every part of what was typed, which blanks part. */
export function holds(words: readonly string[], typed: string): boolean {
  const text = words.join('\n').toLowerCase()
  return typed.toLowerCase().split(/\s+/).every((part) => text.includes(part))
}

/** What a post is found by: its own words, its topics and trade, and who wrote it. */
export function contentWords(world: World, content: Content): string[] {
  const { title, desc = '', topics, tag_ids, businesses, organization_ids } = content
  return [
    title,
    htmlToPlainText(content.content),
    desc,
    ...topics,
    ...tag_ids.map((id) => world.tags.get(id)?.tag_name ?? ''),
    businesses?.industry ?? '',
    world.goods.get(content.goods_id)?.title ?? '',
    ...organization_ids.map((id) => world.organizations.get(id)?.title ?? ''),
    world.accounts.get(content.operation_user_id)?.name ?? '',
    ...memberWords(world.members.get(content.user_id)),
  ]
}

function memberWords(member: Member | undefined): string[] {
  if (!member) return []
  const { company_name, industry_name, job_name } = member.company
  return [member.name, company_name, industry_name, job_name]
}

export function organizationWords(world: World, organization: Organization): string[] {
  const { title, show_desc, city, area, user_name, company_name, president_id } = organization
  return [title, show_desc, city, area, user_name, company_name, ...memberWords(world.members.get(president_id))]
}
