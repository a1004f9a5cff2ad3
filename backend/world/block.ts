import { Refusal } from '../refusal'
import type { Member } from './member'
import type { World } from './world'

/** Both keep somebody away from the member; only "chat" also stops their messages. */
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

/** Whether the owner keeps the other away, by whichever kind. */
export const isKeptAway = (world: World, owner: Member, other: Member | undefined): boolean =>
  other !== undefined && world.blocks.find((one) => one.owner_id === owner.id && one.user_id === other.id) !== undefined

/** Refuses those whom the owner keeps away. They can still undo what they have done before, and block as well. */
export function checkNotBlocked(world: World, owner: Member | undefined, other: Member | undefined): void {
  if (owner && isKeptAway(world, owner, other)) throw new Refusal('您已被该用户屏蔽')
}

/**
 * Whether a list of the owner's shows somebody to the viewer. In lists of their own, members find everybody: they may
 * want to undo something.
 */
export const isShownIn = (world: World, ownerId: number, person: Member, viewer: Member | undefined): boolean =>
  ownerId === viewer?.id || !isKeptAway(world, person, viewer)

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
