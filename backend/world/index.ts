import type { BackendOptions } from '../settings'
import { ObjectStorage } from '../storage/objects'
import { firstAccountId } from './account'
import { emptyCloud } from './chat/cloud'
import { newContactId } from './contact'
import { firstOrderId } from './order'
import { seedWorld } from './seed'
import { Table } from './table'
import type { World } from './world'

export { featuredMembers } from './seed/members'
export type { World }

export function createWorld({ now, seed, settings }: BackendOptions): World {
  const { storageBucket, storageRegion, storageDomain } = settings
  const storageOrigin = `https://${storageBucket}.${storageRegion}.${storageDomain}`
  const world: World = {
    now,
    pictureUrl: (name) => `${storageOrigin}/seed/${name}.png`,
    videoUrl: (name) => `${storageOrigin}/seed/videos/${name}.mp4`,
    storageOrigin,
    storage: new ObjectStorage(),
    storageKeys: new Map(),
    transcodings: new Map(),
    release: null,
    members: new Table(),
    earnings: new Table(),
    accounts: new Table(firstAccountId),
    friendships: new Table(),
    friendRequests: new Table(),
    follows: new Table(),
    blocks: new Table(),
    chatCounts: new Map(),
    confirmedChats: new Set(),
    assistantConversations: new Table(),
    assistantQuestions: new Table(),
    assistantTokens: new Map(),
    cardShares: new Map(),
    visits: new Table(),
    chat: emptyCloud(),
    contacts: new Table(newContactId),
    contactTags: new Table(),
    contactImports: new Table(),
    contents: new Table(),
    comments: new Table(),
    goods: new Table(),
    organizations: new Table(),
    memberships: new Table(),
    joinRequests: new Table(),
    tribeApplications: new Table(),
    applications: new Table(),
    orders: new Table(firstOrderId),
    lotteries: new Table(),
    lotteryGuests: new Table(),
    tags: new Table(),
    notices: new Table(),
    schools: new Table(),
    sessions: new Map(),
    noticeSockets: new Map(),
    phones: new Map(),
    smsCodes: new Map(),
    captchas: new Map(),
    pendingWechats: new Map(),
    openedInvitations: new Map(),
    tasks: [],
    tracking: [],
    troubles: [],
  }
  seedWorld(world, seed)
  return world
}
