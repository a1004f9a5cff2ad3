import { beforeEach, expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { openCertification } from './certification'

vi.mock('@/shell/http')

const [result, form] = ['/pagesUser/certification/certStatus', '/pagesUser/certification/certification']

beforeEach(() => {
  vi.mocked(sendRequest).mockClear()
  store.commit('certification/RESET')
  store.commit('user/RESET')
})

it.each([
  [{ status: 2 }, false, result, { status: 2 }],
  [{ status: '3' }, true, result, { status: 3, is_notice: 0 }],
  [{ status: 3, is_notice: 1 }, false, result, { status: 3, is_notice: 1 }],
  [{ status: 0 }, true, form, { step: 0 }],
  [{ status: 0, credential: [], person_card_img: ['a'] }, false, form, { step: 1, mode: 'upload' }],
  [{ status: 0, credential: [] }, false, form, { step: 1, mode: 'share' }],
  [{ status: 1 }, false, form, { step: 1, mode: 'review' }],
  [null, false, form, undefined],
])('opens for %j, profile missing: %s, %s with %j', async (detail, need_type_in_info, path, params) => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/prove/detail': () => ({ data: detail }),
      '/v2/user/check': () => ({ data: { need_type_in_info } }),
    }),
  )
  await openCertification()
  await openCertification()
  expect(push.mock.calls).toEqual([[path, params], [path, params]])
  expect(sendRequest).toHaveBeenCalledTimes(2)
})
