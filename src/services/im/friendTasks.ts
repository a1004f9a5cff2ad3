import { chat, noChatAccount, type ImUserId, type Invitation } from '@/chat'
import { readAllFriends } from '@/services/friends/friendList'
import { fieldsOf } from '@/services/values/fields'
import { withCloudText } from './cloudText'
import { ensureSingleConversation } from './conversations'
import { resolveExternalUserId } from './identity'
import { noteMember, toBusinessId, type NotedMember } from './member'
import { ensureReady } from './signIn'

/**
 * Friendships are made and ended at the app server, and the chat has to follow. A task says what it has yet to do
 * about one friend. It is kept on the phone.
 */
export interface FriendSyncTask {
  /** Who acted. */
  ownerUserId: string
  friendUserId: string
  /** The friend in the chat, if the server has told. */
  imUserId: string
}

export interface FriendReplyTask extends FriendSyncTask {
  /** 3 agreed, 4 refused. */
  type: 3 | 4
  /** Which of the friend's invitations was answered, if the server has told. */
  invitationId: string
}

/** Lets steps go on only while the member who acted is signed in. */
async function beginSteps({ ownerUserId }: FriendSyncTask) {
  const member: NotedMember = noteMember(() => member.id === ownerUserId)
  member.check()
  async function step<T>(answer: Promise<T>): Promise<T> {
    const result = await answer
    member.check()
    return result
  }
  await step(ensureReady())
  return { step, isCurrent: member.isCurrent }
}

const friendIdOf = async ({ imUserId, friendUserId }: FriendSyncTask): Promise<ImUserId> =>
  (imUserId as ImUserId) || resolveExternalUserId(toBusinessId(friendUserId))

/** Takes a deleted friend out of the member's chats. */
export async function cleanupDeletedFriend(task: FriendSyncTask): Promise<void> {
  const { step } = await beginSteps(task)
  const friend = await step(friendIdOf(task).catch(unlessWithoutAccount))
  if (friend === undefined) return
  const own = chat.state.currentUser._id
  if (!own || !friend || friend === own) throw new Error('好友账号异常，请重新登录后同步')

  if (await step(chat.friends.isRecorded(friend))) await step(removeFriend(friend))
  const conversation = chat.conversations.idWith(friend)
  const change = { hidden: true, unread_count: 0 } as const
  await step(chat.conversations.changeRecord(conversation, change))
  chat.friends.forget(friend)
  const shown = chat.conversations.find(conversation)
  if (shown) Object.assign(shown, change)
}

/** Nobody has to be taken out who was never there. */
function unlessWithoutAccount(error: unknown): undefined {
  if (fieldsOf(error).code !== noChatAccount) throw error
}

/** The other may have ended the friendship at the same moment. */
async function removeFriend(friend: ImUserId): Promise<void> {
  try {
    await chat.friends.remove(friend)
  } catch (error) {
    const isGone = /not friend|不是好友/i.test(String(error)) && !(await chat.friends.isRecorded(friend))
    if (!isGone) throw error
  }
}

/** Answers in the chat as the member has answered at the app server. */
export async function syncFriendReply(task: FriendReplyTask): Promise<void> {
  const { step, isCurrent } = await beginSteps(task)
  const friend = await step(friendIdOf(task))
  const isAgreed = task.type === 3
  const _id = task.invitationId || undefined
  const invitation = await step(chat.invitations.find({ from_uid: friend, _id }))
  // An acceptance that has made no friends is sent once more.
  const isMissingFriend = isAgreed && !(await step(chat.friends.isRecorded(friend)))
  if (invitation) {
    const state = isAgreed ? 100 : -100
    if (invitation.state !== state || isMissingFriend) {
      await step(chat.invitations.answer(invitation._id, state))
    }
    await step(markNotice(invitation, isAgreed))
  } else if (isMissingFriend) throw new Error('好友邀请尚未同步，请稍后重试')
  if (!isAgreed) return
  await ensureSingleConversation(friend, { reveal: true, isCurrent })
  await step(chat.friends.load(friend))
}

/** What has told the member of the invitation. */
async function markNotice({ _id }: Invitation, isAgreed: boolean): Promise<void> {
  const { invitations } = chat
  const find = () => invitations.notifications.find(({ payload }) => payload.data._id === _id)
  if (!find()) await invitations.loadNotifications()
  const notice = find()
  if (!notice) return
  const payload = { ...notice.payload, state: isAgreed ? 'confirm' : 'cancel' } as const
  await invitations.changeNotification(notice._id, { is_read: true, payload })
}

/** Makes the chat's friends those of the app server. */
export async function syncBusinessFriends() {
  await ensureReady()
  const friends = await readAllFriends()
  const ids = friends.map(({ id }) => toBusinessId(id)).filter(Boolean)
  const answer = await withCloudText(chat.friends.syncExternal(ids), '好友列表同步失败')
  chat.friends.reset()
  await chat.friends.loadMore()
  return { ...answer, friends }
}
