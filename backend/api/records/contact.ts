import type { World } from '../../world'
import type { PrivateContact } from '../../world/contact'
import { distanceTo, type Point } from '../../world/place'

/** A private contact as its owner reads it. */
export function contactRecord(world: World, contact: PrivateContact, origin?: Point) {
  const { industry_ids, tag_ids, source_id: _, ...fields } = contact
  return {
    ...fields,
    distance: distanceTo(origin, contact),
    user_tags: industry_ids.flatMap((tag_id) => {
      const tag = world.tags.get(tag_id)
      return tag ? [{ tag_id, tag: { id: tag.id, tag_name: tag.tag_name } }] : []
    }),
    pu_tags: tag_ids.flatMap((tag_id) => {
      const tag = world.contactTags.get(tag_id)
      return tag ? [{ tag_id, tag_name: tag.tag_name }] : []
    }),
  }
}

/** A contact as others see it: without the owner's notes and tags. */
export function sharedContactRecord(world: World, contact: PrivateContact) {
  return { ...contactRecord(world, contact), remark: '', pu_tags: [] }
}
