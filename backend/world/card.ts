import { Refusal } from '../refusal'
import type { World } from './world'

/** A card that its owner handed out by a code. */
export interface CardShare {
  owner_id: number
  card_img_url: string
}

/** Only pictures that were uploaded for cards: what stands here is shown in the member's name. */
export function cardCoverIn(world: World, value: unknown): string {
  const text = String(value)
  const { origin, pathname, href } = new URL(URL.canParse(text) ? text : 'about:blank')
  const isCover = origin === world.storageOrigin && pathname.startsWith('/files/myCard/')
  if (!isCover) throw new Refusal('名片封面地址无效')
  return href
}
