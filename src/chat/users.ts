import { shallowReactive } from 'vue'
import { on } from '@/shell/events'
import { withoutTurns } from '@/shell/signs'
import { call } from './calls'
import type { ImUser, ImUserId } from './protocol'
import type { ChatPackage } from './types'

const known = shallowReactive(new Map<ImUserId, ImUser>())
const asked = new Set<ImUserId>()
/** Answers for all people who were asked for at the same moment. */
let batch: { ids: Set<ImUserId>; answer: Promise<void> } | undefined

on('chat.forget', () => {
  known.clear()
  asked.clear()
})

/** Rows that show a person are drawn again only when there is something new. Deleted people have an empty record. */
export function noteUsers(users: readonly (ImUser | undefined)[]): void {
  for (const user of users) {
    if (!user?._id) continue
    const shown = { ...user, nickname: withoutTurns(user.nickname ?? '') }
    if (!isKnown(shown)) known.set(shown._id, shown)
  }
}

function isKnown({ _id, nickname, avatar_file }: ImUser): boolean {
  const user = known.get(_id)
  return user !== undefined && user.nickname === nickname && user.avatar_file?.url === avatar_file?.url
}

export async function loadUser(id: ImUserId): Promise<ImUser | undefined> {
  if (!batch) {
    const ids = new Set<ImUserId>()
    const answer = Promise.resolve().then(async () => {
      batch = undefined
      noteUsers(await call('users', { ids: [...ids] }))
    })
    batch = { ids, answer }
  }
  batch.ids.add(id)
  await batch.answer
  return known.get(id)
}

function find(id: ImUserId): ImUser | undefined {
  const user = known.get(id)
  if (!user && id && !asked.has(id)) {
    asked.add(id)
    // Whoever asks next tries again.
    loadUser(id).catch(() => asked.delete(id))
  }
  return user
}

export const users: ChatPackage['users'] = {
  find,
  load: loadUser,
  note: noteUsers,
  chatIdOf: (user_id) => call('chatIdOf', { user_id }),
  businessIdOf: (user_id) => call('businessIdOf', { user_id }),
}
