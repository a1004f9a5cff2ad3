/*
 * Registers the people of the list as members and fills in their cards, companies, schools and
 * certifications. Most variety comes from remainders of the index in the list instead of random
 * draws, so a person's details depend on their place, and moving somebody changes them. Inviters
 * and referrers are given as ids, which relies on the member at index n having the id n + 1; the
 * list therefore has to go into an empty table, in order. One more member is registered at the end
 * without details.
 */
import { faker } from '@faker-js/faker/locale/zh_CN'
import { faceGenders } from '../../pictures'
import { newCertification, type Certification } from '../certification'
import { noCompany, registerMember, type Company, type Education, type Member } from '../member'
import { regionNamed } from '../region'
import { day, timeText } from '../time'
import type { Tag } from '../tag'
import type { World } from '../world'
import { certificationIn } from './certifications'
import { seedEarnings } from './earnings'
import { people, type Person } from './people'
import { placeNamed } from './places'
import { studiesAt } from './schools'

/**
 * The ids are the positions counted from 1, so a job put in the middle renumbers those after it.
 * companyOf finds the id by name and falls back to 0.
 */
export const jobs = [
  '董事长',
  '总经理',
  '创始人',
  '联合创始人',
  '合伙人',
  '副总经理',
  '店主',
  '厂长',
  '销售总监',
  '市场总监',
  '技术总监',
  '设计总监',
  '财务总监',
  '人力资源总监',
].map((name, index) => ({ id: index + 1, name }))

/**
 * The position decides how often a badge is given: the first goes to every third member, the last
 * to every ninth, and the member at index 0 gets them all.
 */
const identities = [
  { identity_name: '创始会员', bg_color: '#FFF4E0', front_color: '#B26A00' },
  { identity_name: '商会理事', bg_color: '#E8F0FF', front_color: '#1953A4' },
  { identity_name: '公益之星', bg_color: '#E6F6EC', front_color: '#1F7A45' },
  { identity_name: '创业导师', bg_color: '#F1ECFD', front_color: '#6B3FC4' },
  { identity_name: '广东省青年企业家协会会员', bg_color: '#E8F0FF', front_color: '#1953A4' },
  { identity_name: '年度引荐达人', bg_color: '#FFEFE6', front_color: '#B3491A' },
  { identity_name: '茶话会召集人', bg_color: '#E6F6EC', front_color: '#1F7A45' },
].map((identity) => ({ ...identity, icon: '', url: '' }))

/** The pictures that fit what an industry sells. */
const products: Record<string, number[]> = {
  茶叶茶具: [1, 4],
  家居建材: [3, 2, 4],
  装饰工程: [2, 3],
  花卉园艺: [4],
  电子元器件: [5, 11],
  电子商务: [6],
  跨境贸易: [2, 6],
  日化美妆: [12],
  食品加工: [10],
  农产品供应链: [10, 7],
  服装皮具: [8],
  批发零售: [7, 9],
}

/**
 * Numbers of office pictures, split by the kind of premises they suit; premisesOf chooses between
 * the two lists.
 */
const plants = [4, 8]
const offices = [1, 2, 3, 5, 6, 7, 9, 10, 11, 12]

/** Members count up from here, in the order of the list. */
const firstMobile = 13800200001

export function seedMembers(world: World): void {
  people.forEach((person, index) => {
    const member = registerMember(world, String(firstMobile + index))
    Object.assign(member, detailsOf(world, person, index))
  })
  // Runs before the last registration, so the member without details is left out.
  world.members.all().forEach((member, index) => seedEarnings(world, member, index))
  registerMember(world, newMember.mobile)
  Object.assign(world.members.all()[0]!, phoneOwner)
}

/** The accounts that the app's simulated phone is signed in with: they are the first member's. */
const phoneOwner = { wx_openid: 'own-account', apple_user: 'own-account' }

/**
 * Takes the number right after the last person's, so it clashes with nobody's and moves along when
 * the list grows.
 */
const newMember = {
  mobile: String(firstMobile + people.length),
  name: '',
  about: 'has just registered and given nothing yet',
}

/** Members worth signing in as. */
export const featuredMembers: readonly { mobile: string; name: string; about: string }[] = [
  ...people.flatMap(({ name, about }, index) =>
    about ? [{ mobile: String(firstMobile + index), name, about }] : [],
  ),
  newMember,
]

/**
 * Where two remainders match, the one tested first wins. Index 11 hides the mobile with 0,
 * although 11 % 4 is 3 as well, and index 36 gets level 3, although it is a multiple of 4.
 */
function detailsOf(world: World, person: Person, index: number): Partial<Member> {
  const gender = person.female ? 'female' : 'male'
  return {
    ...regionNamed(person.home),
    handle: person.handle,
    name: person.name,
    icon: person.withoutPicture ? '' : world.pictureUrl(faceOf(gender, index)),
    gender: person.female ? 2 : 1,
    is_show_mobile: index % 6 === 5 ? 0 : index % 4 === 3 ? 2 : 1,
    company: companyOf(world, person, index),
    tag_ids: tagsNamed(world, 4, person.hobbies),
    industry_ids: tagsNamed(world, 12, [person.industry]),
    educations: person.school ? [educationAt(world, person.school, index)] : [],
    certification: certificationOf(world, person, index),
    identifies: identities.filter((_, order) => index % (order + 3) === 0),
    is_link: index % 7 === 6 ? 0 : 1,
    level: index % 9 === 0 ? 3 : index % 4 === 0 ? 2 : 1,
    inviter_id: inviterOf(index),
    created_at: timeText(world.now() - membershipDays(index) * day),
  }
}

/**
 * Names without a tag of that type are dropped silently, and the ids come in the order of the
 * tags, not of the names.
 */
const tagsNamed = (world: World, type: Tag['type'], names: string[]) =>
  world.tags.where((tag) => tag.type === type && names.includes(tag.tag_name)).map(({ id }) => id)

/**
 * Each member joined 11 days after the one before. The result stays positive up to index 63, where
 * it is 7; a longer list would need a smaller step, or members would join in the future.
 */
const membershipDays = (index: number) => 700 - index * 11

/** The pictures of one gender, in turn. */
export function faceOf(gender: 'female' | 'male', index: number): string {
  // Keeps the places of the matching faces, plus one as pictures count from 1, and starts over
  // when there are more members than faces.
  const faces = faceGenders.flatMap((faceGender, face) => (faceGender === gender ? [face + 1] : []))
  return `faces/${faces[index % faces.length]}`
}

/** Everybody but the first was invited by somebody before them; for a while, the first brought them all. */
function inviterOf(index: number): number | undefined {
  // Indexes 39 to 51 go to the first member. Elsewhere three in a row share an inviter: index 20
  // gives id 7. The result is smaller than the member's own id, so nobody is invited by themselves
  // or by somebody later.
  if (!index) return undefined
  return index > 38 && index < 52 ? 1 : Math.ceil(index / 3)
}

/**
 * A person without a place gets a default district and street, but no coordinates. The phone
 * number is a random draw, so another person in the list shifts the draws that follow.
 */
function companyOf(world: World, person: Person, index: number): Company {
  const place = person.place ? placeNamed(person.place) : undefined
  const industry = world.tags.find((tag) => tag.type === 12 && tag.tag_name === person.industry)
  return {
    ...noCompany,
    ...regionNamed(place?.region ?? '广州市 天河区'),
    company_name: person.company,
    job_id: jobs.find(({ name }) => name === person.job)?.id ?? 0,
    job_name: person.job,
    address: place?.address ?? '龙口东路130号',
    latitude: place?.latitude ?? '',
    longitude: place?.longitude ?? '',
    contact_number: faker.helpers.fromRegExp('020-8[1-9][0-9]{6}'),
    scope: person.scope,
    industry_id: industry?.id ?? '',
    industry_name: person.industry,
    other_desc: index % 5 === 0 ? '越秀区青年企业家协会会员' : '',
    environment_imgs: index % 3 ? [world.pictureUrl(`offices/${premisesOf(person, index)}`)] : [],
    product_imgs: (products[person.industry] ?? []).map((product) =>
      world.pictureUrl(`products/${product}`),
    ),
  }
}

function premisesOf({ company }: Person, index: number): number | undefined {
  // The company's name decides: words for factories, logistics or building materials lead to the
  // plant pictures.
  const pictures = /智造|物流|供应链|厂|实业|建材|陶瓷|包装/.test(company) ? plants : offices
  return pictures[index % pictures.length]
}

function educationAt(world: World, school: string, index: number): Education {
  // Years run from 1996 to 2013 and then repeat; index 20 enrolls in 1998 and graduates in 2002.
  const enrollment_year = 1996 + (index % 18)
  return {
    ...studiesAt(world, school),
    id: index + 1,
    enrollment_year,
    graduate_year: enrollment_year + 4,
    desc: index % 3 === 0 ? '在校时创办创业社团，毕业后每年回校分享。' : '',
  }
}

function certificationOf(world: World, person: Person, index: number): Certification | undefined {
  // A certification given in the list comes first; everybody else is approved, every third by
  // proof and the others by a referrer.
  if (person.certification) return certificationIn(world, person.certification)
  const isByProof = index % 3 === 0
  // The remainder keeps the approval from being earlier than the registration: index 50 joined 150
  // days ago and was approved 250 % 150 = 100 days ago.
  const days = (index * 5) % membershipDays(index)
  return {
    ...newCertification,
    status: 2,
    cert_type: isByProof ? 2 : 1,
    cert_user_id: isByProof ? undefined : referrerOf(index),
    approved_at: timeText(world.now() - days * day),
    company_cert_img: isByProof ? [world.pictureUrl('proof/1')] : [],
  }
}

/** Whoever invited the member, if they may vouch. */
function referrerOf(index: number): number | undefined {
  const inviter = inviterOf(index)
  // An inviter whose certification is given in the list is replaced by the first member.
  // Subtracting 1 turns the id back into a place in the list.
  return inviter && people[inviter - 1]?.certification ? 1 : inviter
}
