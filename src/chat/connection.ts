import { on } from '@/shell/events'
import { isAppVisible, onAppVisibility, whenAppVisible } from '@/shell/lifecycle'
import { onNetworkChange } from '@/shell/network'
import { ask } from './calls'
import { growingPauses, hurry, pause } from './comeback'
import { goOnFrom, lastEvent, restartFrom, takeEvent } from './events'
import { askForToken, currentPass, expire, isExpiry, mark } from './identity'
import { openLine, type Line } from './line'
import { forgetMember, state } from './state'
import { whenNothingIsUnderWay } from './underWay'
import { setAllUnread } from './unread'

/** Until the app is reminded that it has to store another token. */
const reminderPause = 20_000

let line: Line | undefined
let newestRun = {}

export function watchConnection(): void {
  onNetworkChange(({ isConnected }) => (isConnected ? line?.check() : line?.hangUp()))
  onAppVisibility((isVisible) => (isVisible ? line?.check() : void hangUpUnseen()))
  on('chat.forget', () => line?.hangUp())
  on('chat.tokenExpired', () => line?.hangUp())
}

/** The cloud sends pushes only to phones that aren't connected. */
async function hangUpUnseen(): Promise<void> {
  await whenNothingIsUnderWay()
  if (!isAppVisible()) line?.hangUp()
}

/** Stays connected with the token that was just stored, until another one takes its place. */
export async function connect(): Promise<void> {
  const run = (newestRun = {})
  const { token } = currentPass()!
  const isCurrent = () => newestRun === run && currentPass()?.token === token
  const pauses = growingPauses()
  line?.hangUp()
  while (isCurrent()) {
    if (currentPass()?.state === 'expired') {
      await pause(reminderPause)
      if (isCurrent()) askForToken()
      continue
    }
    try {
      if (currentPass()?.state === 'new') await begin(token)
      await whenAppVisible()
      if (isCurrent()) await stayOnLine(token, pauses.startOver)
    } catch (error) {
      if (isExpiry(error)) expire(token)
    }
    if (isCurrent()) await pauses.wait()
  }
}

/** Learns whose token it is. The same member keeps all that is loaded. */
async function begin(token: string): Promise<void> {
  const { user, unread, event } = await ask('start', {}, token)
  const { conversations } = unread ? await ask('unreadCounts', {}, token) : { conversations: [] }
  if (currentPass()?.token !== token) return
  const { _id: former } = state.currentUser
  if (former && former !== user._id) forgetMember()
  if (former !== user._id) {
    goOnFrom(event)
    setAllUnread(conversations)
  }
  state.currentUser = user
  mark(token, 'valid')
}

/** Resolves when the connection has ended. */
async function stayOnLine(token: string, onReady: () => void): Promise<void> {
  const own = openLine(
    () => ({ token, after: lastEvent() }),
    (answer) => {
      if ('number' in answer) {
        if (!takeEvent(answer)) own.hangUp()
      } else if ('expired' in answer) expire(token)
      else {
        if ('restart' in answer) restartFrom(answer.restart).catch(() => line?.hangUp())
        state.isConnected = true
        onReady()
        hurry()
      }
    },
  )
  line = own
  await own.ended
  if (line === own) state.isConnected = false
}
