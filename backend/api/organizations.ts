import type { Organization } from '../world/organization'
import { distanceTo, pointOf, type Point } from '../world/place'
import { regionNamed } from '../world/region'
import { holds, organizationWords } from '../world/search'
import { answer, viewerOf, type Backend, type Call } from './context'
import { pageOf } from './fields'
import { organizationRecord } from './records/organization'

export function organizationsApi(front: Backend): void {
  front.get('/branch/list', (c) => answer(c, pageOfKind(c, 'branch')))
  front.get('/commerce/club/list', (c) => answer(c, pageOfKind(c, 'commerce')))
}

function pageOfKind(c: Call, wanted: Organization['kind']) {
  const { world } = c.var
  const viewer = viewerOf(c)
  const { title = '', city_id, lat, lng, sortBy, sortOrder } = c.req.query()
  const origin = pointOf({ latitude: lat, longitude: lng })
  const found = world.organizations
    .where(({ kind, city, area }) => {
      const isThere = !city_id || regionNamed(`${city} ${area}`).city_id === Number(city_id)
      return kind === wanted && isThere
    })
    .filter((organization) => holds(organizationWords(world, organization), title))
    .sort(sortBy === 'distance' ? byDistance(origin) : (one, other) => one.number - other.number)
  if (sortOrder === 'desc') found.reverse()
  return pageOf(c, found, (organization) => organizationRecord(world, viewer, organization, origin))
}

const byDistance = (origin: Point | undefined) => (one: Organization, other: Organization) =>
  (distanceTo(origin, one) ?? 0) - (distanceTo(origin, other) ?? 0)
