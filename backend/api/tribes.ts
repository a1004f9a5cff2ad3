import type { TribeApplication } from '../world/tribe'
import { answer, memberOf, type Backend, type Call } from './context'

/** What has become of a member's applications to tribes, and for tribes of their own. */
export function tribesApi(front: Backend): void {
  front.get('/tribes/apply/list', (c) => answer(c, { data: applicationsOf(c, 'join') }))
  front.get('/tribes/create/apply/list', (c) => answer(c, { data: applicationsOf(c, 'create') }))
}

/** They come all at once. */
function applicationsOf(c: Call, wanted: TribeApplication['wants']) {
  const member = memberOf(c)
  const { status, name = '' } = c.req.query()
  return c.var.world.tribeApplications
    .where(({ user_id, wants }) => user_id === member.id && wants === wanted)
    .filter((row) => (!status || row.status === Number(status)) && (row.tribe?.name ?? '').includes(name))
    .map(applicationRecord)
    .toReversed()
}

/** One for a new tribe is the tribe itself. */
function applicationRecord({ wants, tribe, tags, user_id: _, ...fields }: TribeApplication) {
  if (wants === 'join') return { ...fields, tribe }
  return { ...fields, ...tribe, tags: tags.map((tag_name) => ({ tag_name })) }
}
