import type { ChatCalls, ChatReply, ImUserId, LiveAnswer, LiveEvent } from '@/chat/protocol'
import type { startBackend } from '../testing'

type TestedBackend = ReturnType<typeof startBackend>

export async function askChat<Name extends keyof ChatCalls>(
  { app }: TestedBackend,
  name: Name,
  asked: ChatCalls[Name]['asked'],
  token = '',
): Promise<ChatReply<ChatCalls[Name]['answer']>> {
  const request = { method: 'POST', headers: { Authorization: token }, body: JSON.stringify(asked) }
  return (await app.request(`/chat/${name}`, request)).json()
}

export const signInRequest = (token: string, id: number) => ({
  token,
  authorization: `Bearer ${token}`,
  client_from: 'app,android,1.0.0',
  user_id: String(id) as ChatCalls['signIn']['asked']['user_id'],
})

/** A seeded member with a phone that is signed in to the chat. */
export async function joinChat(backend: TestedBackend, member: string) {
  const server = await backend.as(member)
  const { data } = await askChat(backend, 'signIn', signInRequest(server.token, server.id))
  const { token } = data!.newToken

  const ask = <Name extends keyof ChatCalls>(name: Name, asked: ChatCalls[Name]['asked']) =>
    askChat(backend, name, asked, token)
  async function get<Name extends keyof ChatCalls>(name: Name, asked: ChatCalls[Name]['asked']) {
    const { errCode, errMsg, data } = await ask(name, asked)
    if (errCode) throw new Error(`${name}: ${errMsg}`)
    return data as ChatCalls[Name]['answer']
  }

  /** Connects the phone; `events` holds what it has heard since. */
  function listen(after = 0) {
    const socket = backend.connect('/chat/live')
    const answers = () => socket.heard.map((text) => JSON.parse(text) as LiveAnswer)
    socket.say(JSON.stringify({ token, after }))
    return {
      ...socket,
      answers,
      events: () => answers().flatMap((answer): LiveEvent[] => ('event' in answer ? [answer.event] : [])),
    }
  }

  const id = (await get('start', {})).user._id
  return { server, token, id, ask, get, listen }
}

export type ChatMember = Awaited<ReturnType<typeof joinChat>>

let written = 0

/** What a phone sends for a text. */
export const textTo = (
  conversation_id: string,
  to: { to_uid: ImUserId } | { group_id: string },
  body = '你好',
) => ({
  client_id: `test ${++written}`,
  conversation_id,
  ...to,
  type: 'text',
  body,
  client_create_time: 1,
})
