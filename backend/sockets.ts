import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { parse } from 'hono/utils/cookie'
import { WebSocketServer } from 'ws'
import type { World } from './world'

/** The server's end of a WebSocket. */
export interface Socket {
  send(text: string): void
  close(code?: number, reason?: string): void
}

/** Hears the phone's end. */
export interface SocketListener {
  onMessage(text: string): void
  onClose?(): void
}

/** Serves the sockets of one path, each with the world of its phone. */
export type SocketServer = (socket: Socket, world: World, query: URLSearchParams) => SocketListener

export type SocketServers = Record<string, SocketServer>

/** Answers a server's "upgrade" event; what has no server here is left to others. */
export function socketUpgrades(servers: SocketServers, worldNamed: (name?: string) => World) {
  const webSockets = new WebSocketServer({ noServer: true })

  return (request: IncomingMessage, connection: Duplex, head: Buffer): void => {
    const { pathname, searchParams } = new URL(request.url ?? '', 'http://localhost')
    const serve = servers[pathname]
    if (!serve) return
    const { world } = parse(request.headers.cookie ?? '', 'world')
    webSockets.handleUpgrade(request, connection, head, (socket) => {
      const listener = serve(socket, worldNamed(world), searchParams)
      socket.on('message', (data) => {
        try {
          listener.onMessage(String(data))
        } catch (error) {
          console.error(error)
          socket.close(1011)
        }
      })
      socket.on('close', () => listener.onClose?.())
      // A broken connection closes as well.
      socket.on('error', () => {})
    })
  }
}
