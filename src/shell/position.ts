import { isLocalBuild } from '@/settings'
import { ShellError } from './errors'
import { phone } from './phone'

export interface Position {
  latitude: number
  longitude: number
  /** Metres by which it may be off. */
  accuracy: number
}

/** Local builds stand in the middle of the city that their records are made around. */
const seededCentre = { latitude: 23.129112, longitude: 113.264385 }

export async function readPosition(): Promise<Position> {
  if (!isLocalBuild || phone.position === 'browser') return browserPosition({ timeout: 10_000 })
  return { accuracy: 30, ...(phone.position ?? seededCentre) }
}

/** Makes the browser ask the member, when it has not yet. */
export function browserPosition(options: PositionOptions): Promise<Position> {
  return new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude, accuracy } }) => resolve({ latitude, longitude, accuracy }),
      (cause) => {
        const isRefused = cause.code === cause.PERMISSION_DENIED
        reject(new ShellError(`getLocation:fail ${isRefused ? 'auth denied' : cause.message}`, { cause }))
      },
      options,
    ),
  )
}
