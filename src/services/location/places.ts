import { entriesOf, fieldsOf, firstText, toText } from '@/services/values/fields'
import { settings } from '@/settings'
import { sendRequest } from '@/shell/http'
import { distanceMeters, parseCoordinate, type MapPoint } from './coordinates'

export interface PlaceItem extends MapPoint {
  id: string
  name: string
  address: string
  /** Metres; null when nobody knows. */
  distance: number | null
}

export interface PlaceQueryResult {
  items: PlaceItem[]
  city: string
}

/** The queried point itself, as a row of its own. */
export const mapCenterId = 'map-center'

const refusals: Record<string, string> = {
  120: '地点查询过于频繁，请稍后重试',
  121: '地点查询服务额度不足，请稍后重试',
  110: '地图服务授权暂不可用，请稍后重试',
  111: '地图服务授权暂不可用，请稍后重试',
  112: '地图服务授权暂不可用，请稍后重试',
  113: '地点查询服务暂未开通，请稍后重试',
  199: '地点查询服务暂未开通，请稍后重试',
  190: '地图服务配置暂不可用，请稍后重试',
}

/** A place of the service's answer, or null when it has no position or no name. */
export function normalizePlace(record: unknown): PlaceItem | null {
  const fields = fieldsOf(record)
  const point = parseCoordinate(fields.location ?? record)
  const name = firstText(fields.title, fields.name, fields.address)
  if (!point || !name) return null
  const hasDistance = fields._distance != null && fields._distance !== ''
  const distance = hasDistance ? Number(fields._distance) : NaN
  return {
    ...point,
    id: toText(fields.id) || `${point.latitude},${point.longitude}`,
    name,
    address: toText(fields.address) || name,
    distance: distance >= 0 && Number.isFinite(distance) ? distance : null,
  }
}

/** Each place once, the nearest first; those of unknown distance come last. */
export function normalizePlaces(list: unknown, centre: unknown): PlaceItem[] {
  const places = new Map<string, PlaceItem>()
  for (const record of entriesOf(list as unknown[])) {
    const place = normalizePlace(record)
    if (!place || places.has(place.id)) continue
    places.set(place.id, { ...place, distance: place.distance ?? distanceMeters(centre, place) })
  }
  const rank = ({ distance }: PlaceItem) => distance ?? Number.MAX_VALUE
  return [...places.values()].sort((one, other) => rank(one) - rank(other))
}

/** The outside service that knows the places on the map. */
export function createPlaceClient({
  key = settings.placeServiceKey,
  /** Asked before every call. */
  consent = (): boolean => true,
} = {}) {
  async function ask(
    path: string,
    query: Record<string, string | number>,
    read: (body: Record<string, unknown>) => PlaceQueryResult,
    signal?: AbortSignal,
  ): Promise<PlaceQueryResult> {
    if (!consent()) throw new Error('请先阅读并同意隐私政策')
    if (!key) throw new Error('地图服务暂未配置，请稍后重试')
    const url = settings.placeServiceOrigin + path
    const data = { ...query, key, output: 'json' }
    const answer = await sendRequest({ url, data, timeout: 10_000 }, signal).catch(() => undefined)
    if (answer?.statusCode !== 200) throw new Error('地点查询失败，请检查网络后重试')

    const body = fieldsOf(answer.data)
    const code = body.status
    if (code == null || Number(code) !== 0) {
      throw Object.assign(new Error(refusals[String(code)] ?? '地点查询失败，请稍后重试'), { code })
    }
    try {
      return read(body)
    } catch (cause) {
      throw new Error('地点信息暂不可用，请稍后重试', { cause })
    }
  }

  return {
    /** The address of a point and the places around it. */
    nearby(point: MapPoint, signal?: AbortSignal): Promise<PlaceQueryResult> {
      const query = {
        location: `${point.latitude},${point.longitude}`,
        get_poi: 1,
        poi_options: 'policy=5;radius=1000;page_size=20;page_index=1',
      }
      return ask('/ws/geocoder/v1/', query, (body) => readNearby(body, point), signal)
    },

    /** Looks through the city when it is known, else around the point. */
    search(
      keyword: string,
      point: MapPoint,
      city = '',
      signal?: AbortSignal,
    ): Promise<PlaceQueryResult> {
      const position = `${point.latitude},${point.longitude}`
      const scope: Record<string, string> = city
        ? { boundary: `region(${city},1,${position})` }
        : { boundary: `nearby(${position},1000,1)`, orderby: '_distance' }
      const query = { keyword, page_size: 20, page_index: 1, ...scope }
      return ask('/ws/place/v1/search', query, (body) => readFound(body, point, city), signal)
    },
  }
}

export type PlaceClient = ReturnType<typeof createPlaceClient>

function readNearby(body: Record<string, unknown>, point: MapPoint): PlaceQueryResult {
  const result = fieldsOf(body.result)
  const address = toText(result.address)
  const name = toText(fieldsOf(result.formatted_addresses).recommend) || address
  const { latitude, longitude } = point
  const itself = { latitude, longitude, id: mapCenterId, name, address, distance: 0 }
  const around = normalizePlaces(result.pois, point)
  return {
    items: address ? [itself, ...around] : around,
    city: toText(fieldsOf(result.ad_info).city),
  }
}

function readFound(body: Record<string, unknown>, point: MapPoint, city: string): PlaceQueryResult {
  const [first] = entriesOf(body.data as unknown[])
  return {
    items: normalizePlaces(body.data, point),
    city: toText(fieldsOf(fieldsOf(first).ad_info).city) || city,
  }
}
