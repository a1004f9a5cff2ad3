import { vi } from 'vitest'
import { createBackend, socketServers } from './index'
import { signatureOf } from './api/signature'

export interface Answer {
  code: number
  message: string
  // Tests read the data as the app does: by field names that only the server knows.
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  data: any
}

const signingKey = 'test key'

/** A fresh backend with a clock that stands still until the test moves it. */
export function startBackend() {
  let time = Date.parse('2026-03-02T10:00:00+08:00')
  const { app, upgrade, worldNamed } = createBackend({
    now: () => time,
    seed: 1,
    settings: {
      signingKey,
      storageDomain: 'storage.example',
      storageBucket: 'media',
      storageRegion: 'oss-cn-guangzhou',
    },
  })

  async function call(method: string, path: string, body?: object | string, token = ''): Promise<Answer> {
    const timestamp = String(Math.floor(time / 1000))
    const headers = { timestamp, sign: signatureOf(timestamp, signingKey) }
    const response = await app.request(`/front${path}`, {
      method,
      headers: token ? { ...headers, Authorization: `Bearer ${token}` } : headers,
      body: typeof body === 'object' && !(body instanceof FormData) ? JSON.stringify(body) : body,
    })
    return response.json() as Promise<Answer>
  }

  const clientWith = (token: string) => ({
    token,
    get: (path: string) => call('GET', path, undefined, token),
    post: (path: string, body?: object) => call('POST', path, body, token),
    delete: (path: string, body?: object) => call('DELETE', path, body, token),
  })

  return {
    app,
    upgrade,
    world: worldNamed(),
    guest: clientWith(''),
    clientWith,
    postForm: (path: string, form: string, token: string) => call('POST', path, form, token),
    /** Opens a WebSocket without a network. */
    connect(path: string) {
      const { pathname, searchParams } = new URL(path, 'http://localhost')
      const heard: string[] = []
      const socket = { send: (text: string) => void heard.push(text), close: vi.fn() }
      const listener = socketServers[pathname]?.(socket, worldNamed(), searchParams)
      if (!listener) throw new Error(`Nobody serves ${path}`)
      return { say: listener.onMessage, hangUp: () => listener.onClose?.(), heard, closed: socket.close }
    },
    /** Signs a seeded member in. */
    async as(member: string) {
      const { data } = await call('POST', '/local/session', { member })
      return { ...clientWith(data.access_token), id: data.user_id as number }
    },
    wait(milliseconds: number) {
      time += milliseconds
    },
  }
}
