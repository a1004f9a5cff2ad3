import type { SocketServer } from '../sockets'
import { ping, pong } from '../../src/chat/protocol'

/** Tells a phone at once what others do in the chat. */
export const liveChat: SocketServer = (socket) => ({
  onMessage(text) {
    if (text === ping) socket.send(pong)
  },
})
