import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'

vi.mock('@/shell/http')
const transport = vi.mocked(sendRequest)

const records: Answers = {
  '/v2/user/detail': () => ({ data: { id: 7 } }),
  '/user/center/info': () => ({ data: { user_id: 7 } }),
  '/user/company/detail': () => ({ data: { company_name: 'new' } }),
  '/v2/user/check': () => ({ data: { need_type_in_info: true } }),
  '/user/count': () => ({ data: '12' }),
  '/user/prove/detail': () => ({ data: { status: '2' } }),
  '/user/permission': () => ({ data: { permissions: ['publish'] } }),
}
const serve = (answers: Answers) => transport.mockReset().mockImplementation(serverWith(answers))

beforeEach(() => {
  for (const module of ['user', 'certification', 'permission'] as const) store.commit(`${module}/RESET`)
})

it('reads everything about the member, and keeps what could not be read', async () => {
  serve({ ...records, '/user/company/detail': () => ({ code: 500 }) })
  store.commit('user/SET_COMPANY', { company_name: 'old' })
  const outcomes = await store.dispatch('user/loadAfterLogin')
  expect(outcomes.map(({ status }) => status).indexOf('rejected')).toBe(2)
  expect(store.state.user).toMatchObject({
    profile: { id: 7 },
    center: { user_id: 7 },
    company: { company_name: 'old' },
    profileCheck: { need_type_in_info: true },
    count: 12,
  })
  expect(store.getters['certification/approved']).toBe(true)
  expect(store.getters['permission/has']('publish')).toBe(true)
})

it('stores nothing that arrives after the member has left', async () => {
  serve(records)
  const load = store.dispatch('user/loadAfterLogin')
  await store.dispatch('session/clear')
  await load
  expect(store.state).toMatchObject({
    user: { profile: null, center: null, company: null, profileCheck: null, count: 0 },
    certification: { detail: null, loaded: false },
    permission: { items: [], loaded: false },
  })
})

it('keeps the newer company when an older answer comes last', async () => {
  let answerFirst = (_body: object): void => {}
  const answers = [new Promise((resolve) => (answerFirst = resolve)), { data: { company_name: 'new' } }]
  serve({ ...records, '/user/company/detail': () => answers.shift() })
  const first = store.dispatch('user/loadAfterLogin')
  await store.dispatch('user/loadAfterLogin')
  answerFirst({ data: { company_name: 'old' } })
  await first
  expect(store.state.user.company).toEqual({ company_name: 'new' })
})

it('takes an older answer as long as there is no newer one', async () => {
  const answers = [{ data: { user_id: 7 } }, new Promise(() => {})]
  serve({ ...records, '/user/center/info': () => answers.shift() })
  const first = store.dispatch('user/loadCenter')
  void store.dispatch('user/loadCenter')
  await first
  expect(store.state.user.center).toEqual({ user_id: 7 })
})

it('asks once for all who want to know the same, and again for the next member', async () => {
  serve(records)
  const ask = () => [store.dispatch('user/checkNeedInfo'), store.dispatch('certification/load')]
  const first = [...ask(), ...ask()]
  expect(transport).toHaveBeenCalledTimes(2)
  await store.dispatch('session/clear')
  await Promise.all([...first, ...ask()])
  expect(transport).toHaveBeenCalledTimes(4)
  await Promise.all(ask())
  expect(transport).toHaveBeenCalledTimes(6)
})

it('counts what is new behind a shortcut since it was opened', async () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T09:05:07+08:00') })
  serve({
    '/content/red/num': () => ({ data: { telNum: '3', carNum: 2 } }),
    '/third/content/red': () => ({ data: { is_red: true } }),
  })
  await store.dispatch('indexRedDot/fetchAll')
  expect(store.state.indexRedDot).toMatchObject({ telNum: 3, carNum: 2, pNum: 0, activityRedDot: true })

  const late = store.dispatch('indexRedDot/fetchAll')
  store.commit('indexRedDot/consumeDot', 'tel')
  store.commit('indexRedDot/consumeActivityDot')
  await late
  expect(store.state.indexRedDot).toMatchObject({
    telNum: 0,
    telDate: '2026-03-01 09:05:07',
    carNum: 2,
    activityRedDot: false,
    activityDate: '2026-03-01 09:05:07',
  })
  vi.useRealTimers()
})
