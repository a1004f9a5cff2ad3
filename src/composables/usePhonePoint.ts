import { onScopeDispose } from 'vue'
import { isUsableCoordinate, type MapPoint } from '@/services/location/coordinates'
import { getGcjLocation } from '@/services/location/picker'
import type { RequestOptions } from '@/services/permissions/guide'
import { requestLocationPermission } from '@/services/permissions/requests'
import { withTimeLimit } from '@/services/timeLimit'

/** Milliseconds after which a list comes without the phone's position. */
const patience = 5000

/**
 * Where the phone is, for a list of what is near: asked for once, and nothing when the phone doesn't tell in time.
 * One that tells later, as the member had to allow it first, has the list read again from there.
 */
export function usePhonePoint(
  refresh: () => unknown,
  options: RequestOptions = { automatic: false },
): () => Promise<MapPoint | undefined> {
  let point: Promise<MapPoint | undefined> | undefined
  let isGone = false
  onScopeDispose(() => (isGone = true))

  function follow(late: MapPoint | undefined): void {
    if (!late || isGone) return
    point = Promise.resolve(late)
    refresh()
  }

  function find(): Promise<MapPoint | undefined> {
    const permission = requestLocationPermission(options)
    const answer = permission.then(phonePoint, () => undefined)
    return withTimeLimit(answer, patience, () => new Error('The phone does not tell where it is')).catch(() => {
      void answer.then(follow)
      return undefined
    })
  }

  return () => (point ??= find())
}

/** Where the phone is, if it tells. */
export async function phonePoint(): Promise<MapPoint | undefined> {
  const point = await getGcjLocation().catch(() => undefined)
  return point && isUsableCoordinate(point.latitude, point.longitude) ? point : undefined
}
