import type { Context, Hono } from 'hono'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { checkNotBlocked } from '../world/block'
import type { Member } from '../world/member'
import { validSession, type Session } from '../world/session'

export interface BackendEnv {
  Variables: { world: World; requestId: string }
}
export type Backend = Hono<BackendEnv>
export type Call = Context<BackendEnv>

/** The token of the request; its type ("Bearer") doesn't matter. */
export const tokenOf = (c: Call) => c.req.header('Authorization')?.split(' ').at(-1) ?? ''

export const sessionOf = (c: Call): Session | undefined => validSession(c.var.world, tokenOf(c))

/** The signed-in member, or none for a guest; a token that no longer holds is refused. */
export function viewerOf(c: Call): Member | undefined {
  if (!tokenOf(c)) return undefined
  const member = c.var.world.members.get(sessionOf(c)?.member_id)
  if (!member) throw new Refusal('登录状态已失效，请重新登录', 401)
  return member
}

/** The signed-in member; guests are asked to sign in. */
export function memberOf(c: Call): Member {
  const member = viewerOf(c)
  if (!member) throw new Refusal('请先登录', 402)
  return member
}

/** The member whom a call is about. */
export function memberWithId(c: Call, id: unknown): Member {
  const member = c.var.world.members.get(id)
  if (!member) throw new Refusal('该用户不存在')
  return member
}

/** The same, unless they keep the caller away. */
export function reachableMember(c: Call, id: unknown): Member {
  const member = memberWithId(c, id)
  checkNotBlocked(c.var.world, member, viewerOf(c))
  return member
}

export function answer(c: Call, data: unknown = null, message = '操作成功') {
  return c.json({ code: 200, message, data, request_id: c.var.requestId })
}
