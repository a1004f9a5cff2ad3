import { nextTick } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { setPhone } from './phone'
import { openSocket } from './socket'

const sockets: FakeSocket[] = []

class FakeSocket {
  static OPEN = 1
  readyState = 1
  onopen?: () => void
  onclose?: (() => void) | null
  onmessage?: (event: { data: unknown }) => void
  close = vi.fn(() => this.onclose?.())
  constructor(readonly url: string) {
    sockets.push(this)
  }
}

beforeEach(() => {
  sockets.length = 0
  vi.stubGlobal('WebSocket', FakeSocket)
})
afterEach(() => void setPhone({ network: undefined }))

it.each([
  ['https://api.example/ws?token=a%20b', 'wss://api.example/ws?token=a%20b'],
  ['/ws', `${window.location.origin.replace('http', 'ws')}/ws`],
])('connects %s with %s', (address, url) => {
  openSocket(address, { onMessage: vi.fn(), onClose: vi.fn() })
  expect(sockets[0]!.url).toBe(url)
})

it('ends with the network, and tells nothing to a caller who has closed it', async () => {
  const [lost, closed] = [vi.fn(), vi.fn()]
  openSocket('/ws', { onMessage: vi.fn(), onClose: lost })
  openSocket('/ws', { onMessage: vi.fn(), onClose: closed }).close('done')
  expect(sockets[1]!.close).toHaveBeenCalledWith(1000, 'done')
  setPhone({ network: 'none' })
  await nextTick()
  expect([lost.mock.calls.length, closed.mock.calls.length]).toEqual([1, 0])

  await new Promise<void>((onClose) => openSocket('/ws', { onMessage: vi.fn(), onClose }))
  expect(sockets).toHaveLength(2)
})
