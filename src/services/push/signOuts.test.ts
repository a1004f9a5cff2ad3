import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith, type Answers } from '@/services/request/testing'
import { signOuts } from '@/services/signOuts'
import { sendRequest } from '@/shell/http'
import { setPhone } from '@/shell/phone'
import { store } from '@/store'
import { pushService } from './service'
import { tellSignOuts } from './signOuts'

vi.mock('@/shell/http')
vi.mock('./clientId', () => ({ getPushClientId: async () => 'phone' }))

const phone = { cid: 'phone', system: 'ios' }
const signIn = () => store.dispatch('session/completeLogin', { userId: '8', accessToken: 'next' })

/** What the server is told, and by whom. */
async function told(answers: Answers, tell = () => tellSignOuts()) {
  vi.mocked(sendRequest).mockReset().mockImplementation(serverWith(answers))
  await tell()
  return vi
    .mocked(sendRequest)
    .mock.calls.map(([{ url, headers, data }]) => [url.split('/').at(-1), headers?.Authorization, data])
}

beforeEach(async () => {
  setPhone({ os: 'ios', network: undefined })
  localStorage.clear()
  await store.dispatch('session/clear')
  signOuts.add('Bearer old')
})

it.each<[string, Answers[string], 'none'?]>([
  ['a try without a network', () => { throw new Error('offline') }, 'none'],
  ['a lost answer', answerLost],
  ['maintenance', () => ({ code: 422 })],
])('tells a sign-out again after %s, until the server has answered', async (_, fail, network) => {
  setPhone({ network })
  const signOut = ['logout', 'Bearer old', phone]
  expect(await told({ '/v2/auth/logout': fail })).toEqual([signOut])
  expect(await told({})).toEqual([signOut])
  expect(await told({})).toEqual([])
})

it('leaves the pushes of whoever has signed in since', async () => {
  await signIn()
  expect(await told({})).toEqual([['logout', 'Bearer old', undefined]])
})

it('tells who has come only after who has left, whose late sign-out would end the pushes', async () => {
  const calls = await told({}, async () => {
    const leaving = tellSignOuts()
    await signIn()
    await Promise.all([pushService.ensureRegistered(), leaving])
  })
  expect(calls.map(([call]) => call)).toEqual(['logout', 'push'])
})

const refused = () => ({ code: 401 })

it('renews a token that has expired to end its session', async () => {
  const calls = await told({
    '/v2/auth/logout': ({ headers }) => headers?.Authorization === 'Bearer old' && refused(),
    '/v2/auth/refresh': () => ({ data: { access_token: 'new' } }),
  })
  expect(calls.slice(1)).toEqual([
    ['refresh', 'Bearer old', undefined],
    ['logout', 'Bearer new', phone],
  ])
  expect(signOuts.untold()).toEqual([])
})

it.each([
  ['is over', refused, 0],
  ['may go on', answerLost, 1],
])('a session whose token is refused %s, as the renewal says', async (_, renewal, left) => {
  await told({ '/v2/auth/logout': refused, '/v2/auth/refresh': renewal })
  expect(signOuts.untold()).toHaveLength(left)
})

it('tells the newest one also where the phone has no room to keep it', async () => {
  localStorage.clear()
  expect(await told({}, () => tellSignOuts('Bearer newest'))).toEqual([['logout', 'Bearer newest', phone]])
})
