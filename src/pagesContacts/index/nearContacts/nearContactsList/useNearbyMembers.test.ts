import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type Mock } from 'vitest'
import { relationshipApi } from '@/services/friends/api'
import { getGcjLocation } from '@/services/location/picker'
import { requestLocationPermission } from '@/services/permissions/requests'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useNearbyMembers } from './useNearbyMembers'

vi.mock('@/services/location/picker')
vi.mock('@/services/permissions/requests')

let nearby: Mock<typeof relationshipApi.nearby>
const refuse = () => vi.mocked(requestLocationPermission).mockRejectedValue(new Error('reject'))

beforeEach(async () => {
  await store.dispatch('session/clear')
  store.commit('user/RESET')
  nearby = vi.spyOn(relationshipApi, 'nearby').mockResolvedValue({ data: [] } as never)
  vi.mocked(requestLocationPermission).mockResolvedValue()
  vi.mocked(getGcjLocation).mockResolvedValue({ latitude: 23.1, longitude: 113.2, accuracy: 10 })
})

async function open() {
  let members!: ReturnType<typeof useNearbyMembers>
  await openPages({ home: () => null, list: { setup: () => ((members = useNearbyMembers()), () => null) } })
  await pushPage('/list?branch_id=3')
  await flushPromises()
  return members
}

it.each([
  ['the phone', () => {}, [23.1, 113.2]],
  ['the middle of Beijing where nothing is known', refuse, [39.909, 116.39742]],
  [
    'the company of a member who refuses the position',
    async () => {
      refuse()
      await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
      store.commit('user/SET_COMPANY', { latitude: '22.5', longitude: '114' })
    },
    [22.5, 114],
  ],
])('looks around %s', async (_, prepare, [lat, lng]) => {
  await prepare()
  await open()
  expect(nearby.mock.lastCall).toMatchObject([{ lat, lng, branch_id: '3', relate_type: 'all', is_old: 2, limit: 10 }])
})

it('finds the phone once, on its own account, whatever is looked for', async () => {
  const { query, list } = await open()
  expect(requestLocationPermission).toHaveBeenCalledWith({ automatic: true })
  vi.mocked(getGcjLocation).mockClear()
  Object.assign(query, { relate_type: 'school', tag_id: 4 })
  await list.search()
  expect(nearby).toHaveBeenLastCalledWith(expect.objectContaining({ lat: 23.1, relate_type: 'school', tag_id: 4 }))
  expect(getGcjLocation).not.toHaveBeenCalled()
})
