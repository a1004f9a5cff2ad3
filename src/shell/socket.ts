import { watch } from 'vue'
import { phone } from './phone'

export interface Socket {
  send(text: string): void
  close(reason: string): void
}

export interface SocketEvents {
  onOpen?(): void
  onMessage(text: string): void
  /** However it ended, also when it never opened. */
  onClose(): void
}

/** Opens a WebSocket at a web address. One that the caller closes tells nothing more. */
export function openSocket(address: string, events: SocketEvents): Socket {
  const url = new URL(address, window.location.href)
  url.protocol = url.protocol.replace('http', 'ws')
  const socket = new WebSocket(url.href)
  const hearNetwork = watch(
    () => phone.network === 'none',
    (isOffline) => isOffline && socket.close(),
    { immediate: true },
  )
  socket.onopen = () => events.onOpen?.()
  socket.onmessage = ({ data }) => events.onMessage(String(data))
  socket.onclose = () => {
    hearNetwork()
    events.onClose()
  }
  return {
    send(text) {
      if (socket.readyState === WebSocket.OPEN) socket.send(text)
    },
    close(reason) {
      hearNetwork()
      socket.onopen = socket.onmessage = socket.onclose = null
      socket.close(1000, reason)
    },
  }
}
