/*
 * Serves PNG pictures of QR codes that carry JSON for the app's scanner. The kind in the path
 * picks a function from `samples`, which looks up a payload in the caller's world with the help of
 * the query; when it finds none, the answer is 404.
 */
import QRCode from 'qrcode'
import type { Backend } from '../api/context'
import type { World } from '../world'

/**
 * Undefined tells the route that this world has nothing to show for the kind.
 */
type Payload = { operate_type: string; data: object } | undefined

/** What the app's scanner understands. */
const samples: Record<string, (world: World, query: Record<string, string>) => Payload> = {
  friend(world, { member = 'zoukaiwen' }) {
    const owner = world.members.find(({ handle }) => handle === member)
    return owner && { operate_type: 'add_friend', data: { friend_user_id: String(owner.id) } }
  },
  /** Of an activity by its id, or else of one that the member has a place in. */
  activity(world, { id, member = 'zhoujianing' }) {
    const guest = world.members.find(({ handle }) => handle === member)
    const place = world.applications.find(({ user_id, status }) => user_id === guest?.id && status === 1)
    const activity = world.contents.get(id ?? place?.content_id)
    return activity?.activity && { operate_type: 'activity_sign', data: { id: activity.id, title: activity.title } }
  },
  branch(world) {
    const branch = world.organizations.find(({ kind }) => kind === 'branch')
    return branch && { operate_type: 'add_branch', data: { branch_id: branch.id } }
  },
}

/** Pictures of codes to scan. */
export function codeTools(front: Backend): void {
  front.get('/local/codes/:kind', async (c) => {
    const { kind } = c.req.param()
    // Without the own-property test, a kind such as "constructor" would find a function that
    // `samples` inherits from Object.
    const sample = Object.hasOwn(samples, kind) && samples[kind]!(c.var.world, c.req.query())
    if (!sample) return c.notFound()
    const picture = await QRCode.toBuffer(JSON.stringify({ version: 2, ...sample }), { width: 600 })
    return c.body(new Uint8Array(picture), 200, { 'content-type': 'image/png' })
  })
}
