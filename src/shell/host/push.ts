import { suppliedService } from './supplied'

export interface PushHostService {
  /** By which the push service finds this phone. */
  clientId(): Promise<string>
}

declare module './supplied' {
  interface HostServices {
    push: PushHostService
  }
}

/** "" on a phone that gets no pushes. */
export async function readPushClientId(): Promise<string> {
  return (await suppliedService('push')?.clientId()) ?? ''
}
