import { beforeEach, expect, it, vi } from 'vitest'
import { flushPromises } from '@vue/test-utils'
import { cardApi } from '@/services/card/api'
import type { CardVisitReport } from '@/services/card/records'
import type { ApiResult } from '@/services/request/client'
import { getTouristId } from '@/services/share/invitation'
import { store } from '@/store'
import { createCardVisitReporter } from './visitReporter'

let sent: Partial<CardVisitReport>[]
/** What the server answers to the next reports; a session of 5 when there is nothing left. */
let answers: (() => Promise<unknown>)[]

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-02T10:00:00') })
  sent = []
  answers = []
  vi.spyOn(cardApi, 'reportVisit').mockImplementation(async (report) => {
    const { tourist_id: _, ...rest } = report
    sent.push(rest)
    return ((await answers.shift()?.()) ?? { data: { session_id: 5 } }) as ApiResult<{ session_id: number }>
  })
  store.commit('session/SET_SESSION', { userId: '', accessToken: '', status: 'anonymous' })
})

const signIn = (userId: string) =>
  store.commit('session/SET_SESSION', { userId, accessToken: 'a', status: 'authenticated' })
const steps = () => sent.map(({ step_type, session_id, force_new_session }) => [step_type, session_id, force_new_session])

it('reports a card once in a quarter of an hour', async () => {
  const visits = createCardVisitReporter()
  await visits.begin(7)
  expect(sent).toEqual([{ owner_user_id: 7, step_type: 'view_card', session_id: 0 }])
  vi.advanceTimersByTime(899_999)
  expect(await visits.begin(7)).toBe(5)
  expect(sent).toHaveLength(1)
  vi.advanceTimersByTime(1)
  await visits.begin(7)
  expect(steps()[1]).toEqual(['view_card', 5, undefined])
})

it('begins a new visit for a card that was shared, as often as it takes until the server knows', async () => {
  const visits = createCardVisitReporter()
  await visits.begin(7)
  visits.resetForShareEntry()
  answers = [() => Promise.reject(new Error('offline'))]
  await expect(visits.begin(7)).rejects.toThrow('offline')
  await visits.begin(7)
  await visits.report('view_goods_showcase', { ownerUserId: 7 })
  expect(steps().slice(1)).toEqual([
    ['view_card', 0, 1],
    ['view_card', 0, 1],
    ['view_goods_showcase', 5, undefined],
  ])
})

it('tells of the card first when the server has not heard of it', async () => {
  const visits = createCardVisitReporter()
  answers = [async () => ({ data: null })]
  await visits.begin(7)
  expect(await visits.report('open_goods', { goodsId: 3 })).toBe(5)
  expect(sent.slice(1)).toEqual([
    { owner_user_id: 7, step_type: 'view_card', session_id: 0 },
    { owner_user_id: 7, step_type: 'open_goods', session_id: 5, goods_id: 3 },
  ])
})

it('sends one after the other, and nothing of somebody who has signed in meanwhile', async () => {
  const visits = createCardVisitReporter()
  let answer = (_: unknown) => {}
  answers = [() => new Promise((resolve) => (answer = resolve))]
  const first = visits.begin(7)
  const second = visits.report('open_dynamic', { contentId: 9 })
  await flushPromises()
  expect(sent).toHaveLength(1)
  signIn('2')
  answer({ data: { session_id: 6 } })
  expect([await first, await second]).toEqual([6, undefined])
  expect(sent).toHaveLength(1)
})

it.each([
  ['the own card', 'view_card', { ownerUserId: 2 }],
  ['nobody', 'view_card', {}],
  ['an odd owner', 'view_card', { ownerUserId: '07' }],
  ['goods without an id', 'open_goods', { ownerUserId: 7 }],
  ['a post with an odd id', 'open_dynamic', { ownerUserId: 7, contentId: 'x' }],
] as const)('says nothing of %s', async (_, step, thing) => {
  signIn('2')
  expect(await createCardVisitReporter().report(step, thing)).toBeUndefined()
  expect(sent).toEqual([])
})

it('names guests by the id of their phone, and members not at all', async () => {
  const report = vi.mocked(cardApi.reportVisit)
  const visits = createCardVisitReporter()
  await visits.begin(7)
  expect(report.mock.lastCall?.[0]).toHaveProperty('tourist_id', getTouristId())
  signIn('2')
  await visits.begin(7)
  expect(report.mock.lastCall?.[0]).not.toHaveProperty('tourist_id')
  expect(steps()[1]).toEqual(['view_card', 0, undefined])
})
