import { randomUUID } from 'node:crypto'
import { Refusal } from '../refusal'
import type { Member } from './member'
import { minute } from './time'
import type { World } from './world'

/** A WeChat account whose sign-in waits for a mobile number. */
export interface PendingWechat {
  openid: string
  expires_at: number
}

export function holdWechat(world: World, openid: string): string {
  const token = randomUUID()
  world.pendingWechats.set(token, { openid, expires_at: world.now() + 10 * minute })
  return token
}

export function heldWechat(world: World, token: string): string {
  const pending = world.pendingWechats.get(token)
  if (!pending || pending.expires_at <= world.now()) {
    throw new Refusal('微信绑定凭证已失效，请重新微信登录')
  }
  return pending.openid
}

/** Binds an account of WeChat or Apple; one account never opens two members. */
export function bindAccount(
  world: World,
  member: Member,
  kind: 'wx_openid' | 'apple_user',
  account: string,
): void {
  const owner = world.members.find((candidate) => candidate[kind] === account)
  if (owner && owner.id !== member.id) throw new Refusal('该账号已绑定其他手机号')
  member[kind] = account
}
