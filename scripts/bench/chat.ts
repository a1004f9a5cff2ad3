/*
 * Runs the app's own chat code in Node.js against the backend in the same process, with no network
 * between them. The function carry takes the place of fetch and decides which calls fail, and
 * liveSockets supplies the live connections. Both work on one world, and a call that is cut also
 * closes the open sockets. The browser's globals have to stand before the chat is imported, and
 * the first sign-in comes before the wait for it to load.
 */
import { Window } from 'happy-dom'
import { createBackend, socketServers } from '../../backend'
import type { SocketListener } from '../../backend/sockets'
import type { World } from '../../backend/world'
import { accountOf } from '../../backend/world/chat/accounts'
import { endToken, inboxOf } from '../../backend/world/chat/inbox'
import { deliver, messagesIn } from '../../backend/world/chat/messages'
import { openToken } from '../../backend/world/chat/tokens'
import type { ImUserId } from '../../src/chat/protocol'

const settings = {
  signingKey: 'key',
  storageDomain: 'storage.example',
  storageBucket: 'media',
  storageRegion: 'oss-cn-guangzhou',
}

/** With every so many cuts the sign-in ends as well. */
const cutsPerSignIn = 5

/**
 * A member writes so many messages while a friend answers each, and the connection is cut so many times: a call
 * doesn't arrive or loses its answer, and live events are lost. Answers what the member's phone shows in the end, and
 * what the cloud keeps.
 */
export async function chatThroughCuts(messages: number, cuts: number) {
  const { app, worldNamed } = createBackend({ now: Date.now, seed: 1, settings })
  const world = worldNamed()
  // The newest members have written to nobody yet.
  const people = world.members.all().slice(-2)
  const [me, friend] = people.map((member) => accountOf(world, member)) as [ImUserId, ImUserId]
  inboxOf(world, me)

  let answers = 0
  let calls = 0
  let cutsLeft = cuts
  let token = ''
  const sockets = liveSockets(world)
  // For 100 messages and 10 cuts every 10th call is cut. With fewer messages than cuts the
  // quotient would be 0, and a remainder by 0 is NaN, so no call would be cut at all.
  const callsPerCut = Math.max(2, Math.floor(messages / cuts))

  function letFriendAnswer(conversation_id: string): void {
    // The number counts answers, not messages: sends may end in any order, and the answers still
    // run 0, 1, 2 as they are delivered.
    const body = `answer ${answers++}`
    const record = { client_id: body, conversation_id, from_uid: friend, to_uid: me, type: 'text', body }
    deliver(world, { ...record, client_create_time: Date.now() })
  }

  async function carry(path: string, request: RequestInit): Promise<Response> {
    const isCut = path.endsWith('sendMessage') && ++calls % callsPerCut === 0 && cutsLeft > 0
    if (!isCut) return app.request(path, request)
    cutsLeft--
    // Of 10 cuts, 9 are left after the first: odd, so the cloud gets the message and only its
    // answer is lost. At 8 the call never arrives. The sign-in ends at 5 and at 0.
    if (cutsLeft % 2) await app.request(path, request)
    if (cutsLeft % cutsPerSignIn === 0) endToken(world, token)
    sockets.cut()
    throw new TypeError('The connection was cut')
  }

  pretendBrowser({ fetch: carry, WebSocket: sockets.WebSocket })
  // Imported here and not at the top, as a static import would run before the globals are in
  // place.
  const { chat, messageStates } = await import('../../src/chat')
  const signIn = () => {
    const opened = openToken(world, me)
    token = opened.token
    chat.identity.store({ token, expiresAt: opened.expires_at })
  }
  await chat.initialize({ isSignedIn: () => true })
  chat.onTokenExpired(signIn)
  signIn()
  await chat.whenLoaded()
  const { id, msg } = await chat.conversations.get({ user_id: friend })
  await msg.start()

  const started = Date.now()
  // Each callback runs up to its first await at once, so the messages are added in order before
  // the friend answers any.
  const sending = Array.from({ length: messages }, async (_, index) => {
    const message = msg.add({
      conversation_id: id,
      from_uid: me,
      to_uid: friend,
      type: 'text',
      body: `message ${index}`,
      client_create_time: Date.now(),
      state: messageStates.sending,
    })
    await chat.messages.send(message)
    letFriendAnswer(id)
  })
  await Promise.all(sending)
  const kept = messagesIn(world, me, id).map(({ body }) => body)
  while (msg.loaded.length < kept.length) await new Promise((resolve) => setTimeout(resolve, 10))
  const seconds = (Date.now() - started) / 1000
  const shown = msg.loaded.map(({ body }) => body)
  chat.identity.clear()
  return { shown, kept, seconds, cuts: cuts - cutsLeft }
}

function pretendBrowser(network: object): void {
  const window = new Window({ url: 'http://localhost' })
  const { document, localStorage, navigator } = window
  const parts = { window, document, localStorage, navigator, ...network }
  // Node.js lets nobody assign to some of them.
  for (const [name, value] of Object.entries(parts)) {
    Object.defineProperty(globalThis, name, { value, configurable: true })
  }
}

/** Carries live connections to the cloud without a network, until they are cut. */
function liveSockets(world: World) {
  const open = new Set<LocalSocket>()

  class LocalSocket {
    static readonly OPEN = 1
    readyState = 0
    onopen?: (() => void) | null
    onmessage?: ((event: { data: string }) => void) | null
    onclose?: (() => void) | null
    private readonly cloud: SocketListener

    constructor() {
      this.cloud = socketServers['/chat/live']!(
        {
          // Looked up when the event is due, not when it is sent: what is still queued at a cut
          // gets lost. The delay also lets the constructor add the socket first.
          send: (data) => queueMicrotask(() => open.has(this) && this.onmessage?.({ data })),
          close: () => this.close(),
        },
        world,
        new URLSearchParams(),
      )
      open.add(this)
      queueMicrotask(() => {
        this.readyState = LocalSocket.OPEN
        this.onopen?.()
      })
    }

    send(text: string): void {
      if (open.has(this)) this.cloud.onMessage(text)
    }

    close(): void {
      // Deleting first makes a second close do nothing, even if the cloud closes the socket from
      // its own onClose.
      if (!open.delete(this)) return
      this.cloud.onClose?.()
      queueMicrotask(() => this.onclose?.())
    }
  }

  return {
    WebSocket: LocalSocket,
    // The onclose handlers run later, as microtasks, so a socket that one of them opens is not
    // caught by this loop.
    cut: () => open.forEach((socket) => socket.close()),
  }
}
