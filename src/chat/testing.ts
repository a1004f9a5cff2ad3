import { vi } from 'vitest'
import { sendRequest } from '@/shell/http'
import { openSocket, type SocketEvents } from '@/shell/socket'
import {
  ping,
  type ChatCalls,
  type ConversationRecord,
  type ImUser,
  type ImUserId,
  type LiveAnswer,
  type LiveStart,
  type MessageRecord,
} from './protocol'
import { ChatCloudError } from './types'

type Answers = {
  [N in keyof ChatCalls]?: (
    asked: ChatCalls[N]['asked'],
    token: string,
  ) => ChatCalls[N]['answer'] | Promise<ChatCalls[N]['answer']>
}

export const me = 'me' as ImUserId
export const friend = 'friend' as ImUserId
export const withFriend = 'single_friend_me'

export const user = (id: ImUserId): ImUser => ({ _id: id, nickname: `名${id}`, avatar_file: null })

export function messageAt(create_time: number, more: Partial<MessageRecord> = {}): MessageRecord {
  return {
    _id: `m${create_time}`,
    client_id: `c${create_time}`,
    conversation_id: withFriend,
    from_uid: friend,
    to_uid: me,
    type: 'text',
    body: String(create_time),
    client_create_time: create_time,
    create_time,
    ...more,
  }
}

export function conversationAt(time: number, more: Partial<ConversationRecord> = {}): ConversationRecord {
  return {
    id: withFriend,
    friend_uid: friend,
    title: '朋友',
    avatar_file: null,
    note: '',
    time,
    unread_count: 0,
    hidden: false,
    leave: false,
    ...more,
  }
}

const usual: Answers = {
  start: () => ({ user: user(me), unread: 0, event: 0 }),
  unreadCounts: () => ({ total: 0, conversations: [] }),
  conversations: () => [],
  messages: () => [],
  users: ({ ids }) => ids.map(user),
}

/** Plays the cloud for a test that mocks the shell's requests and sockets. It hears no heartbeat. */
export function playCloud(answers: Answers = {}) {
  const asked: string[] = []
  const sockets = new Set<SocketEvents>()
  const connections: LiveStart[] = []

  vi.mocked(sendRequest).mockImplementation(async ({ url, data, headers }) => {
    const name = url.replace(/^.*\/chat\//, '') as keyof ChatCalls
    asked.push(name)
    const answer = { ...usual, ...answers }[name] as ((asked: unknown, token?: string) => unknown) | undefined
    const reply = async () => ({ errCode: 0, data: await answer?.(data, headers?.Authorization) })
    const body = await reply().catch((error: unknown) => {
      if (error instanceof ChatCloudError) return { errCode: error.code, errMsg: error.message }
      throw error
    })
    return { statusCode: 200, headers: {}, data: JSON.parse(JSON.stringify(body)) }
  })
  vi.mocked(openSocket).mockImplementation((_address, events) => {
    sockets.add(events)
    queueMicrotask(() => events.onOpen?.())
    return {
      send(text) {
        if (text === ping) return
        connections.push(JSON.parse(text))
        events.onMessage(JSON.stringify({ ready: 0 }))
      },
      close: () => sockets.delete(events),
    }
  })
  return {
    /** The names of all calls. */
    asked,
    /** With what each live connection began. */
    connections,
    say(answer: LiveAnswer) {
      for (const { onMessage } of [...sockets]) onMessage(JSON.stringify(answer))
    },
  }
}
