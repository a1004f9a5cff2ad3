import { cardApi } from '@/services/card/api'
import { visitSteps, type VisitStep } from '@/services/card/records'
import { currentMemberId } from '@/services/profile/memberId'
import { getTouristId } from '@/services/share/invitation'
import { toText, type Id } from '@/services/values/fields'
import { store } from '@/store'

/** Milliseconds for which a visit that was reported needs no further report. */
const visitTime = 15 * 60_000

interface Visitor {
  key: string
  userId?: string
  touristId?: string
}

interface Visit {
  owner: string
  visitor: string
  /** 0 until the server has named one. */
  session: number
  reportedAt: number
  /** The server must not take it for a part of an earlier visit. */
  isForced: boolean
}

interface ReportedThing {
  ownerUserId?: Id | null
  goodsId?: Id | null
  contentId?: Id | null
}

/** Who looks at the card, at this moment. */
function cardVisitorIdentity(): Visitor {
  if (store.getters['session/authenticated']) {
    const userId = currentMemberId()
    return { key: `user:${userId}`, userId }
  }
  const touristId = getTouristId()
  return { key: `tourist:${touristId}`, touristId }
}

const isId = (value: unknown) => /^[1-9]\d*$/.test(toText(value))

/** Tells a card's owner what a visitor looks at, one step after the other. */
export function createCardVisitReporter() {
  let current: Visit | undefined
  let isShareEntry = false
  let queue: Promise<unknown> = Promise.resolve()

  /** Whoever opens a card that was shared with them begins a new visit. */
  function resetForShareEntry(): void {
    isShareEntry = true
    current = undefined
  }

  function visitOf(owner: string, visitor: string): Visit {
    if (current?.owner === owner && current.visitor === visitor) return current
    const isForced = isShareEntry || (current?.owner === owner && current.isForced)
    isShareEntry = false
    current = { owner, visitor, session: 0, reportedAt: 0, isForced }
    return current
  }

  /** Answers the session; nothing when there is nothing to report. */
  async function report(step: VisitStep, thing: ReportedThing = {}): Promise<number | undefined> {
    const owner = toText(thing.ownerUserId || current?.owner)
    if (!isId(owner) || !visitSteps.includes(step)) return undefined
    if (step === 'open_goods' && !isId(thing.goodsId)) return undefined
    if (step === 'open_dynamic' && !isId(thing.contentId)) return undefined
    const visitor = cardVisitorIdentity()
    if (visitor.userId === owner) return undefined

    const visit = visitOf(owner, visitor.key)
    const time = Date.now()
    const turn = queue.then(() => take(visit, visitor, step, thing, time))
    queue = turn.catch(() => {})
    return turn
  }

  async function take(visit: Visit, visitor: Visitor, step: VisitStep, thing: ReportedThing, time: number) {
    const isSameVisitor = () => cardVisitorIdentity().key === visitor.key
    if (!isSameVisitor()) return undefined
    const isKnown = visit.session !== 0 && time - visit.reportedAt < visitTime
    if (step === 'view_card' && isKnown) return visit.session
    if (step !== 'view_card' && !visit.session) {
      await send(visit, visitor, 'view_card', {}, time)
      if (!isSameVisitor()) return undefined
    }
    return send(visit, visitor, step, thing, time)
  }

  return {
    resetForShareEntry,
    /** The card is looked at. */
    begin: async (ownerUserId?: Id | null) => (ownerUserId ? report('view_card', { ownerUserId }) : undefined),
    report,
  }
}

export type CardVisitReporter = ReturnType<typeof createCardVisitReporter>

async function send(
  visit: Visit,
  { touristId }: Visitor,
  step_type: VisitStep,
  { goodsId, contentId }: ReportedThing,
  time: number,
): Promise<number | undefined> {
  const { data } = await cardApi.reportVisit({
    owner_user_id: Number(visit.owner),
    step_type,
    session_id: visit.session,
    ...(step_type === 'view_card' && visit.isForced && { force_new_session: 1 }),
    ...(touristId && { tourist_id: touristId }),
    ...(step_type === 'open_goods' && { goods_id: Number(goodsId) }),
    ...(step_type === 'open_dynamic' && { content_id: Number(contentId) }),
  })
  const session = Number(data?.session_id)
  if (session > 0) Object.assign(visit, { session, reportedAt: time, isForced: false })
  return visit.session || undefined
}
