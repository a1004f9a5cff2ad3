import { beforeEach, describe, expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { certificationStep, knowsCertification, openCertification } from './certification'

vi.mock('@/shell/http')

const [result, form] = ['/pagesUser/certification/certStatus', '/pagesUser/certification/certification']
const card = ['https://a.example/card.png']

beforeEach(() => {
  vi.mocked(sendRequest).mockClear()
  store.commit('certification/RESET')
  store.commit('user/RESET')
})

function answerWith(detail: object | null, check: object | null): void {
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/prove/detail': () => ({ data: detail }),
      '/v2/user/check': () => ({ data: check }),
    }),
  )
}

/** What the router opens, and where the page stands that is opened without being told. */
describe.each([
  [null, false, [form], [1, 'share']],
  [{ status: 0 }, false, [form, { step: 1, mode: 'share' }], [1, 'share']],
  [{ status: 0 }, true, [form, { step: 0 }], [0, 'share']],
  [{ status: 0, person_card_img: card }, false, [form, { step: 1, mode: 'upload' }], [2, 'share']],
  [{ status: 0, credential: card }, false, [form, { step: 1, mode: 'upload' }], [2, 'share']],
  [{ status: 1, cert_type: 1 }, false, [form, { step: 1, mode: 'review' }], [1, 'share']],
  [{ status: 1, cert_type: 2 }, false, [form, { step: 1, mode: 'review' }], [2, 'review']],
  [{ status: 2 }, false, [result], [2, 'share']],
  [{ status: 2 }, true, [result], [0, 'share']],
  [{ status: '2' }, false, [result], [1, 'share']],
  [{ status: 3 }, false, [result], [1, 'share']],
  [{ status: 3, is_notice: 1 }, true, [result], [0, 'share']],
  [{ status: 4 }, false, [form], [1, 'share']],
])('with %j, profile missing: %s', (detail, need_type_in_info, opened, [step, mode]) => {
  it(`opens ${JSON.stringify(opened)}`, async () => {
    const push = vi.spyOn(navigation, 'push').mockResolvedValue()
    answerWith(detail, { need_type_in_info })
    await openCertification()
    expect(push.mock.calls).toEqual([opened])
  })

  it(`the page stands at step ${step}, "${mode}"`, () => {
    const records = { detail: detail ?? {}, check: { need_type_in_info } }
    expect(certificationStep(records)).toEqual({ step, mode })
  })
})

it.each([
  [{ step: 1, mode: 'review' }, false, { step: 1, mode: 'review' }],
  [{ step: 1 }, false, { step: 1, mode: 'share' }],
  [{ step: 2, mode: 'upload' }, false, { step: 2, mode: 'share' }],
  [{ step: 1, mode: 'upload' }, true, { step: 0, mode: 'share' }],
  [{ step: 0 }, false, { step: 0, mode: 'share' }],
  [{ mode: 'upload' }, false, { step: 1, mode: 'share' }],
] as const)('asked for %j, profile missing: %s, the page stands at %j', (asked, isMissing, step) => {
  const records = { detail: { status: 0 }, check: { need_type_in_info: isMissing } }
  expect(certificationStep(records, asked)).toEqual(step)
})

describe('the router', () => {
  beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }))

  it('asks the server again after ten seconds, or when one of the two was never loaded', async () => {
    vi.spyOn(navigation, 'push').mockResolvedValue()
    answerWith({ status: 0 }, {})
    store.commit('certification/SET_DETAIL', { status: 0 })
    const calls = async () => {
      await openCertification()
      return vi.mocked(sendRequest).mock.calls.length
    }
    expect(await calls()).toBe(2)
    vi.advanceTimersByTime(9_999)
    expect(await calls()).toBe(2)
    vi.advanceTimersByTime(1)
    expect(await calls()).toBe(4)
  })

  it('goes by what it knows when the server fails', async () => {
    const push = vi.spyOn(navigation, 'push').mockResolvedValue()
    const failing = () => ({ code: 500 })
    vi.mocked(sendRequest).mockImplementation(
      serverWith({ '/user/prove/detail': failing, '/v2/user/check': failing }),
    )
    store.commit('certification/SET_DETAIL', { status: 2 })
    await openCertification()
    expect(sendRequest).toHaveBeenCalledTimes(2)
    expect(push).toHaveBeenCalledWith(result)
  })
})

it.each([
  ['refused', { status: 3 }, 1],
  ['approved', { status: 2 }, 0],
])('asks the server whether a member is certified who was %s when it was read', async (_, known, calls) => {
  answerWith({ status: 2 }, {})
  store.commit('certification/SET_DETAIL', known)
  expect([await knowsCertification(), store.getters['certification/approved']]).toEqual([true, true])
  expect(sendRequest).toHaveBeenCalledTimes(calls)
})
