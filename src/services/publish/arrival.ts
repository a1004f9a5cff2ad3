import { findDemand } from '@/services/demands/api'
import { findPost } from '@/services/feed/circleApi'
import { withContentChange } from '@/services/feed/contentChange'
import { findGoods } from '@/services/goods/api'
import type { ApiResult } from '@/services/request/client'
import { isLost, unlessArrived, type SendingTime } from '@/services/request/lostAnswer'
import type { DraftType, NotedDraft, Sending } from './drafts'

type Find = (record: object, began: SendingTime) => Promise<ApiResult | undefined>

const finders: Record<DraftType, { type: string; find: Find }> = {
  dynamic: { type: 'dynamic', find: findPost },
  activity: { type: 'activity', find: findPost },
  demand: { type: 'businesses', find: findDemand },
  goods: { type: 'goods', find: findGoods },
}

/** Asks the server for a new record whose answer never came. The lists hear of it now; nothing where it isn't there. */
export async function findArrived(draftType: DraftType, { record, began }: Sending): Promise<ApiResult | undefined> {
  const { type, find } = finders[draftType]
  const found = record && (await find(record, began))
  return found && withContentChange(async () => found, { type, operation: 'publish' })
}

/**
 * Makes a new record of a stored form, which may take uploads, and sends it, once: as long as nobody knows whether it
 * has arrived, the form remembers it, and it is looked for before the next try. The app may end in between.
 */
export async function sendForm<R extends object>(
  type: DraftType,
  form: NotedDraft,
  make: () => R | Promise<R>,
  send: (record: R) => Promise<ApiResult>,
): Promise<ApiResult> {
  const earlier = form.sending && (await findArrived(type, form.sending))
  if (earlier) return earlier
  let sending: Sending = { began: Date.now() }
  try {
    await form.setSending(sending)
    const record = await make()
    sending = { record, began: Date.now() }
    await form.setSending(sending)
    return await send(record)
  } catch (error) {
    if (!isLost(error)) await form.setSending()
    return unlessArrived(error, () => findArrived(type, sending))
  }
}
