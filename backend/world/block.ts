import type { Member } from './member'
import type { World } from './world'

/** "chat" keeps somebody from writing to the member, "user_info" from seeing who the member is. */
export type BlockType = 'chat' | 'user_info'

export interface Block {
  id: number
  owner_id: number
  /** Who is kept out. */
  user_id: number
  type: BlockType
}

function blockOf({ blocks }: World, owner: Member, other: Member, type: BlockType) {
  return blocks.find((one) => one.owner_id === owner.id && one.user_id === other.id && one.type === type)
}

export const isBlocked = (world: World, owner: Member, other: Member, type: BlockType): boolean =>
  blockOf(world, owner, other, type) !== undefined

export function setBlock(
  world: World,
  owner: Member,
  other: Member,
  type: BlockType,
  isWanted: boolean,
): void {
  const standing = blockOf(world, owner, other, type)
  if (standing && !isWanted) world.blocks.remove(({ id }) => id === standing.id)
  if (!standing && isWanted) world.blocks.add({ owner_id: owner.id, user_id: other.id, type })
}
