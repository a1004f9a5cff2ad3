import { drawTile } from '../city/tiles'
import { placesAround, placesIn, placesNamed, type FoundPlace } from '../city/places'
import { pointOf } from '../world/place'
import { nextTrouble } from '../world/trouble'
import type { Backend, Call } from './context'

const mostPlaces = 20
const placeServiceKey = /^[A-Z0-9]{5}(-[A-Z0-9]{5}){5}$/

/** The map's tiles, and the outside service that knows the places on it. */
export function mapApi(app: Backend): void {
  app.get('/map/tiles/:zoom/:column/:row', (c) => {
    const { zoom, column, row } = c.req.param()
    const picture = drawTile(Number(zoom), Number(column), Number.parseInt(row))
    return c.body(picture, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' })
  })

  app.get('/ws/geocoder/v1/', (c) => {
    const point = pointIn(c.req.query('location'))
    const refused = refusal(c) ?? (point ? undefined : c.json({ status: 310, message: '请求参数信息有误' }))
    if (refused || !point) return refused!
    const around = placesAround(point, 1000)
    const [nearest] = around
    return c.json({
      status: 0,
      message: 'Success',
      result: {
        address: nearest?.address ?? '',
        formatted_addresses: nearest && { recommend: `${nearest.name}附近` },
        ad_info: { city: cityOf(nearest) },
        pois: around.slice(0, mostPlaces).map(rowOf),
      },
    })
  })

  app.get('/ws/place/v1/search', (c) => {
    const { keyword = '', boundary = '' } = c.req.query()
    const [, kind, inner = ''] = /^(region|nearby)\((.*)\)$/.exec(boundary) ?? []
    const values = inner.split(',')
    const point = pointIn((kind === 'region' ? values.slice(2, 4) : values.slice(0, 2)).join())
    const refused = refusal(c)
    if (refused) return refused
    if (!point || !keyword) return c.json({ status: 310, message: '请求参数信息有误' })
    const within = kind === 'region' ? placesIn(values[0]!, point) : placesAround(point, Number(values[2]))
    const found = placesNamed(keyword, within, point).slice(0, mostPlaces)
    return c.json({ status: 0, message: 'Success', data: found.map(rowOf) })
  })
}

/** What the service answers instead of places: a forced status, or that the key is none. */
function refusal(c: Call): Response | undefined {
  const trouble = nextTrouble(c.var.world, c.req.path)
  if (trouble) return c.json({ status: trouble.code, message: trouble.message }, trouble.status as 200)
  if (placeServiceKey.test(c.req.query('key') ?? '')) return undefined
  return c.json({ status: 311, message: 'key格式错误' })
}

function pointIn(text = '') {
  const [latitude, longitude] = text.split(',')
  return pointOf({ latitude, longitude })
}

const cityOf = (place?: FoundPlace) => place?.region.split(' ')[0] ?? ''

function rowOf(place: FoundPlace) {
  const { id, name: title, address, latitude: lat, longitude: lng, distance: _distance } = place
  return { id, title, address, location: { lat, lng }, _distance, ad_info: { city: cityOf(place) } }
}
