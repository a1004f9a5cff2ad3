import type { OrganizationRecord } from '@/services/organizations/records'
import type { World } from '../../world'
import type { Member } from '../../world/member'
import { organizationsOf, type Organization } from '../../world/organization'
import { distanceTo, type Point } from '../../world/place'

/** A branch or a chamber of commerce in a list, with whoever presides over it. */
export function organizationRecord(
  world: World,
  viewer: Member | undefined,
  { desc, president, ...fields }: Organization,
  origin?: Point,
): OrganizationRecord {
  const [first] = president
  const isJoined = viewer && organizationsOf(world, viewer).some(({ id }) => id === fields.id)
  const member = world.members.get(first?.id)
  return {
    ...fields,
    show_desc: desc,
    full_address: [fields.city, fields.area, fields.address].join(''),
    distance: distanceTo(origin, fields),
    user_id: member?.id,
    user_name: member?.name,
    user_job: first?.job,
    user_icon: member?.icon,
    is_add: isJoined ? 1 : 0,
  }
}
