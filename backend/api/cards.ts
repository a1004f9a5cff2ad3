import { randomUUID } from 'node:crypto'
import type { CardDetail, IndependentCard } from '@/services/card/records'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { cardCoverIn } from '../world/card'
import { saveMemberAsContact } from '../world/contact'
import { visibleMobile, type Member } from '../world/member'
import { answer, memberOf, reachableMember, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idIn } from './fields'
import { companyRecord, identitiesOf, tagRecords, tiesOf, userRecord } from './records/member'

/** Members' business cards; guests may look as well. */
export function cardsApi(front: Backend): void {
  front.get('/user/card/info', (c) => {
    const owner = reachableMember(c, idIn(c.req.query('u_key')))
    return answer(c, cardRecord(c.var.world, viewerOf(c), owner))
  })

  front.post('/user/card/generate-bind', async (c) => {
    const viewer = memberOf(c)
    const owner = reachableMember(c, (await bodyOf(c)).user_id)
    if (owner.id === viewer.id) throw new Refusal('不能添加自己')
    saveMemberAsContact(c.var.world, viewer, owner)
    return answer(c, null, '生成成功')
  })

  coverCalls(front)
  sharedCards(front)
}

function coverCalls(front: Backend): void {
  front.post('/user/card/edit/cover', async (c) => {
    memberOf(c).card_img_url = cardCoverIn(c.var.world, (await bodyOf(c)).card_img_url)
    return answer(c, null, '保存成功')
  })

  /** Earlier versions of the app ask for it. A picture by somebody else can show what the owner hides. */
  front.post('/user/card/edit/cover/user', () => {
    throw new Refusal('只有本人可以更换名片封面')
  })
}

function sharedCards(front: Backend): void {
  front.post('/user/independent-card/share/create', async (c) => {
    const { world } = c.var
    const owner_id = memberOf(c).id
    const { card_img_url } = await bodyOf(c)
    const share_code = randomUUID().replaceAll('-', '').slice(0, 12)
    const cover = card_img_url ? cardCoverIn(world, card_img_url) : ''
    world.cardShares.set(share_code, { owner_id, card_img_url: cover })
    return answer(c, { share_code })
  })

  front.get('/user/independent-card/detail', (c) => {
    const { world } = c.var
    const share = world.cardShares.get(c.req.query('share_code') ?? '')
    if (!share) throw new Refusal('分享链接无效或已过期')
    const owner = reachableMember(c, share.owner_id)
    const card = cardRecord(world, viewerOf(c), owner)
    const record: IndependentCard = {
      card: { ...card, mobile: owner.mobile, is_show_mobile: 1 },
      card_img_url: share.card_img_url,
      entries: ['nearby_map', 'private_map'],
    }
    return answer(c, record)
  })
}

/** The member of the query; without an id the viewer, who can be a guest. */
export function memberMeant(c: Call): Member | undefined {
  const { user_id } = c.req.query()
  return user_id ? reachableMember(c, user_id) : viewerOf(c)
}

/** A number that the viewer may not see doesn't leave the server. */
function cardRecord(world: World, viewer: Member | undefined, member: Member): CardDetail {
  const mobile = visibleMobile(member, viewer)
  return {
    ...userRecord(member),
    mobile,
    is_show_mobile: mobile ? member.is_show_mobile : 0,
    is_owner: member.id === viewer?.id ? 1 : 0,
    is_copied: tiesOf(world, viewer, member).is_copied,
    is_link: member.is_link,
    user_tag: tagRecords(world, member.industry_ids),
    identifies: identitiesOf(world, member),
    card_info: { card_img_url: member.card_img_url },
    company: companyRecord(member.company),
  }
}
