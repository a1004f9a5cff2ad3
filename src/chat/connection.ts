import { on } from '@/shell/events'
import { onAppShow } from '@/shell/lifecycle'
import { onNetworkChange } from '@/shell/network'
import { openSocket } from '@/shell/socket'
import { ask, cloudAddress } from './calls'
import { growingPauses, hurry, pause } from './comeback'
import { goOnFrom, lastEvent, restartFrom, takeEvent } from './events'
import { askForToken, expire, isExpiry, mark, pass } from './identity'
import { ping, pong, type LiveAnswer, type LiveStart } from './protocol'
import { startPulse } from './pulse'
import { forgetMember, state } from './state'
import { setAllUnread } from './unread'

/** Until the app is reminded that it has to store another token. */
const reminderPause = 20_000

interface Line {
  check(): void
  hangUp(): void
}

let line: Line | undefined
let newestRun = {}

export function watchConnection(): void {
  onNetworkChange(({ isConnected }) => (isConnected ? line?.check() : line?.hangUp()))
  onAppShow(() => line?.check())
  on('chat.forget', () => line?.hangUp())
}

/** Stays connected with the token that was just stored, until another one takes its place. */
export async function connect(): Promise<void> {
  const run = (newestRun = {})
  const { token } = pass.value!
  const isCurrent = () => newestRun === run && pass.value?.token === token
  const pauses = growingPauses()
  line?.hangUp()
  while (isCurrent()) {
    if (pass.value?.state === 'expired') {
      await pause(reminderPause)
      if (isCurrent()) askForToken()
      continue
    }
    try {
      if (pass.value?.state === 'new') await begin(token)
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
  if (pass.value?.token !== token) return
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
function stayOnLine(token: string, onReady: () => void): Promise<void> {
  return new Promise((resolve) => {
    const end = (reason: string) => {
      pulse.stop()
      socket.close(reason)
      line = undefined
      state.isConnected = false
      resolve()
    }
    const ready = () => {
      state.isConnected = true
      onReady()
      hurry()
    }
    const socket = openSocket(cloudAddress('live'), {
      onOpen: () => socket.send(JSON.stringify({ token, after: lastEvent() } satisfies LiveStart)),
      onMessage(text) {
        pulse.heard()
        if (text === ping) socket.send(pong)
        if (text === ping || text === pong) return
        const answer = JSON.parse(text) as LiveAnswer
        if ('ready' in answer) ready()
        else if ('restart' in answer) {
          restartFrom(answer.restart).catch(() => end('restart failed'))
          ready()
        } else if ('expired' in answer) {
          expire(token)
          end('token expired')
        } else if (!takeEvent(answer)) end('events missed')
      },
      onClose: () => end('closed'),
    })
    const pulse = startPulse(
      () => socket.send(ping),
      () => end('silence'),
    )
    line = { check: pulse.beat, hangUp: () => end('hung up') }
  })
}
