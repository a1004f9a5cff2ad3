/*
 * Fills the private address books of a few members. Each book first gets its tags, then invented
 * contacts that refer to those tags, and a larger one also gets copies of real members. What the
 * contacts say is drawn by faker, while gaps such as a missing number or picture come at fixed
 * places in the book. Ids are derived from owner and position, not from chance.
 */
import { createHash } from 'node:crypto'
import { faker } from '@faker-js/faker/locale/zh_CN'
import { saveMemberAsContact, type PrivateContact } from '../contact'
import { memberCalled, type Member } from '../member'
import { regionNamed } from '../region'
import { day, timeText } from '../time'
import type { World } from '../world'
import { faceOf, jobs } from './members'
import { places } from './places'

/** How many people members keep in their private books, beside those copied from members. */
const bookSizes: Record<string, number> = { zhoujianing: 46, huangsimin: 14, abudu: 3 }

const tagNames = ['客户', '供应商', '商会', '同学', '待跟进', '老乡']

/**
 * The industry has to equal the name of a tag in the world, or the contact ends up with no
 * industry ids. The second part only goes into the company's name.
 */
const trades: [industry: string, company: string][] = [
  ['软件开发', '软件科技'],
  ['智能制造', '机电设备'],
  ['服装皮具', '服饰'],
  ['家居建材', '建材'],
  ['食品加工', '食品'],
  ['物流仓储', '物流'],
  ['广告传媒', '文化传播'],
  ['餐饮连锁', '餐饮管理'],
  ['批发零售', '贸易'],
  ['装饰工程', '装饰设计'],
]

const companyWords = ['恒达', '瑞丰', '新锐', '金源', '盛景', '天成', '易联', '汇智', '远航', '众诚']

const remarks = [
  '展会上认识，想找华南代理。',
  '每周三不方便接电话，发消息就好。',
  '介绍过两个客户，记得请吃饭。',
  '喜欢喝单丛，下次带半斤。',
  '报价偏高，交期很准。',
  '孩子今年高考，六月以后再约。',
  '',
  '',
]

export function seedContacts(world: World): void {
  for (const [handle, size] of Object.entries(bookSizes)) {
    fillBook(world, memberCalled(world, handle), size)
  }
}

function fillBook(world: World, owner: Member, size: number): void {
  // Each owner gets tags of their own, made before the contacts because these store the ids.
  const tagIds = tagNames.map(
    (tag_name) => world.contactTags.add({ owner_id: owner.id, tag_name }).id,
  )
  for (let index = 0; index < size; index++) {
    // The id is the first 48 bits of a hash, which a number holds exactly. It depends on the
    // position, so changing a book's size leaves the ids of the invented contacts before it as
    // they were.
    world.contacts.add(inventContact(world, owner, index, tagIds), seededId(owner, index))
  }
  // A small book, like the one of 3, stays without copies of members.
  if (size < 10) return
  const others = world.members.where(({ id, name }) => id !== owner.id && name !== '')
  // Positions go on after the invented ones, so no id is derived twice: a book of 46 uses 0 to 45,
  // then 46 to 50.
  for (const [index, member] of faker.helpers.arrayElements(others, 5).entries()) {
    saveMemberAsContact(world, owner, member, seededId(owner, size + index))
  }
}

/** The same after each start, so that addresses go on to find the contact. */
const seededId = (owner: Member, index: number) =>
  createHash('sha256').update(`${owner.id}/${index}`).digest().readUIntBE(0, 6)

/**
 * The index decides what is missing, so that every larger book shows it: no number at 4, 15, 26,
 * no picture at 2, 6, 10, and office pictures at each fifth. It also sets the age, three days for
 * each step, so contact 0 is new and contact 45 is 135 days old.
 */
function inventContact(
  world: World,
  owner: Member,
  index: number,
  tagIds: number[],
): Omit<PrivateContact, 'id'> {
  // Drawn once and used for both name and picture, so that they fit together.
  const sex = faker.helpers.arrayElement(['female', 'male'] as const)
  const [industry, trade] = faker.helpers.arrayElement(trades)
  // Region, address and coordinates all come from this one place and so agree with each other.
  const place = faker.helpers.arrayElement(places)
  const { province, city, area } = regionNamed(place.region)
  const job = faker.helpers.arrayElement(jobs)
  // False at 9, 22, 35 and so on; both coordinates are then empty, never just one.
  const isMapped = index % 13 !== 9
  // Moves the point by up to 0.006 degrees, some 670 metres north or south, so that contacts at
  // the same place do not lie on top of each other. The result is text with six decimals.
  const nearby = (degrees: number) =>
    isMapped ? (degrees + faker.number.float({ min: -0.006, max: 0.006 })).toFixed(6) : ''
  return {
    owner_id: owner.id,
    name: faker.person.fullName({ sex }),
    contact_number: index % 11 === 4 ? '' : faker.helpers.fromRegExp('13[5-9][0-9]{8}'),
    company_name: `${place.region.slice(0, 2)}${faker.helpers.arrayElement(companyWords)}${trade}有限公司`,
    job_id: job.id,
    job_name: job.name,
    address_name: place.name,
    province,
    city,
    area,
    address: place.address,
    address_code: '',
    latitude: nearby(place.latitude),
    longitude: nearby(place.longitude),
    scope: `主营${industry}，欢迎来电洽谈。`,
    remark: faker.helpers.arrayElement(remarks),
    icon: index % 4 === 2 ? '' : world.pictureUrl(faceOf(sex, index + 7)),
    industry_ids: world.tags.where(({ tag_name }) => tag_name === industry).map(({ id }) => id),
    tag_ids: faker.helpers.arrayElements(tagIds, { min: 0, max: 2 }),
    environment_imgs: index % 5 === 0 ? [world.pictureUrl(`offices/${(index % 9) + 1}`)] : [],
    product_imgs: [],
    share_cover: '',
    share_cover_version: '',
    created_at: timeText(world.now() - index * 3 * day),
  }
}
