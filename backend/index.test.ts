// @vitest-environment node
import { describe, expect, it, vi } from 'vitest'
import { signatureOf } from './api/signature'
import { startBackend } from './testing'
import { featuredMembers } from './world'

/**
 * Clock steps below are in milliseconds, while the signed timestamps are in seconds.
 */
const minute = 60_000

describe('the app server', () => {
  it.each([
    ['no signature', {}, '请求签名错误'],
    ['the signature of another key', { sign: signatureOf('{now}', 'other') }, '请求签名错误'],
  ])('refuses a call with %s', async (_, headers, message) => {
    const { app } = startBackend()
    const response = await app.request('/front/job/list', { headers })
    expect(await response.json()).toMatchObject({ code: 400, message })
  })

  // The same headers serve both calls, so only the backend's clock differs between them. That the
  // first call passes shows that a fresh backend's clock stands close to this moment. Six minutes
  // lie past the limit, whose exact length is not pinned here.
  it('refuses a signature that is more than some minutes old', async () => {
    const backend = startBackend()
    const timestamp = String(Date.parse('2026-03-02T10:00:00+08:00') / 1000)
    const headers = { timestamp, sign: signatureOf(timestamp, 'test key') }
    const ask = async () => (await backend.app.request('/front/job/list', { headers })).json()
    expect(await ask()).toMatchObject({ code: 200 })
    backend.wait(6 * minute)
    expect(await ask()).toMatchObject({ code: 400, message: '请求已过期，请检查手机时间' })
  })

  it('names a call that it does not know', async () => {
    // The mock keeps the expected warning out of the test output and records it for the assertion
    // below.
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    const message = 'The local backend has no POST /front/no/such'
    // The guest client puts /front before the path, as the expected message shows.
    expect(await startBackend().guest.post('/no/such')).toMatchObject({ code: 404, message })
    expect(warn).toHaveBeenCalledWith(message)
  })

  it('keeps worlds apart by cookie', async () => {
    const { app } = startBackend()
    // This call needs no signature because the local tools are registered ahead of the check,
    // whereas the POST below has to be signed by hand.
    const trackingIn = async (world: string) =>
      (await app.request('/front/local/tracking', { headers: { Cookie: `world=${world}` } })).json()
    const timestamp = String(Date.parse('2026-03-02T10:00:00+08:00') / 1000)
    await app.request('/front/tourist/data', {
      method: 'POST',
      headers: { timestamp, sign: signatureOf(timestamp, 'test key'), Cookie: 'world=one' },
      body: JSON.stringify({ key: 'auto.app' }),
    })
    expect(await trackingIn('one')).toEqual([{ key: 'auto.app' }])
    expect(await trackingIn('two')).toEqual([])
  })
})

describe('forced trouble', () => {
  it('meets the next calls of a path, then lets them pass', async () => {
    const { guest } = startBackend()
    await guest.post('/local/fail', { path: '/content/like', code: 422, message: '维护中', times: 2 })
    const likes = async () => (await guest.post('/content/like/3')).code
    expect((await guest.get('/content/detail/3')).code).toBe(200)
    // The awaits in the array run one after another: two calls use up the trouble, and the third
    // gets through to the like call's own answer, 402.
    expect([await likes(), await likes(), await likes()]).toEqual([422, 422, 402])
  })

  it('is cleared at once', async () => {
    const { guest } = startBackend()
    // Nine is far more than the calls made here, so only the deletion can explain the 200 below.
    await guest.post('/local/fail', { path: '/job/list', status: 500, times: 9 })
    await guest.delete('/local/fail')
    expect((await guest.get('/job/list')).code).toBe(200)
  })
})

describe('the seeded world', () => {
  it('has every picture that its people, posts, banners and articles show', async () => {
    const { app, guest } = startBackend()
    const lists = [
      '/user/map/list?limit=100',
      '/circle/list?limit=100',
      '/carousel/list?position=3',
      '/branch/list?limit=100',
      '/third/content/list?limit=100',
    ]
    const answers = await Promise.all(lists.map(guest.get))
    // Searching the serialised answers finds picture addresses at any depth, and the set drops
    // repeats.
    const urls = new Set(JSON.stringify(answers).match(/https:\/\/media\.oss[^"]+/g))
    // Without a floor, answers that hold no pictures would let the loop pass with nothing checked.
    expect(urls.size).toBeGreaterThan(80)
    for (const url of urls) {
      // The host becomes the first segment after /storage/, so the path keeps both the host and
      // the picture's own path.
      const response = await app.request(url.replace('https://', '/storage/'))
      // Comparing pairs puts the address into the failure message; pictures under /lost/ are
      // expected to be missing.
      expect([url, response.status]).toEqual([url, url.includes('/lost/') ? 404 : 200])
      expect(response.headers.get('access-control-allow-origin')).toBe('*')
    }
  })

  it('has every article that its banners and advertisements lead to', async () => {
    const { app, guest } = startBackend()
    const lists = await Promise.all([3, 5].map((position) => guest.get(`/carousel/list?position=${position}`)))
    const links = lists.flatMap(({ data }) => data as { type: number; params: string }[]).filter(({ type }) => type === 1)
    expect(links).toHaveLength(3)
    for (const { params } of links) expect((await app.request(params)).status).toBe(200)
  })

  it('is the same for the same seed', async () => {
    // Starts a new backend on each call, so the comparison is between two separately seeded
    // worlds.
    const contacts = async () =>
      (await (await startBackend().as('zhoujianing')).get('/user/private/map/list?limit=60')).data
    expect(await contacts()).toEqual(await contacts())
  })

  it('lets everyone worth signing in as sign in', async () => {
    const { guest } = startBackend()
    for (const { mobile } of featuredMembers) {
      const known = await guest.get(`/v2/auth/login/check/user?mobile=${mobile}`)
      expect(known.data).toEqual({ user_exists: 1 })
    }
  })
})
