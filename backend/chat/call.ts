import type { ChatCalls, ImUserId } from '@/chat/protocol'
import type { Call } from '../api/context'
import type { World } from '../world'

/** What a phone sends is only what it should be once it was looked at. */
type Unchecked<Asked> = { [Field in keyof Asked]?: unknown }

type Answerer<Name extends keyof ChatCalls> = (
  world: World,
  me: ImUserId,
  asked: Unchecked<ChatCalls[Name]['asked']>,
) => ChatCalls[Name]['answer']

export type Answerers = { [Name in keyof ChatCalls]: Answerer<Name> }

export const tokenOf = (c: Call) => c.req.header('Authorization') ?? ''

const largestPage = 1000

export function limitOf(limit: unknown): number {
  return Math.min(Math.max(1, Math.floor(Number(limit)) || 20), largestPage)
}

/** A time or another border that may be left out. */
export const borderOf = (value: unknown): number => (value === undefined ? Infinity : Number(value))

export const userOf = (value: unknown) => String(value) as ImUserId
