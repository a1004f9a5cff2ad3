import { ping, pong, type LiveStart } from '@/chat/protocol'
import { connectPhone, inboxOf, type Phone } from '../world/chat/inbox'
import { holderOf } from '../world/chat/tokens'
import type { SocketServer } from '../sockets'

/** Tells a phone at once what others do in the chat. */
export const liveChat: SocketServer = (socket, world) => {
  let leave = () => {}

  function start({ token, after }: LiveStart): void {
    leave()
    const user = holderOf(world, token)
    if (!user) return socket.send(JSON.stringify({ expired: true }))
    const phone: Phone = {
      token,
      hear: (answer) => socket.send(JSON.stringify(answer)),
      hangUp: () => socket.close(),
    }
    const inbox = inboxOf(world, user)
    leave = () => inbox.phones.delete(phone)
    connectPhone(inbox, phone, after)
  }

  return {
    onMessage(text) {
      if (text === ping) socket.send(pong)
      else if (text !== pong) start(JSON.parse(text) as LiveStart)
    },
    onClose: () => leave(),
  }
}
