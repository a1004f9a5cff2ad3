import { chat, ChatCloudError, type ImConversation, type ImUserId } from '@/chat'
import { privateMapApi } from '@/services/contacts/api'
import { NetworkError } from '@/services/request/errors'
import { isMadeSince, sentOnce, unlessDone, type SendingTime } from '@/services/request/lostAnswer'
import { fieldsOf } from '@/services/values/fields'
import { withChatTimeout } from './deadline'

/** What members change in the chat. The cloud is asked before a change counts as failed, and then shown as it is. */

type GroupChange = Parameters<typeof chat.groups.change>[1]

const membersOnPage = 100

const readGroup = (groupId: string) => chat.conversations.load(`group_${groupId}`)

/** Everybody in a group, or those who were read until they are wanted no longer. */
export async function groupMemberIds(groupId: string, isWanted = () => true): Promise<Set<ImUserId>> {
  const ids = new Set<ImUserId>()
  for (let skip = 0; isWanted(); skip += membersOnPage) {
    const page = { skip, limit: membersOnPage }
    const members = await withChatTimeout(() => chat.groups.members(groupId, page))
    for (const { user } of members) ids.add(user._id)
    if (members.length < membersOnPage) break
  }
  return ids
}

interface NewGroup {
  people: ImUserId[]
  name: string
}

/** Only the cloud refuses: after any other failure there can be a group. */
const createGroup = ({ people, name }: NewGroup) =>
  chat.groups.create(people, name).catch((error: Error) => {
    throw error instanceof ChatCloudError ? error : new NetworkError(error.message, { data: error })
  })

async function findNewGroup({ people, name }: NewGroup, began: SendingTime): Promise<string | undefined> {
  chat.conversations.reset()
  await chat.conversations.loadMore()
  for (const conversation of chat.conversations.loaded) {
    const { group } = conversation
    if (group?.name !== name || group.member_count !== people.length + 1) continue
    const members = await groupMemberIds(group._id)
    if (people.every((id) => members.has(id)) && (await isBegunSince(conversation, began))) return group._id
  }
}

/** An older group with the same people can have new messages, but its first one is older. */
async function isBegunSince({ msg, time }: ImConversation, began: SendingTime): Promise<boolean> {
  await msg.start()
  const first = msg.loaded.find(({ _id }) => _id)?.create_time ?? time
  // The cloud doesn't tell its time.
  return !msg.hasOlder && isMadeSince(began, await privateMapApi.systemInfo(), first)
}

export const chatChanges = {
  createGroup: sentOnce(createGroup, findNewGroup),

  changeGroup: (groupId: string, change: GroupChange) =>
    chat.groups.change(groupId, change).catch((error) =>
      unlessDone(error, async () => {
        const group = fieldsOf((await readGroup(groupId))?.group)
        return Object.entries(change).every(([key, value]) => group[key] === value)
      }),
    ),

  invite: (groupId: string, people: ImUserId[]) =>
    chat.groups.invite(groupId, people).catch((error) =>
      unlessDone(error, async () => {
        const members = await groupMemberIds(groupId)
        return people.every((id) => members.has(id))
      }),
    ),

  removeMember: (groupId: string, id: ImUserId) =>
    chat.groups
      .removeMembers(groupId, [id])
      .catch((error) => unlessDone(error, async () => !(await groupMemberIds(groupId)).has(id))),

  leaveGroup: (groupId: string) =>
    chat.groups
      .leave(groupId)
      .catch((error) => unlessDone(error, async () => (await readGroup(groupId))?.leave !== false)),

  remark: (friend: ImUserId, remark: string) =>
    chat.friends
      .remark(friend, remark)
      .catch((error) => unlessDone(error, async () => (await chat.friends.load(friend))?.remark === remark)),

  hideConversation: (conversation: ImConversation) =>
    conversation
      .hide()
      .catch((error) =>
        unlessDone(error, async () => (await chat.conversations.load(conversation.id))?.hidden !== false),
      ),
}
