import QRCode from 'qrcode'
import type { World } from '../world'
import type { Backend } from './context'

type Payload = { operate_type: string; data: object } | undefined

/** What the app's scanner understands. */
const samples: Record<string, (world: World, member: string) => Payload> = {
  friend(world, member) {
    const owner = world.members.find(({ handle }) => handle === member)
    return owner && { operate_type: 'add_friend', data: { friend_user_id: String(owner.id) } }
  },
  activity(world) {
    const activity = world.contents.find(({ data_type }) => data_type === 'activities')
    return activity && { operate_type: 'activity_sign', data: { id: activity.id, title: activity.title } }
  },
  branch(world) {
    const branch = world.organizations.find(({ kind }) => kind === 'branch')
    return branch && { operate_type: 'add_branch', data: { branch_id: branch.id } }
  },
}

/** Pictures of codes for tests and developers to scan. */
export function localCodes(front: Backend): void {
  front.get('/local/codes/:kind', async (c) => {
    const { kind } = c.req.param()
    const { member = 'zoukaiwen' } = c.req.query()
    const sample = Object.hasOwn(samples, kind) && samples[kind]!(c.var.world, member)
    if (!sample) return c.notFound()
    const picture = await QRCode.toBuffer(JSON.stringify({ version: 2, ...sample }), { width: 600 })
    return c.body(new Uint8Array(picture), 200, { 'content-type': 'image/png' })
  })
}
