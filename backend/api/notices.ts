import { answer, memberOf, type Backend } from './context'

export function messagesApi(front: Backend): void {
  /** Friend requests that wait for an answer; the app drops the notices that it knows already. */
  front.get('/msg/unread/list', (c) => {
    const { id } = memberOf(c)
    const waiting = c.var.world.friendRequests.where(
      ({ to_id, status }) => to_id === id && status === 0,
    )
    const notices = waiting.map((request) => ({
      msg_batch_id: `friend-${request.id}`,
      msg_type: 4,
      recipient_user_id: id,
      from: request.from_id,
      title: '好友申请',
      body: `${c.var.world.members.get(request.from_id)?.name}申请添加你为好友`,
      params: { type: 'friend', id: request.id },
      created_at: request.created_at,
    }))
    return answer(c, notices)
  })
}
