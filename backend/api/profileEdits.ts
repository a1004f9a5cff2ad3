import { companyPictures, companyTexts } from '@/services/people/records'
import { recordWith } from '@/services/values/fields'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { forgetMember } from '../world/forget'
import { rewardInviter } from '../world/invitation'
import { memberWithMobile, type Company, type Education, type Member } from '../world/member'
import { locate, nearestPlace, pointOf } from '../world/place'
import { regionIn, regionNamed } from '../world/region'
import { jobs } from '../world/seed/members'
import { spendSmsCode } from '../world/session'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, idsOf, isRecord, listOf, textOf, textsOf, type Fields } from './fields'
import { videosIn } from './posts'
import { mobileIn } from './sms'

export function profileEditsApi(front: Backend): void {
  front.post('/v2/user/edit', async (c) => {
    const member = memberOf(c)
    const body = await bodyOf(c)
    if ('name' in body && !textOf(body.name)) throw new Refusal('请输入姓名')
    // Whatever may be refused is read before anything is stored.
    const { world } = c.var
    const person = { ...given(body, memberFields), ...educationsIn(world, member, body) }
    const company = { ...given(body, companyFields), ...jobIn(body), ...industryIn(world, body) }
    Object.assign(member, person)
    Object.assign(member.company, company, newPlaceIn(member.company, { ...member.company, ...company }, body))
    dropCardPicture(member)
    rewardInviter(world, member)
    return answer(c, null, '修改成功')
  })

  front.post('/user/edit/mobile', async (c) => {
    const member = memberOf(c)
    const body = await bodyOf(c)
    const mobile = mobileIn(body.mobile)
    if (memberWithMobile(c.var.world, mobile)) throw new Refusal('该手机号已被使用')
    spendSmsCode(c.var.world, mobile, textOf(body.code))
    member.mobile = mobile
    dropCardPicture(member)
    return answer(c, null, '修改成功')
  })

  front.post('/user/cancel', (c) => {
    forgetMember(c.var.world, memberOf(c))
    return answer(c, null, '注销成功')
  })
}

/** It can show a number that the member hides now. The owner draws a new one; until then others make their own. */
function dropCardPicture(member: Member): void {
  member.card_img_url = ''
}

/** Under which name the body has a field, and how it is read. */
type Readers<T> = { [K in keyof T]?: readonly [name: string, read: (value: unknown) => T[K]] }

/** The fields that the body has. */
function given<T extends object>(body: Fields, readers: Readers<T>): Partial<T> {
  const found: Partial<T> = {}
  for (const field in readers) {
    const [name, read] = readers[field]!
    if (name in body) found[field] = read(body[name])
  }
  return found
}

const numberOf = (value: unknown) => Number(textOf(value)) || ''
const choiceOf = (value: unknown) => ([1, 2] as const).find((choice) => choice === Number(value)) ?? 0

const memberFields: Readers<Member> = {
  name: ['name', textOf],
  icon: ['icon', textOf],
  gender: ['gender', choiceOf],
  is_show_mobile: ['is_show_mobile', choiceOf],
  tag_ids: ['tag_ids', idsOf],
  industry_ids: ['industryTagIds', idsOf],
  province: ['user_province', textOf],
  province_id: ['user_province_id', numberOf],
  city: ['user_city', textOf],
  city_id: ['user_city_id', numberOf],
  area: ['user_area', textOf],
  area_id: ['user_area_id', numberOf],
}

const companyFields: Readers<Company> = {
  ...recordWith(companyTexts, (name) => [name, textOf] as const),
  ...recordWith(companyPictures, (name) => [name, textsOf] as const),
  company_video: ['company_video', (videos) => videosIn(videos).slice(0, 1)],
  address: ['address', textOf],
  longitude: ['longitude', numberOf],
  latitude: ['latitude', numberOf],
  province: ['province', textOf],
  province_id: ['province_id', numberOf],
  city: ['city', textOf],
  city_id: ['city_id', numberOf],
  area: ['area', textOf],
  area_id: ['area_id', numberOf],
}

/** A job of the list has the list's name; a typed one has the id 0 and its own. */
function jobIn(body: Fields): Partial<Company> {
  if (!('job_id' in body)) return {}
  const id = textOf(body.job_id)
  if (id === '') return { job_id: '', job_name: '' }
  if (Number(id) === 0) return { job_id: 0, job_name: textOf(body.new_job_name) || textOf(body.job_name) }
  const job = jobs.find((listed) => listed.id === Number(id))
  if (!job) throw new Refusal('职务不存在，请重新选择')
  return { job_id: job.id, job_name: job.name }
}

function industryIn(world: World, body: Fields): Partial<Company> {
  if (!('industryTagIds' in body)) return {}
  const tag = world.tags.get(idsOf(body.industryTagIds)[0])
  return { industry_id: tag?.id ?? '', industry_name: tag?.tag_name ?? '' }
}

/**
 * An address that comes without its region is new. Where it names the region itself, that isn't kept twice. One that
 * was typed comes with the point of the old one.
 */
function newPlaceIn(before: Company, company: Company, body: Fields): Partial<Company> {
  if (!('address' in body) || 'province' in body) return {}
  const point = pointOf(body)
  const region = regionIn(company.address) ?? (point && regionNamed(nearestPlace(point).region))
  const withoutName = (rest: string, name: string) => (rest.startsWith(name) ? rest.slice(name.length) : rest)
  const { province, city, area } = region ?? company
  const address = [province, city, area].reduce(withoutName, company.address)
  const isSamePoint = company.longitude === before.longitude && company.latitude === before.latitude
  if (!isSamePoint || (area === before.area && address.startsWith(before.address))) return { ...region, address }
  const found = locate(province + city + area + address)
  return { ...region, address, longitude: found?.longitude ?? '', latitude: found?.latitude ?? '' }
}

/** The list takes the place of the stored one. A row keeps its id; a new one gets the next. */
function educationsIn(world: World, member: Member, { educations }: Fields): Partial<Member> {
  if (educations === undefined) return {}
  let lastId = Math.max(0, ...member.educations.map(({ id }) => id))
  return {
    educations: listOf(educations)
      .filter(isRecord)
      .map((row): Education => {
        const school = world.schools.get(row.education_id)
        if (!school) throw new Refusal('学校不存在，请重新选择')
        return {
          id: Number(row.id) || ++lastId,
          education_id: school.id,
          school_name: school.school_name,
          logo: school.logo,
          type: school.type,
          enrollment_year: numberOf(row.enrollment_year),
          graduate_year: numberOf(row.graduate_year),
          major: textOf(row.major),
          desc: textOf(row.desc),
        }
      }),
  }
}
