import { Refusal } from '../refusal'
import type { World } from '../world'
import type { PrivateContact } from '../world/contact'
import type { Member } from '../world/member'
import { nearestFirst } from '../world/place'
import { picturedCard, recognizeContact } from '../world/recognition'
import { contactTerms, holds, isFoundBy, suggestionsFor } from '../world/search'
import { timeText } from '../world/time'
import { answer, memberOf, type Backend, type Call } from './context'
import {
  bodyOf,
  idIn,
  idsOf,
  isRecord,
  listOf,
  originOf,
  pageOf,
  textOf,
  textsOf,
  type Fields,
} from './fields'
import { contactRecord, sharedContactRecord } from './records/contact'

/** The private book of the signed-in member. */
export function contactsApi(front: Backend): void {
  readingCalls(front)
  writingCalls(front)
}

export const bookOf = (c: Call, owner: Member) =>
  c.var.world.contacts.where(({ owner_id }) => owner_id === owner.id)

function ownContact(c: Call, owner: Member, id: unknown): PrivateContact {
  const contact = c.var.world.contacts.get(id)
  if (contact?.owner_id !== owner.id) throw new Refusal('该人脉不存在或已删除')
  return contact
}

function readingCalls(front: Backend): void {
  front.get('/user/private/map/list', (c) => {
    const { world } = c.var
    const { keyword = '', keyword_type } = c.req.query()
    const tagIds = idsOf(c.req.queries('pu_tags[]'))
    const origin = originOf(c)
    const isFound = (contact: PrivateContact) =>
      isFoundBy(contactTerms(world, contact), keyword, keyword_type) ||
      (!keyword_type && holds([contact.remark, contact.scope], keyword))
    const isWanted = (contact: PrivateContact) =>
      (!tagIds.length || contact.tag_ids.some((id) => tagIds.includes(id))) && (!keyword || isFound(contact))
    const book = bookOf(c, memberOf(c)).filter(isWanted)
    const contacts = nearestFirst(book, origin, (contact) => contact)
    const show = (contact: PrivateContact) => contactRecord(world, contact, origin)
    return answer(c, pageOf(c, contacts, show))
  })

  front.get('/user/private/map/user/keyword', (c) => {
    const { keyword } = c.req.query()
    const terms = bookOf(c, memberOf(c)).map((contact) => contactTerms(c.var.world, contact))
    return answer(c, keyword ? suggestionsFor(terms, keyword) : [])
  })

  front.get('/user/private/map/detail/:id', (c) =>
    answer(c, contactRecord(c.var.world, ownContact(c, memberOf(c), c.req.param('id')))),
  )

  front.get('/private/user/share/detail', (c) => {
    const contact = c.var.world.contacts.get(idIn(c.req.query('id')))
    if (!contact) throw new Refusal('分享的人脉不存在或已删除')
    return answer(c, sharedContactRecord(c.var.world, contact))
  })
}

function writingCalls(front: Backend): void {
  front.post('/user/private/map/add', async (c) => {
    const owner = memberOf(c)
    c.var.world.contacts.add({
      owner_id: owner.id,
      ...contactFields(c.var.world, owner, await bodyOf(c)),
      created_at: timeText(c.var.world.now()),
    })
    return answer(c, null, '添加成功')
  })

  front.post('/user/private/map/edit/:id', async (c) => {
    const owner = memberOf(c)
    const contact = ownContact(c, owner, c.req.param('id'))
    const body = { ...contactRecord(c.var.world, contact), ...(await bodyOf(c)) }
    Object.assign(contact, contactFields(c.var.world, owner, body))
    return answer(c, null, '编辑成功')
  })

  front.delete('/user/private/map/batch/delete', async (c) => {
    const owner = memberOf(c)
    const ids = idsOf((await bodyOf(c)).ids)
    c.var.world.contacts.remove(({ id, owner_id }) => owner_id === owner.id && ids.includes(id))
    return answer(c, null, '删除成功')
  })

  front.post('/user/private/map/recognize', async (c) => {
    memberOf(c)
    const isPicture = c.req.header('content-type')?.startsWith('multipart/form-data')
    const text = isPicture ? picturedCard : textOf((await bodyOf(c)).text)
    return answer(c, recognizeContact(text))
  })
}

/** The fields of a form; a contact that somebody shared comes back in the form it was read in. */
export function contactFields(world: World, owner: Member, body: Fields) {
  const name = textOf(body.name)
  const [address_name, address] = [textOf(body.address_name), textOf(body.address)]
  if (!name) throw new Refusal('姓名不能为空')
  if (!address_name && !address) throw new Refusal('请选择详细地址')
  const ownTags = world.contactTags.where(({ owner_id }) => owner_id === owner.id)
  const tagIds = tagIdsOf(body.pu_tags)
  return {
    name,
    address_name,
    province: textOf(body.province),
    city: textOf(body.city),
    area: textOf(body.area),
    address,
    contact_number: textOf(body.contact_number),
    company_name: textOf(body.company_name),
    job_id: Number(body.job_id) || 0,
    job_name: textOf(body.job_name),
    address_code: textOf(body.address_code),
    longitude: textOf(body.longitude),
    latitude: textOf(body.latitude),
    scope: textOf(body.scope),
    remark: textOf(body.remark),
    icon: textOf(body.icon),
    industry_ids: tagIdsOf(body.tags ?? body.user_tags),
    tag_ids: ownTags.map(({ id }) => id).filter((id) => tagIds.includes(id)),
    environment_imgs: textsOf(body.environment_imgs),
    product_imgs: textsOf(body.product_imgs),
    share_cover: textOf(body.share_cover),
    share_cover_version: textOf(body.share_cover_version),
  }
}

const tagIdsOf = (tags: unknown) =>
  idsOf(listOf(tags).map((tag) => (isRecord(tag) ? tag.tag_id : tag)))
