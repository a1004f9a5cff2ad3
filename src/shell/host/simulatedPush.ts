import { shallowReactive } from 'vue'
import { deviceInfo } from '../device'
import { openSocket } from '../socket'
import type { LocalPush, PushMessage, PushService } from './push'

const retryDelay = 5000

interface Banner extends LocalPush {
  key: number
}

/** What the phone shows of this app, the newest first, until the member taps it or wipes it away. */
export const pushBanners = shallowReactive<Banner[]>([])
let lastKey = 0

let listener: ((message: PushMessage) => void) | undefined
/** A tap from before the app listened: it is what started the app. */
let startingTap: PushMessage | undefined

function show(push: LocalPush): void {
  pushBanners.unshift({ ...push, key: ++lastKey })
}

export function dismissPush(banner: Banner): void {
  pushBanners.splice(pushBanners.indexOf(banner), 1)
}

export function tapPush(banner: Banner): void {
  dismissPush(banner)
  const message: PushMessage = { type: 'click', data: { payload: banner.payload } }
  if (listener) listener(message)
  else startingTap = message
}

/** The phone gets its pushes whether or not somebody uses the app; those that it missed come first. */
export function receivePushes(): void {
  openSocket(`/push?cid=${deviceInfo().deviceId}`, {
    onMessage: (text) => show(JSON.parse(text)),
    onClose: () => setTimeout(receivePushes, retryDelay),
  })
}

export const simulatedPush: PushService = {
  clientId: async () => deviceInfo().deviceId,
  listen(newListener) {
    listener = newListener
    if (startingTap) listener(startingTap)
    startingTap = undefined
  },
  show,
  clear: () => void pushBanners.splice(0),
}
