import { ShellError } from './errors'

export interface Position {
  latitude: number
  longitude: number
  /** Metres by which it may be off. */
  accuracy: number
}

/** Makes the browser ask the member, when it has not yet. */
export function browserPosition(options: PositionOptions): Promise<Position> {
  return new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude, accuracy } }) => resolve({ latitude, longitude, accuracy }),
      (cause) => {
        const isRefused = cause.code === cause.PERMISSION_DENIED
        reject(new ShellError(`getLocation:fail ${isRefused ? 'auth denied' : cause.message}`, '获取位置失败，请稍后重试', { cause }))
      },
      options,
    ),
  )
}
