import { watch } from 'vue'
import { isOnline } from './network'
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
  return isOnline() ? connect(address, events) : withoutNetwork(events)
}

/** Browsers log the address of each connection that fails, with any token in it: this one isn't tried. */
function withoutNetwork({ onClose }: SocketEvents): Socket {
  const timer = setTimeout(onClose)
  return { send() {}, close: () => clearTimeout(timer) }
}

function connect(address: string, events: SocketEvents): Socket {
  const url = new URL(address, window.location.href)
  url.protocol = url.protocol.replace('http', 'ws')
  const socket = new WebSocket(url.href)
  const ignoreNetwork = watch(
    () => phone.network === 'none',
    (isOffline) => isOffline && socket.close(),
  )
  socket.onopen = () => events.onOpen?.()
  socket.onmessage = ({ data }) => events.onMessage(String(data))
  socket.onclose = () => {
    ignoreNetwork()
    events.onClose()
  }
  return {
    send(text) {
      if (socket.readyState === WebSocket.OPEN) socket.send(text)
    },
    close(reason) {
      ignoreNetwork()
      socket.onopen = socket.onmessage = socket.onclose = null
      socket.close(1000, reason)
    },
  }
}
