import { simulation } from './simulation'
import { suppliedService } from './supplied'

/** A push that came while the app runs, or one that the member tapped. */
export interface PushMessage {
  type: 'receive' | 'click'
  /** What the sender wrote, as it is or under `payload`. */
  data: unknown
}

/** Shown by the phone outside the app. A tap on it comes back as a click with its payload. */
export interface LocalPush {
  title: string
  content: string
  payload: unknown
  channelId?: string
}

/** A kind of notifications that members of Android phones switch on and off by themselves. */
interface NotificationChannel {
  channelId: string
  channelDesc: string
  enableLights: boolean
  enableVibration: boolean
  importance: number
  lockscreenVisibility: number
}

export interface PushService {
  /** Under which the app server reaches this phone. */
  clientId(): Promise<string>
  /** There is one listener; it also gets the tap that started the app. */
  listen(listener: (message: PushMessage) => void): void
  show(push: LocalPush): void
  /** Creates or updates it; only Android has channels. */
  setChannel?(channel: NotificationChannel): void
  /** Takes away all that the phone shows of this app. */
  clear(): void
  /** On the app's icon; 0 takes it away. */
  setBadge?(count: number): void
}

declare module './supplied' {
  interface HostServices {
    push: PushService
  }
}

/** Nothing on phones that take no pushes for this app. */
export async function phonePushService(): Promise<PushService | undefined> {
  return suppliedService('push') ?? (await simulation?.push())?.simulatedPush
}

/** "" on a phone that gets no pushes. */
export async function readPushClientId(): Promise<string> {
  return (await (await phonePushService())?.clientId()) ?? ''
}
