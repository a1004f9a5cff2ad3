import { settings } from '@/settings'
import { ShellError } from '@/shell/errors'
import { sendRequest, unreachable, type HttpRequest } from '@/shell/http'
import { withToken } from './identity'
import type { ChatCalls, ChatReply } from './protocol'
import { ChatCloudError } from './types'

type CallName = keyof ChatCalls

const patience = 15_000

export const cloudAddress = (path: string) => `${settings.chatOrigin}/chat/${path}`

/** What lies between the phone and the cloud answers too, but never with a code. */
export async function replyTo<T>(request: HttpRequest): Promise<T> {
  const { data } = await sendRequest(request)
  const { errCode, errMsg, data: answer } = (data || {}) as Partial<ChatReply<T>>
  if (typeof errCode !== 'number') throw new ShellError('chat:fail no reply', unreachable)
  if (errCode !== 0) throw new ChatCloudError(errCode, errMsg ?? '')
  return answer as T
}

/** Asks once, as somebody who need not be the signed-in member. */
export function ask<N extends CallName>(
  name: N,
  asked: ChatCalls[N]['asked'],
  token = '',
): Promise<ChatCalls[N]['answer']> {
  return replyTo({
    url: cloudAddress(name),
    method: 'POST',
    data: asked,
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: token }) },
    timeout: patience,
  })
}

export function call<N extends CallName>(
  name: N,
  asked: ChatCalls[N]['asked'],
): Promise<ChatCalls[N]['answer']> {
  return withToken((token) => ask(name, asked, token), patience)
}
