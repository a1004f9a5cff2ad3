import { chat, type SignIn } from '@/chat'
import { getPushClientId } from '@/services/push/clientId'
import { clientTag } from '@/services/request/headers'
import { serverTime } from '@/services/request/serverClock'
import { withTimeout } from '@/services/timeLimit'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { appInfo, deviceInfo } from '@/shell/device'
import { emit } from '@/shell/events'
import { store } from '@/store'
import { withCloudText } from './cloudText'
import { withChatTimeout } from './deadline'
import { forgetImUserIds, rememberImUserId } from './identity'
import { initialize, isSignedIn } from './initialize'
import { noteMember, type NotedMember } from './member'
import { imState } from './state'

/** Until a sign-in that failed is tried again. */
const retryPause = 20_000

/** Somebody signed in or out meanwhile. */
export class ImLoginCancelledError extends Error {
  constructor() {
    super('IM 登录已取消')
    this.name = 'ImLoginCancelledError'
  }
}

interface SignInRun {
  isCurrent(): boolean
  signedIn: Promise<void>
  /** With the first conversations. */
  synced: Promise<void>
}

let running: SignInRun | undefined

/** Callers share one sign-in, but never one that was begun for another member. */
export async function login({ force = false, waitForSync = true } = {}): Promise<void> {
  const member = noteMember()
  if (!member.id || !store.state.session.accessToken) {
    throw new Error('IM 登录缺少业务 Token 或用户 ID')
  }
  if (!force && imState.ready && imState.businessUserId === member.id) return
  if (!running?.isCurrent()) running = beginSignIn(member)
  await (waitForSync ? running.synced : running.signedIn)
}

/** What each step that needs the chat begins with. */
export async function ensureReady(): Promise<true> {
  if (!isSignedIn()) throw new Error('请先登录')
  if (!imState.ready) await login({ waitForSync: false })
  // Without it the chat doesn't know who writes.
  if (!chat.state.currentUser._id) await memberData()
  return true
}

function beginSignIn(member: NotedMember): SignInRun {
  if (imState.businessUserId && imState.businessUserId !== member.id) {
    forgetMember()
    chat.identity.clear()
  }
  Object.assign(imState, { loggingIn: true, error: null })
  // When a token is renewed the list stands already, and members keep their place in it.
  const hasList = imState.businessUserId === member.id
  const signedIn = signIn(member)
  const synced = signedIn.then(() => (hasList ? undefined : loadFirstConversations()))
  const run = { isCurrent: member.isCurrent, signedIn, synced }
  const end = () => {
    if (running !== run) return
    running = undefined
    imState.loggingIn = false
  }
  synced.then(end, (error) => {
    reportScopedError(error, 'im.loginSync')
    end()
  })
  return run
}

async function signIn(member: NotedMember): Promise<void> {
  const checkMember = () => {
    if (!member.isCurrent()) throw new ImLoginCancelledError()
  }
  try {
    await initialize(() => login({ force: true }).catch(() => {}))
    const identity = await askForIdentity(member)
    checkMember()
    chat.identity.store(identity)
    // Not needed yet: the chat sets the member's data when they arrive.
    await memberData().catch(() => {})
    checkMember()
    const { _id } = chat.state.currentUser
    if (_id) rememberImUserId(member.id, _id)
    Object.assign(imState, { businessUserId: member.id, ready: true })
    emit('im.ready')
  } catch (error) {
    checkMember()
    Object.assign(imState, { ready: false, error })
    setTimeout(() => signInAfter(error, member), retryPause)
    throw error
  }
}

/**
 * Tries again even if the member opens no chat, so that they hear of new messages. Does nothing where somebody else has
 * tried since: that has replaced the error.
 */
function signInAfter(error: unknown, { isCurrent }: NotedMember): void {
  if (isCurrent() && imState.error === error) login().catch(() => {})
}

/** The app's own token can be renewed while the cloud still looks at the one before. */
async function askForIdentity(member: NotedMember): Promise<{ token: string; expiresAt: number }> {
  const { accessToken } = store.state.session
  try {
    return await withCloudText(chat.signIn(await signInRequest(member)), 'IM 登录失败')
  } catch (error) {
    const isRenewed = store.state.session.accessToken !== accessToken
    if (isRenewed && member.isCurrent()) return askForIdentity(member)
    throw error
  }
}

async function signInRequest({ id }: NotedMember): Promise<SignIn> {
  const push_clientid = await getPushClientId()
  const phone = { device_id: deviceInfo().deviceId, push_clientid, appid: appInfo().appId }
  return {
    token: store.state.session.accessToken,
    authorization: store.getters['session/authorization'],
    client_from: clientTag(),
    user_id: id,
    ...(push_clientid && { mainAppInfo: phone }),
  }
}

const memberData = () => withChatTimeout(() => chat.whenLoaded(), undefined, 8000)

async function loadFirstConversations(): Promise<void> {
  chat.conversations.reset()
  await chat.conversations.loadMore()
}

/** Never fails, and waits three seconds at most. */
export async function logout(): Promise<void> {
  const { token, expiresAt } = chat.identity.stored()
  const isLive = token !== '' && expiresAt > serverTime()
  // It takes the token along, which goes at once: whoever signs in meanwhile stores another one.
  const leaving = isLive && withTimeout(() => chat.signOutDevice(), 'IM 设备退出超时', 3000)
  forgetMember()
  chat.identity.clear()
  try {
    await leaving
  } catch (error) {
    reportScopedError(error, 'im.logoutDevice')
  }
}

function forgetMember(): void {
  running = undefined
  Object.assign(imState, { loggingIn: false, ready: false, error: null, businessUserId: '' })
  forgetImUserIds()
}
