import { navigation } from '@/services/navigation'
import { ShellError } from '@/shell/errors'
import { isGivenUp } from '@/shell/pages/stack'
import { readPosition, type Position, type PositionChoice } from '@/shell/position'
import type { MapPoint } from './coordinates'

export interface PickedLocation extends MapPoint {
  name: string
  address: string
}

export interface LocationPickRequest extends Partial<MapPoint> {
  /** What the search starts with. */
  keyword?: string
}

interface OpenRequest {
  start: LocationPickRequest
  resolve: (place: PickedLocation) => void
  reject: (error: ShellError) => void
}

const locationRequests = new Map<string, OpenRequest>()
let lastRequest = 0
let isOpening = false

/** Where the phone is, as a point on the app's maps. */
export function getGcjLocation(choice: Omit<PositionChoice, 'type'> = {}): Promise<Position> {
  return readPosition({ ...choice, type: 'gcj02' })
}

/**
 * Lets the member choose a place on a map; rejects when they choose none. A phone that doesn't tell where it is
 * hinders nobody: the map is searched and dragged all the same.
 */
export async function pickLocation(start: LocationPickRequest = {}): Promise<PickedLocation> {
  const requestId = String(++lastRequest)
  const choice = new Promise<PickedLocation>((resolve, reject) =>
    locationRequests.set(requestId, { start, resolve, reject }),
  )
  // The second half of a double tap would open a page of its own.
  if (isOpening) cancelLocationRequest(requestId)
  else void openChoice(requestId)
  return choice
}

async function openChoice(requestId: string): Promise<void> {
  isOpening = true
  await navigation
    .push('/pages/location/choose', { requestId })
    .catch((error) => cancelLocationRequest(requestId, isGivenUp(error) ? undefined : '位置选择页打开失败'))
  isOpening = false
}

/** What an open request starts from. */
export function peekLocationRequest(id: string): LocationPickRequest | undefined {
  return locationRequests.get(id)?.start
}

/** A request is answered once; later answers are ignored. */
export function settleLocationRequest(id: string, place: PickedLocation): void {
  take(id)?.resolve(place)
}

export function cancelLocationRequest(id: string, reason = 'cancel'): void {
  take(id)?.reject(new ShellError(`chooseLocation:fail ${reason}`, reason === 'cancel' ? '已取消' : reason))
}

function take(id: string): OpenRequest | undefined {
  const request = locationRequests.get(id)
  locationRequests.delete(id)
  return request
}
