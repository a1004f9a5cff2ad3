import { ShellError } from '@/shell/errors'
import { emit } from '@/shell/events'
import { readValue, writeValue } from '@/shell/storage'
import { tokenExpired } from './protocol'
import { noteMember } from './state'
import { ChatCloudError } from './types'

declare module '@/shell/events' {
  interface AppEvents {
    /** The chat's token holds no longer: the app has to store another one. */
    'chat.tokenExpired': undefined
  }
}

export interface Identity {
  token: string
  expiresAt: number
}

/** A new token is tried first: it tells who is signed in now. */
interface Pass {
  token: string
  state: 'new' | 'valid' | 'expired'
}

const storageKey = 'im:identity'

/** Timers can't wait longer. */
const longestWait = 2 ** 31 - 1

let pass: Pass | undefined
/** Checks of those who wait for another state of things. */
const waiting = new Set<() => void>()

export const currentPass = () => pass

function changePass(next: Pass | undefined): void {
  pass = next
  for (const check of [...waiting]) check()
}

export function storedIdentity(): Identity {
  try {
    const stored = readValue(storageKey) as Partial<Identity> | null | undefined
    return { token: stored?.token ?? '', expiresAt: stored?.expiresAt ?? 0 }
  } catch {
    return { token: '', expiresAt: 0 }
  }
}

export function storeIdentity(identity: Identity): void {
  changePass(identity.token ? { token: identity.token, state: 'new' } : undefined)
  try {
    writeValue(storageKey, identity)
  } catch {
    // Without storage it lasts for this run.
  }
}

/** A token that was replaced meanwhile says nothing about the newer one. */
export function mark(token: string, state: Pass['state']): void {
  if (pass?.token === token) changePass({ token, state })
}

export const signedOut = () => new ShellError('chat:fail signed out', '聊天账号已退出')

const isDecided = () => !pass || pass.state === 'valid'

/** Waits until the member is known, or gone. */
export async function whenValid(): Promise<void> {
  if (!isDecided()) await until(isDecided, longestWait)
  if (!pass) throw signedOut()
}

/** Waits for a token that holds, while the chat connects or the app renews it. */
async function validToken(limit: number): Promise<string> {
  const isSame = noteMember()
  const isOver = () => !isSame() || isDecided()
  if (!isOver()) await until(isOver, limit)
  if (!isSame() || !pass) throw signedOut()
  return pass.token
}

function until(isSo: () => boolean, limit: number): Promise<void> {
  return new Promise((resolve, reject) => {
    const end = (settle: () => void) => {
      clearTimeout(timer)
      waiting.delete(check)
      settle()
    }
    const fail = () => reject(new ShellError('chat:fail timeout', '聊天服务连接超时，请重试'))
    const timer = setTimeout(() => end(fail), limit)
    const check = () => isSo() && end(resolve)
    waiting.add(check)
  })
}

/**
 * Runs the task with the member's token, and again with the next one when the cloud no longer takes it. What comes
 * after the member has gone is dropped.
 */
export async function withToken<T>(task: (token: string) => Promise<T>, limit: number): Promise<T> {
  const isSame = noteMember()
  for (;;) {
    const token = await validToken(limit)
    try {
      const result = await task(token)
      if (isSame()) return result
    } catch (error) {
      if (isSame() && !isExpiry(error)) throw error
    }
    if (!isSame()) throw signedOut()
    expire(token)
  }
}

export const isExpiry = (error: unknown) => error instanceof ChatCloudError && error.code === tokenExpired

/** Tells the app once for each token. */
export function expire(token: string): void {
  if (pass?.token !== token || pass.state === 'expired') return
  mark(token, 'expired')
  askForToken()
}

let isSignedIn = () => true

/** While the member is signed out of the app, nobody could get a token for them. */
export function renewOnlyWhile(condition: () => boolean): void {
  isSignedIn = condition
}

export function askForToken(): void {
  if (isSignedIn()) emit('chat.tokenExpired')
}
