import { randomInt } from 'node:crypto'
import { visibleMobile, type Member } from './member'
import { timeText } from './time'
import type { World } from './world'

/** A person in a member's private book; only the owner sees it. */
export interface PrivateContact {
  id: number
  owner_id: number
  /** The member that this contact was copied from. */
  source_id?: number
  name: string
  contact_number: string
  company_name: string
  job_id: number
  job_name: string
  address_name: string
  province: string
  city: string
  area: string
  address: string
  address_code: string
  longitude: string
  latitude: string
  scope: string
  remark: string
  icon: string
  industry_ids: number[]
  tag_ids: number[]
  environment_imgs: string[]
  product_imgs: string[]
  share_cover: string
  share_cover_version: string
  created_at: string
}

/** Whoever knows the id of a contact can open it by a share link, so nobody may come upon one by counting. */
export const newContactId = () => randomInt(1, 2 ** 48)

export interface PrivateContactTag {
  id: number
  owner_id: number
  tag_name: string
}

export function savedContactOf(world: World, owner: Member | undefined, member: Member) {
  return world.contacts.find(
    (contact) => contact.owner_id === owner?.id && contact.source_id === member.id,
  )
}

/** Copies a member into another member's book, with the number only where it may be seen. */
export function saveMemberAsContact(world: World, owner: Member, member: Member, id?: number): void {
  if (savedContactOf(world, owner, member)) return
  const { company } = member
  const copy = {
    owner_id: owner.id,
    source_id: member.id,
    name: member.name,
    contact_number: visibleMobile(member, owner),
    company_name: company.company_name,
    job_id: Number(company.job_id),
    job_name: company.job_name,
    address_name: company.company_name,
    province: company.province,
    city: company.city,
    area: company.area,
    address: company.address,
    address_code: '',
    longitude: String(company.longitude),
    latitude: String(company.latitude),
    scope: company.scope,
    remark: '',
    icon: member.icon,
    industry_ids: [...member.industry_ids],
    tag_ids: [],
    environment_imgs: [...company.environment_imgs],
    product_imgs: [...company.product_imgs],
    share_cover: '',
    share_cover_version: '',
    created_at: timeText(world.now()),
  }
  world.contacts.add(copy, id)
}

/** Deletes tags of a member and takes them off the member's contacts. */
export function removeContactTags(world: World, owner: Member, ids: number[]): void {
  const isGone = (tag: PrivateContactTag) => tag.owner_id === owner.id && ids.includes(tag.id)
  world.contactTags.remove(isGone)
  for (const contact of world.contacts.where(({ owner_id }) => owner_id === owner.id)) {
    contact.tag_ids = contact.tag_ids.filter((id) => !ids.includes(id))
  }
}
