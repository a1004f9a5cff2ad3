import { faker } from '@faker-js/faker/locale/zh_CN'
import type { World } from '../world'
import { seedContacts } from './contacts'
import { seedFeed } from './feed'
import { seedMembers } from './members'
import { seedRelations } from './relations'
import { seedTags } from './tags'

/** Fills an empty world; the order matters, as later rows refer to earlier ones. */
export function seedWorld(world: World, seed: number): void {
  faker.seed(seed)
  seedTags(world.tags)
  world.accounts.add({ name: 'Tavlo活动', icon: world.pictureUrl('logos/1'), type: 1 })
  world.accounts.add({ name: 'Tavlo学习', icon: world.pictureUrl('logos/2'), type: 3 })
  seedMembers(world)
  seedRelations(world)
  seedContacts(world)
  seedFeed(world)
}
