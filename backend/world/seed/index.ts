/*
 * Seeds the random generator and then runs the seeding steps against one shared world. Members
 * look up tags, the feed looks up accounts and organizations, and the notices pick from comments
 * that the feed has written.
 */
import { faker } from '@faker-js/faker/locale/zh_CN'
import type { World } from '../world'
import { seedAccounts } from './accounts'
import { seedChain } from './chain'
import { seedChats } from './chats'
import { seedContacts } from './contacts'
import { seedFeed } from './feed'
import { seedInvitations } from './invitations'
import { seedMembers } from './members'
import { seedNotices } from './notices'
import { seedOrganizations } from './organizations'
import { seedRelations } from './relations'
import { seedSchools } from './schools'
import { seedShop } from './shop'
import { seedTags } from './tags'
import { seedTribes } from './tribes'
import { seedVisits } from './visits'

/** Fills an empty world; the order matters, as later rows refer to earlier ones. */
export function seedWorld(world: World, seed: number): void {
  // Has to come before the first draw. A step that starts to draw more or fewer values shifts the
  // values of the steps after it.
  faker.seed(seed)
  seedTags(world.tags)
  seedSchools(world)
  seedAccounts(world)
  seedMembers(world)
  seedRelations(world)
  seedContacts(world)
  seedOrganizations(world)
  seedTribes(world)
  seedFeed(world)
  seedShop(world)
  seedChats(world)
  seedNotices(world)
  seedChain(world)
  seedVisits(world)
  seedInvitations(world)
}
