import { shallowReactive } from 'vue'
import { chat, type GroupMember, type ImUserId } from '@/chat'
import { sanitizeSecureMediaUrl } from '@/services/media/imageUrls'
import { defaultAvatarPath } from '@/services/media/pictures'
import { avatarUrlOf } from '@/services/media/records'

/** Of whom a group's avatar is made. */
export interface GroupAvatarMember {
  id: ImUserId
  /** An address, or a file of the chat's cloud. */
  src: string
}

interface Query {
  answer: Promise<GroupAvatarMember[]>
  expiresAt: number
}

const mostFaces = 9
const queriesAtOnce = 3
const freshFor = 60_000

const queries = new Map<string, Query>()
const waiting: (() => void)[] = []
let running = 0

/** The last answer for each group: rows that come back on the screen begin with it. */
const known = shallowReactive(new Map<string, GroupAvatarMember[]>())

const keyOf = (...parts: unknown[]) => JSON.stringify([chat.state.currentUser._id, ...parts])

export function pickGroupMemberAvatars(members: readonly Pick<GroupMember, 'user'>[]): GroupAvatarMember[] {
  const faces = new Map(members.map(({ user }) => [user._id, { id: user._id, src: avatarUrlOf(user) }]))
  return [...faces.values()].slice(0, mostFaces)
}

/** Reactive. Nobody until `loadGroupMemberAvatars` has answered once. */
export const knownGroupMemberAvatars = (groupId: string): readonly GroupAvatarMember[] =>
  known.get(keyOf(groupId)) ?? []

/** Who stands first in a group. All who ask within a minute share an answer, unless people have come or gone. */
export function loadGroupMemberAvatars(groupId: string, memberCount = 0): Promise<GroupAvatarMember[]> {
  if (!chat.state.currentUser._id || !groupId) return Promise.resolve([])
  const key = keyOf(groupId, memberCount)
  const fresh = queries.get(key)
  if (fresh && fresh.expiresAt > Date.now()) return fresh.answer
  for (const [other, { expiresAt }] of queries) if (expiresAt <= Date.now()) queries.delete(other)
  const shownKey = keyOf(groupId)
  const query: Query = { answer: inLine(() => readFaces(groupId, shownKey)), expiresAt: Infinity }
  queries.set(key, query)
  query.answer.then(
    () => (query.expiresAt = Date.now() + freshFor),
    () => queries.delete(key),
  )
  return query.answer
}

/** A list of groups must not keep the messages waiting. */
async function inLine<T>(task: () => Promise<T>): Promise<T> {
  if (running === queriesAtOnce) await new Promise<void>((go) => waiting.push(go))
  else running++
  try {
    return await task()
  } finally {
    const next = waiting.shift()
    if (next) next()
    else running--
  }
}

/** `shownKey` names the member who asks and the group. */
async function readFaces(groupId: string, shownKey: string): Promise<GroupAvatarMember[]> {
  const check = () => {
    if (keyOf(groupId) !== shownKey) throw new Error('聊天账号已切换')
  }
  check()
  const members = await chat.groups.members(groupId, { limit: mostFaces })
  check()
  const faces = pickGroupMemberAvatars(members)
  known.set(shownKey, faces)
  return faces
}

/** Addresses that can be shown. */
export function resolveTempAvatars(sources: readonly string[]): Promise<string[]> {
  return Promise.all(
    sources.slice(0, mostFaces).map(async (source) => {
      const url = await chat.files.urlOf(source).catch(() => '')
      return sanitizeSecureMediaUrl(url, defaultAvatarPath)
    }),
  )
}
