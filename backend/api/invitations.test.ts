// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

/**
 * What a newcomer has to tell before the inviter's list counts them as done.
 */
const profile = { name: '许知远', company_name: '知远茶行', job_id: 0, job_name: '店主', address: '体育西路1号' }

/**
 * Sets up one inviter and the steps a guest takes towards membership. The helpers share the
 * backend and the inviter, and they read the lists afresh at each call.
 */
async function startRoad() {
  const backend = startBackend()
  const inviter = await backend.as('liangweihao')
  const listed = async (query: string, id = 'tourist_id') =>
    (await inviter.get(`/user/invite/${query}`)).data.data.map((row: Record<string, unknown>) => row[id])
  return {
    backend,
    inviter,
    // A guest opens the invitation unless another reader is given. `tourist_id` is the thread that
    // later ties the sign-up to this visit.
    open: (tourist_id: string, reader = backend.guest) =>
      reader.post('/user/invite/record/scan', { tourist_id, invite_user_id: String(inviter.id) }),
    // Signs in with the same `tourist_id` as the opened invitation and returns a client for the
    // new member together with their id.
    signUp: async (tourist_id: string) => {
      const { data } = await backend.guest.post('/v2/auth/uni/login', { access_token: 'uni:13900000000', tourist_id })
      return { ...backend.clientWith(data.access_token), id: data.user_id as number }
    },
    /** Who waits to sign up, who has to tell more, and who is done, among those of the last minutes. */
    states: async () => [
      await listed('wait/register/users'),
      await listed('registered/users?data_status=2', 'id'),
      (await listed('registered/users?data_status=1', 'id')).slice(0, 1),
    ],
    // Gives four numbers in a fixed order: value and money for invitations, then value and money
    // for referrals.
    awards: async () => {
      const [invitations, referrals] = await Promise.all(
        ['invite', 'auth'].map(async (kind) => (await inviter.get(`/user/balance/${kind}/award/stats`)).data),
      )
      return [invitations.tavlo_val, invitations.tavlo_money, referrals.tavlo_val, referrals.tavlo_money]
    },
  }
}

// Walks one guest through each stage in turn. The steps build on one another, so their order
// cannot change.
it('leads a guest from the opened invitation to a certified member, and rewards the inviter on the way', async () => {
  const { backend, inviter, open, signUp, states, awards } = await startRoad()
  // The inviter already has members and awards in the starting world. The test therefore remembers
  // the latest finished member and measures awards as differences.
  const [, , done] = await states()
  const before = await awards()
  const gained = async () => (await awards()).map((award, index) => award - before[index])

  await open('guest-1')
  expect(await states()).toEqual([['guest-1'], [], done])
  const newcomer = await signUp('guest-1')
  expect(await states()).toEqual([[], [newcomer.id], done])
  // Signing up alone earns nothing yet; the reward for the invitation comes with the completed
  // profile.
  expect(await gained()).toEqual([0, 0, 0, 0])

  await newcomer.post('/v2/user/edit', profile)
  expect(await states()).toEqual([[], [], [newcomer.id]])
  // Whoever takes their address away and gives it again is no second member.
  for (const address of ['', profile.address]) await newcomer.post('/v2/user/edit', { address })
  // Still one reward of 20 and 5, although the address was completed twice.
  expect(await gained()).toEqual([20, 5, 0, 0])

  // The newcomer applies and the inviter vouches for them. This adds 50 and 10 on the referral
  // side and leaves the invitation side as it was.
  await newcomer.post('/user/prove/apply', { cert_type: 1 })
  await inviter.post('/user/prove/for', { user_id: newcomer.id })
  expect(await gained()).toEqual([20, 5, 50, 10])
  expect((await inviter.get('/user/prove/list')).data.data[0]).toMatchObject({ user_id: newcomer.id, is_auth: 1 })
  // A disabled member has to vanish from the inviter's referrals. The list may be empty after
  // that, hence the optional access.
  await backend.guest.post('/local/review', { member: newcomer.id, decision: 'disable' })
  expect((await inviter.get('/user/prove/list')).data.data[0]?.user_id).not.toBe(newcomer.id)
})

// Someone who is signed in opens an invitation: the call succeeds, yet no waiting guest is
// recorded.
it('counts no member as a guest who waits to sign up', async () => {
  const { backend, open, states } = await startRoad()
  const member = await backend.as('songyutong')
  expect((await open('phone-2', member)).code).toBe(200)
  expect((await states())[0]).toEqual([])
})

it('has several pages of each list for the first member, the newest first, and finds people in them', async () => {
  const member = await startBackend().as('zhoujianing')
  const read = async (path: string) => (await member.get(path)).data
  for (const list of ['wait/register/users?', 'registered/users?data_status=2', 'registered/users?data_status=1']) {
    const { data, total } = await read(`/user/invite/${list}&limit=100`)
    expect(total).toBeGreaterThan(10)
    // Waiting guests carry `scan_at` and registered ones `invite_at`, so one expression serves all
    // three lists.
    const times = data.map(({ scan_at, invite_at }: Record<string, string>) => scan_at ?? invite_at)
    // Sorts a copy, because sorting in place would change the very list it is compared with.
    expect(times).toEqual([...times].sort().reverse())
  }
  const { data: referrals, total } = await read('/user/prove/list?limit=100')
  expect(total).toBeGreaterThan(10)
  const { name, company } = referrals[0].user
  // The same referral must come up first whether the search is for the person's name or for their
  // company.
  for (const keyword of [name, company.company_name]) {
    const { data } = await read(`/user/prove/list?name=${encodeURIComponent(keyword)}`)
    expect(data[0].user.name).toBe(name)
  }
})
