import { platformTypes, singleConversationId, type ImUserId, type NewMessage } from '@/chat/protocol'
import { listOf, textOf } from '../api/fields'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { isBlocked } from '../world/block'
import { groupConversationId } from '../world/chat/conversations'
import { ownGroup, roleIn } from '../world/chat/groups'
import { arrivedMessage, deliver, messagesIn } from '../world/chat/messages'
import { memberBehind } from '../world/chat/people'
import { borderOf, limitOf, userOf, type Answerers } from './call'

export const messageCalls = {
  sendMessage(world, me, asked) {
    const client_id = textOf(asked.client_id)
    const type = textOf(asked.type)
    if (!client_id || !type) throw new Refusal('消息格式错误')
    if (platformTypes.includes(type)) throw new Refusal('不能发送这种消息')
    const { _id, create_time } =
      arrivedMessage(world, me, client_id) ??
      deliver(
        world,
        {
          client_id,
          type,
          from_uid: me,
          ...destinationOf(world, me, asked),
          body: asked.body ?? '',
          client_create_time: Number(asked.client_create_time) || world.now(),
          ...(asked.about_msg_id !== undefined && { about_msg_id: textOf(asked.about_msg_id) }),
          ...(asked.appId !== undefined && { appId: textOf(asked.appId) }),
        },
        { isSilent: asked.isSilent === true },
      )
    return { _id, create_time }
  },

  messages: (world, me, { conversation_id, before, limit }) =>
    messagesIn(world, me, textOf(conversation_id))
      .filter(({ create_time }) => create_time < borderOf(before))
      .slice(-limitOf(limit)),

  messagesSince: (world, me, { conversation_id, after, limit }) =>
    messagesIn(world, me, textOf(conversation_id))
      .filter(({ create_time }) => create_time > Number(after))
      .slice(0, limitOf(limit)),

  arrivedMessages: (world, me, { client_ids }) =>
    listOf(client_ids).flatMap((id) => arrivedMessage(world, me, textOf(id)) ?? []),
} satisfies Partial<Answerers>

type Destination = Pick<NewMessage, 'conversation_id' | 'group_id' | 'to_uid'>

/** Where the member may write to; the conversation has to fit who is named as the receiver. */
function destinationOf(
  world: World,
  me: ImUserId,
  asked: { [Field in keyof Destination]?: unknown },
): Destination {
  const { conversation_id, ...to } = asked.group_id
    ? groupDestination(world, me, textOf(asked.group_id))
    : singleDestination(world, me, userOf(asked.to_uid))
  if (asked.conversation_id !== conversation_id) throw new Refusal('会话不存在')
  return { conversation_id, ...to }
}

function groupDestination(world: World, me: ImUserId, group_id: string): Destination {
  const group = ownGroup(world, me, group_id)
  if (group.isMuteAllMembers && !roleIn(group, me)) throw new Refusal('群聊已全员禁言')
  return { conversation_id: groupConversationId(group_id), group_id }
}

function singleDestination(world: World, me: ImUserId, to_uid: ImUserId): Destination {
  const [sender, receiver] = [memberBehind(world, me), memberBehind(world, to_uid)]
  if (!sender || !receiver || sender === receiver) throw new Refusal('会话不存在')
  if (isBlocked(world, receiver, sender, 'chat')) throw new Refusal('该用户已将你屏蔽')
  return { conversation_id: singleConversationId(me, to_uid), to_uid }
}
