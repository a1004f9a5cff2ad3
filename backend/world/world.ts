import type { ObjectStorage } from '../storage/objects'
import type { TemporaryKeys } from '../storage/leave'
import type { VideoName } from '../videos'
import type { OfficialAccount } from './account'
import type { Application } from './application'
import type { AssistantConversation, AssistantQuestion, AssistantToken } from './assistant'
import type { PendingWechat } from './binding'
import type { Block } from './block'
import type { CardShare } from './card'
import type { ChatCloud } from './chat/cloud'
import type { ContactImport } from './contactImport'
import type { PrivateContact, PrivateContactTag } from './contact'
import type { Comment, Content } from './content'
import type { Earning } from './earning'
import type { Goods } from './goods'
import type { OpenedInvitation } from './invitation'
import type { JoinRequest } from './joining'
import type { Lottery, LotteryGuest } from './lottery'
import type { Member } from './member'
import type { Notice } from './notice'
import type { Order } from './order'
import type { Membership, Organization } from './organization'
import type { Phone } from './push'
import type { Follow, FriendRequest, Friendship } from './relation'
import type { Release } from './release'
import type { Task } from './schedule'
import type { School } from './school'
import type { Session, SmsCode } from './session'
import type { Table } from './table'
import type { Tag } from './tag'
import type { TribeApplication } from './tribe'
import type { Trouble } from './trouble'
import type { Visit } from './visit'

/** Everything that one group of people shares; other worlds see nothing of it. */
export interface World {
  now: () => number
  /** The public address of a seeded picture such as "faces/12". */
  pictureUrl: (name: string) => string
  /** The public address of a seeded video such as "harbour". */
  videoUrl: (name: VideoName) => string
  /** Where its stored files lie. */
  storageOrigin: string
  storage: ObjectStorage
  /** Leave to write into the storage, by its security token. */
  storageKeys: Map<string, TemporaryKeys & { expires_at: number }>
  /** When a video will be playable, by the id of the job. */
  transcodings: Map<string, number>
  /** None when the installed version is the newest. */
  release: Release | null
  members: Table<Member>
  earnings: Table<Earning>
  accounts: Table<OfficialAccount>
  friendships: Table<Friendship>
  friendRequests: Table<FriendRequest>
  follows: Table<Follow>
  blocks: Table<Block>
  /** Messages to others, by who wrote to whom in which scene. */
  chatCounts: Map<string, number>
  /** Who has confirmed a chat with whom. */
  confirmedChats: Set<string>
  chat: ChatCloud
  assistantConversations: Table<AssistantConversation>
  assistantQuestions: Table<AssistantQuestion>
  assistantTokens: Map<string, AssistantToken>
  /** What a share opens, by its code. */
  cardShares: Map<string, CardShare>
  /** Visits to members' cards. */
  visits: Table<Visit>
  contacts: Table<PrivateContact>
  contactTags: Table<PrivateContactTag>
  contactImports: Table<ContactImport>
  contents: Table<Content>
  comments: Table<Comment>
  goods: Table<Goods>
  organizations: Table<Organization>
  memberships: Table<Membership>
  joinRequests: Table<JoinRequest>
  tribeApplications: Table<TribeApplication>
  applications: Table<Application>
  orders: Table<Order>
  lotteries: Table<Lottery>
  lotteryGuests: Table<LotteryGuest>
  tags: Table<Tag>
  notices: Table<Notice>
  schools: Table<School>
  sessions: Map<string, Session>
  /** Reach the open apps of members, by member id. */
  noticeSockets: Map<number, Set<(text: string) => void>>
  /** By the id under which they get pushes. */
  phones: Map<string, Phone>
  smsCodes: Map<string, SmsCode>
  /** What the pictures say that members have to read before a message is sent, by their keys. */
  captchas: Map<string, string>
  pendingWechats: Map<string, PendingWechat>
  /** By the id of the guest, until the guest signs up. */
  openedInvitations: Map<string, OpenedInvitation>
  tasks: Task[]
  tracking: { user_id?: unknown }[]
  troubles: Trouble[]
}
