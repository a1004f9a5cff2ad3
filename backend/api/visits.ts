/*
 * Records what visitors do on a member's card and shows it to the card's owner. A report goes
 * through three checks, for a reachable owner, a known visitor who is not the owner and a valid
 * step, before noteVisit stores it in the world. The reading routes take the owner from the token
 * and turn stored visits into records. Visits hold only the ids of posts and goods, so their
 * titles and pictures are looked up at reading time.
 */
import { visitSteps, type CardVisitRecord, type CardVisitStepRecord } from '@/services/card/records'
import { Refusal } from '../refusal'
import type { World } from '../world'
import type { Member } from '../world/member'
import { timeText } from '../world/time'
import {
  countedDays,
  countVisitors,
  noteVisit,
  startOf,
  visitsTo,
  type Visit,
  type Visitor,
} from '../world/visit'
import { answer, memberOf, reachableMember, viewerOf, type Backend, type Call } from './context'
import { bodyOf, pageOf, textOf, type Fields } from './fields'

/** Who looks at a member's business card, and what they look at there. */
export function visitsApi(front: Backend): void {
  front.post('/user/card-visit/report', async (c) => {
    const body = await bodyOf(c)
    const owner = reachableMember(c, body.owner_user_id)
    const visitor = visitorIn(c, body)
    // A Visitor has either visitor_id or tourist_id; the check with "in" tells them apart before
    // the ids are compared.
    if ('visitor_id' in visitor && visitor.visitor_id === owner.id) throw new Refusal('不记录本人的来访')
    const step_type = visitSteps.find((step) => step === body.step_type)
    if (!step_type) throw new Refusal('来访步骤无效')
    // Numbers and numeric text are both taken here: 1 and "1" each ask for a new visit, and an
    // absent flag becomes NaN, which does not.
    const visit = noteVisit(c.var.world, owner, visitor, { step_type, ...thingsOn(c.var.world, owner, body) }, {
      session_id: Number(body.session_id),
      isNew: Number(body.force_new_session) === 1,
    })
    return answer(c, { session_id: visit.id })
  })

  front.get('/user/card-visit/stats', (c) =>
    answer(c, {
      days: countedDays,
      visitor_count: countVisitors(c.var.world, memberOf(c)),
      include_guest: 1,
    }),
  )

  front.get('/user/card-visit/list', (c) => {
    const visits = visitsTo(c.var.world, memberOf(c))
    return answer(
      c,
      pageOf(c, visits, (visit) => visitRecord(c.var.world, visit)),
    )
  })

  front.get('/user/card-visit/detail/:id', (c) => {
    const visit = c.var.world.visits.get(c.req.param('id'))
    // An unknown visit gives undefined, which equals no member's id, so it gets the same refusal
    // as a visit to somebody else's card. After this line visit is known to exist.
    if (visit?.owner_id !== memberOf(c).id) throw new Refusal('来访记录不存在')
    return answer(c, visitRecord(c.var.world, visit))
  })

  front.get('/user/independent-card/visit-notify/status', (c) => {
    const { settings, is_wx_oa_bound } = memberOf(c)
    // The setting alone is not enough: with "1" chosen but no account bound, the answer is 0.
    return answer(c, {
      visit_notify_enabled: is_wx_oa_bound && settings.visitNotify === '1' ? 1 : 0,
      wx_oa_bound: is_wx_oa_bound ? 1 : 0,
    })
  })
}

/** What a step names, as far as it stands on the owner's card: the owner reads it in the list of visits. */
function thingsOn({ contents, goods }: World, { id }: Member, { content_id, goods_id }: Fields) {
  const [post, item] = [contents.get(content_id), goods.get(goods_id)]
  // An item stands on the card if the owner sells it or if one of the owner's posts links to it,
  // whoever the item belongs to.
  const isOnCard =
    item && (item.user_id === id || contents.find((own) => own.user_id === id && own.goods_id === item.id))
  // Things that are not on the card are dropped without a refusal, so the step itself is still
  // recorded.
  return {
    content_id: post?.user_id === id ? post.id : undefined,
    goods_id: isOnCard ? item.id : undefined,
  }
}

/**
 * The token goes before the body: a signed-in visitor is noted as a member even if the report also
 * names a tourist_id. Without either the report is refused.
 */
function visitorIn(c: Call, { tourist_id }: Fields): Visitor {
  const viewer = viewerOf(c)
  if (viewer) return { visitor_id: viewer.id }
  const guest = textOf(tourist_id)
  if (!guest) throw new Refusal('缺少访客信息')
  return { tourist_id: guest }
}

function visitRecord(world: World, visit: Visit): CardVisitRecord {
  // A guest's visit has no visitor_id, so no member is found and the record says is_guest 1. A
  // member who can no longer be found is shown the same way.
  const member = world.members.get(visit.visitor_id)
  return {
    session_id: visit.id,
    visitor: member
      ? { id: member.id, name: member.name, icon: member.icon, is_guest: 0 }
      : { is_guest: 1 },
    started_at: timeText(startOf(visit)),
    steps: visit.steps.map((step) => stepRecord(world, step)),
  }
}

function stepRecord(
  world: World,
  { step_type, time, goods_id, content_id }: Visit['steps'][number],
): CardVisitStepRecord {
  // Read from the world anew for each record, so later changes to a post or an item show up here.
  // If one is gone, its fields are left out altogether.
  const goods = world.goods.get(goods_id)
  const post = world.contents.get(content_id)
  return {
    step_type,
    time: timeText(time),
    ...(goods && { goods_title: goods.title, goods_cover: goods.cover }),
    ...(post && { content: post.content, imgs: post.imgs, videos: post.videos }),
  }
}
