import { storage } from '@/services/storage'
import { parseJson } from '@/services/values/fields'
import { openSocket, type Socket } from '@/shell/socket'

const heartbeatDelay = 2000
const answerLimit = 4000
const retryDelay = 2000
const mostRetries = 10

const connectionIdKey = 'notification:ws-uuid'

/** The live connection to the app server, by which notices arrive at once. Lost, it comes back by itself. */
export class NoticeConnection {
  private socket: Socket | undefined
  private address = ''
  private retries = 0
  /** For the next heartbeat, the answer to it or the next try to connect: never for two of them at once. */
  private timer: ReturnType<typeof setTimeout> | undefined
  private connectionId = storage.get(connectionIdKey, '')

  constructor(
    private readonly hooks: {
      /** Also after each gap, in which something may have been missed. */
      onOpen(): void
      onNotices(records: unknown[]): void
    },
  ) {}

  /** Does nothing while this address is connected; otherwise it tries anew, however often it failed. */
  start(address: string): void {
    if (this.socket && this.address === address) return
    this.stop('service stopped')
    this.address = address
    this.retries = 0
    this.connect()
  }

  stop(reason: string): void {
    clearTimeout(this.timer)
    this.socket?.close(reason)
    this.socket = undefined
  }

  private connect(): void {
    this.socket = openSocket(this.address, {
      onOpen: () => {
        this.retries = 0
        this.awaitHeartbeat()
        this.hooks.onOpen()
      },
      onMessage: (text) => this.read(text),
      onClose: () => this.retryLater(),
    })
  }

  private retryLater(): void {
    clearTimeout(this.timer)
    this.socket = undefined
    if (this.retries++ < mostRetries) this.timer = setTimeout(() => this.connect(), retryDelay)
  }

  private awaitHeartbeat(): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => {
      this.socket?.send(JSON.stringify({ message: 'message', uuid: this.connectionId }))
      this.timer = setTimeout(() => {
        this.stop('heartbeat timeout')
        this.retryLater()
      }, answerLimit)
    }, heartbeatDelay)
  }

  private read(text: string): void {
    const message = parseJson(text)
    // Greetings are no JSON.
    if (message === undefined) return
    const id = (message as { uuid?: string } | null)?.uuid
    if (id) return this.keepId(id)
    this.awaitHeartbeat()
    this.hooks.onNotices(Array.isArray(message) ? message : [message])
  }

  private keepId(id: string): void {
    this.connectionId = id
    try {
      storage.set(connectionIdKey, id)
    } catch {
      // It holds for this run.
    }
  }
}
