/*
 * Serves the chat's calls over HTTP and takes in its files. A request passes through reply, which
 * wraps the result or a Refusal as JSON, and answerTo, which finds the caller by token and hands
 * the call to the module that answers it. signIn is the one named call that works without a chat
 * token, since it gives one out for a valid session of the app.
 */
import { randomUUID } from 'node:crypto'
import { tokenExpired, type ChatCalls, type ImUserId } from '@/chat/protocol'
import type { Backend, Call } from '../api/context'
import { bodyOf, textOf, type Fields } from '../api/fields'
import { meetTrouble } from '../local/trouble'
import { Refusal } from '../refusal'
import { accountOf } from '../world/chat/accounts'
import { endToken, inboxOf } from '../world/chat/inbox'
import { holderOf, openToken } from '../world/chat/tokens'
import { validSession } from '../world/session'
import { accountCalls } from './accountCalls'
import { tokenOf, type Answerers } from './call'
import { conversationCalls } from './conversationCalls'
import { friendCalls } from './friendCalls'
import { groupCalls } from './groupCalls'
import { messageCalls } from './messageCalls'

/**
 * The three names left out are handled in answerTo, because they need the request itself or its
 * token. The type demands all the others, so a call without an answerer fails to compile.
 */
const calls: Omit<Answerers, 'signIn' | 'signOutDevice' | 'fileUrl'> = {
  ...accountCalls,
  ...conversationCalls,
  ...friendCalls,
  ...groupCalls,
  ...messageCalls,
}

/** The chat's cloud, apart from its live connection. */
export function chatCloud(app: Backend): void {
  const troubled = meetTrouble(({ code, message, data }) => ({ errCode: code, errMsg: message, data }))
  app.use('/chat/*', troubled)
  app.put('/chat/files/:path{.+}', (c) => reply(c, keepFile))
  app.post('/chat/:name', (c) => reply(c, answerTo))
}

async function reply(c: Call, answer: (c: Call) => Promise<unknown>) {
  try {
    return c.json({ errCode: 0, data: await answer(c) })
  } catch (error) {
    // A Refusal is an expected outcome and goes out with its own code and message. Anything else
    // is thrown on.
    if (error instanceof Refusal) return c.json({ errCode: error.code, errMsg: error.message })
    throw error
  }
}

async function answerTo(c: Call) {
  const { world } = c.var
  const name = c.req.param('name') ?? ''
  const asked = await bodyOf(c)
  // This has to come before callerOf, which would refuse a phone that has no token yet.
  if (name === 'signIn') return signIn(c, asked)
  const me = callerOf(c)
  // JSON drops a field that is undefined, so null keeps data in the answer.
  if (name === 'signOutDevice') return endToken(world, tokenOf(c)) ?? null
  if (name === 'fileUrl') return `${world.storageOrigin}/${textOf(asked.fileID).replace(fileScheme, '')}`
  // Only the table's own names count. A plain lookup would also find inherited ones such as
  // “toString”.
  if (!Object.hasOwn(calls, name)) throw new Refusal(`The chat has no ${name}`, 404)
  return calls[name as keyof typeof calls](world, me, asked)
}

function callerOf(c: Call): ImUserId {
  const user = holderOf(c.var.world, tokenOf(c))
  if (!user) throw new Refusal('聊天登录已过期', tokenExpired)
  return user
}

/** Only the app server knows who has signed in. */
function signIn({ var: { world } }: Call, { token, user_id }: Fields): ChatCalls['signIn']['answer'] {
  const member = world.members.get(validSession(world, textOf(token))?.member_id)
  // The session alone isn't enough: the user_id sent along must belong to the same member. It is
  // compared as text.
  if (!member || String(member.id) !== textOf(user_id)) throw new Refusal('登录状态已失效，请重新登录', 401)
  const user = accountOf(world, member)
  inboxOf(world, user)
  const opened = openToken(world, user)
  return { newToken: { token: opened.token, tokenExpired: opened.expires_at } }
}

const fileScheme = 'cloud://'

/** Under a name that nobody can guess: whoever was sent it may read the file. */
async function keepFile(c: Call): Promise<{ fileID: string }> {
  // Called only for its refusal: without a valid token, the body isn't read and nothing is stored.
  callerOf(c)
  // Only the last part of the path is kept, without characters other than ASCII letters, digits,
  // “_”, “.” and “-”, so “a+b.png” becomes “ab.png”.
  const name = c.req.path.split('/').at(-1)?.replaceAll(/[^\w.-]/g, '')
  const key = `chat/${randomUUID()}/${name}`
  const contents = new Uint8Array(await c.req.arrayBuffer())
  await c.var.world.storage.put(key, contents, c.req.header('content-type') ?? '')
  return { fileID: `${fileScheme}${key}` }
}
