/*
 * Keeps one object per conversation id and the list that is shown of them. Records from pages,
 * live events and the member's own sending are handed to `list`, and its `keep` callback merges
 * them into the object that `objectOf` finds or makes. `get` looks among these objects first, then
 * in the cloud, and last makes a temporary conversation. On `chat.forget` the objects go; on
 * `chat.restart` the gap is noted in each of them and the open one is read again.
 */
import { computed } from 'vue'
import { ShellError } from '@/shell/errors'
import { on } from '@/shell/events'
import { call } from './calls'
import { newConversation, type OwnConversation } from './conversation'
import { isReadable } from './messageTypes'
import { noteOf } from './notes'
import { singleConversationId, type ConversationRecord, type ImUserId } from './protocol'
import { cloudRecords } from './records'
import { noteMember, state } from './state'
import type { ChatPackage, ImMessage } from './types'
import { refreshUnread, unreadConversations } from './unread'
import { loadUser, noteUsers } from './users'

/** Pages hold on to these, whatever happens to the list. */
const objects = new Map<string, OwnConversation>()
/**
 * Ids that `find` hides although their objects stay. A new record or a temporary conversation
 * takes an id out again.
 */
const removed = new Set<string>()

/** What is new of a conversation, or all of it. */
type News = Pick<ConversationRecord, 'id'> & Partial<ConversationRecord>

const list = cloudRecords<News, OwnConversation>({
  idOf: ({ id }) => id,
  keep(record) {
    removed.delete(record.id)
    noteUsers([record.user_info])
    // Merging into the same object lets a partial record, such as the one from `noteSent`, leave
    // the other fields as they were.
    return Object.assign(objectOf(record.id), record, { is_temp: false })
  },
  readPage: (last, limit) => call('conversations', { before: last?.time, limit }),
})

on('chat.forget', () => {
  objects.clear()
  removed.clear()
})

on('chat.restart', (tasks) => {
  // The gap has to be noted first, since `catchUp` starts the open chat's messages before it waits
  // for anything. Its promise is pushed during the event, because `restartFrom` waits for the
  // tasks right after it.
  for (const { msg } of objects.values()) msg.noteGap()
  tasks.push(catchUp())
})

async function catchUp(): Promise<void> {
  const open = find(state.currentConversationId)
  await Promise.all([refreshUnread(), open && load(open.id), open?.msg.start()])
  // The member has read on the screen what came.
  if (open && open.id === state.currentConversationId) await open.clearUnreadCount()
}

on('chat.live.conversation', ({ conversation }) => list.put(conversation))

export const putConversation = list.put

function objectOf(id: string): OwnConversation {
  const known = objects.get(id)
  if (known) return known
  const conversation = newConversation(id, {
    clearUnreadCount: () => clearUnread(conversation),
    hide: async () => {
      // The cloud is asked first, so a refused change leaves the row visible.
      await changeRecord(id, { hidden: true })
      conversation.hidden = true
      list.noteChange(id)
    },
  })
  objects.set(id, conversation)
  return conversation
}

async function clearUnread(conversation: OwnConversation): Promise<void> {
  const { id, unread_count } = conversation
  if (!unread_count) return
  const isSame = noteMember()
  // The count falls before the cloud answers, so a second call meanwhile finds 0 and asks nothing.
  conversation.unread_count = 0
  list.noteChange(id)
  try {
    await changeRecord(id, { unread_count: 0 })
  } catch (error) {
    // After a failure a count of 3 comes back only if it is still 0. Where a live event has set it
    // to 1 meanwhile, the 1 stays, and another member's count isn't touched.
    if (isSame()) conversation.unread_count ||= unread_count
    throw error
  }
}

function changeRecord(id: string, change: { hidden?: boolean; unread_count?: 0 }): Promise<null> {
  return call('changeConversation', { id, ...change })
}

export function find(id: string): OwnConversation | undefined {
  return removed.has(id) ? undefined : objects.get(id)
}

const readRecord = (id: string) => call('conversations', { conversation_id: id, limit: 1 })

async function load(id: string): Promise<OwnConversation | undefined> {
  const [record] = await list.load(() => readRecord(id))
  return record && objectOf(id)
}

const idWith = (friend: ImUserId) => singleConversationId(state.currentUser._id!, friend)

async function get(which: { user_id: ImUserId } | { conversation_id: string }): Promise<OwnConversation> {
  const id = 'conversation_id' in which ? which.conversation_id : idWith(which.user_id)
  return find(id) ?? (await load(id)) ?? (await temporary(id))
}

async function temporary(id: string): Promise<OwnConversation> {
  const friend = friendIn(id)
  if (!friend) throw new ShellError('chat:fail no conversation', '会话不存在')
  const user = await loadUser(friend)
  removed.delete(id)
  // `is_temp` is left alone, so a new object stays temporary until `keep` gets a record for it.
  return Object.assign(objectOf(id), {
    friend_uid: friend,
    user_info: user,
    title: user?.nickname ?? '',
    avatar_file: user?.avatar_file ?? null,
  })
}

/** The id names both people, and the member is one of them. */
function friendIn(id: string): ImUserId | undefined {
  const own = state.currentUser._id!
  const people = id.replace(/^single_/, '')
  // With the own id `a`, `single_a_b` gives the candidates `b` and `a_b`. The one whose
  // conversation id comes out the same is the friend; if neither does, there is none.
  const others = [people.replace(`${own}_`, ''), people.replace(`_${own}`, '')] as ImUserId[]
  return others.find((other) => idWith(other) === id)
}

/** The row follows at once, even while no live events come. */
export function noteSent(message: ImMessage, create_time: number): void {
  const conversation = find(message.conversation_id)
  // A conversation already at time 5 ignores a message of time 5 or earlier, so a late answer
  // can't put an older note over a newer one.
  if (!conversation || !isReadable(message) || conversation.time >= create_time) return
  list.put({ id: conversation.id, note: noteOf(message), time: create_time, hidden: false })
}

/** Each time is read once: what is reactive is slow to compare a thousand times. */
const loaded = computed(() => {
  const times = new Map(list.all().map((conversation) => [conversation, conversation.time]))
  return [...times.keys()].sort((one, other) => times.get(other)! - times.get(one)!)
})

export const conversations: ChatPackage['conversations'] = {
  get loaded() {
    return loaded.value
  },
  get hasMore() {
    return list.hasMore.value
  },
  idWith,
  get,
  find,
  remove(id) {
    // Pages that hold the object keep it, but `find` no longer gives it out.
    removed.add(id)
    list.drop(id)
  },
  load,
  loadMore: list.loadMore,
  reset: list.reset,
  refreshUnread,
  get hasUnloadedUnread() {
    return unreadConversations().some((id) => !list.find(id))
  },
  async loadUnread() {
    const limit = 100
    let page: News[]
    let before: number | undefined
    do {
      // A full page may have a successor, so 250 unread conversations take pages of 100, 100 and
      // 50. After exactly 100 one more read finds the end.
      page = await list.load(() => call('conversations', { isUnread: true, before, limit }))
      before = page.at(-1)?.time
    } while (page.length === limit)
  },
  record: async (id) => (await readRecord(id))[0],
  async addRecord(friend) {
    await call('addConversation', { friend_uid: friend })
  },
  async changeRecord(id, change) {
    await changeRecord(id, change)
  },
}
