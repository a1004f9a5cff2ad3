import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { ContactMode } from '@/services/contacts/records'
import { homeApi } from '@/services/feed/homeApi'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useAroundPeople } from './useAroundPeople'

vi.mock('@/services/feed/homeApi', () => ({ homeApi: { nearbyContacts: vi.fn(), privateContacts: vi.fn() } }))
const nearby = vi.mocked(homeApi.nearbyContacts)
const own = vi.mocked(homeApi.privateContacts)

beforeEach(async () => {
  await store.dispatch('session/clear')
  for (const call of [nearby, own]) call.mockReset().mockResolvedValue({ data: [] } as never)
})

async function open(mode: ContactMode, query = '') {
  let around!: ReturnType<typeof useAroundPeople>
  const map = { setup: () => ((around = useAroundPeople(mode)), () => null) }
  await openPages({ home: () => null, map })
  await pushPage(`/map?${query}`)
  await flushPromises()
  return around
}

it.each([
  ['latitude=22.5&longitude=114&name=A%26B%20100%25', 22.5, 114, 'A&B 100%的周边人脉'],
  ['latitude=0&longitude=0', 23.12908, 113.26436, '周边人脉'],
])('looks around the point of %s', async (query, lat, lng, title) => {
  expect((await open('nearby', query)).title.value).toBe(title)
  expect(nearby.mock.calls).toMatchObject([[{ lat, lng, relate_type: 'all', page: 1, limit: 20 }]])
})

it('asks for own contacts once there is a member', async () => {
  const { list } = await open('private')
  expect(list.state.status).toBe('nodata')
  expect(own).not.toHaveBeenCalled()
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  await flushPromises()
  expect(own).toHaveBeenCalledOnce()
})

it('names a contact as the own list does, and to nobody else', async () => {
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  own.mockResolvedValueOnce({ data: [{ id: 5, name: '欧阳倩' }] } as never)
  const { title } = await open('private', 'id=5&name=小倩')
  expect(title.value).toBe('欧阳倩的周边人脉')
  await store.dispatch('session/completeLogin', { accessToken: 'other', userId: '8' })
  await flushPromises()
  expect(title.value).toBe('周边人脉')
})

it('leaves out who has no id, and keeps its people when an answer names nobody else', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  nearby.mockResolvedValueOnce({ data: [{ name: '无名' }, { id: 7 }] } as never)
  const { list } = await open('nearby')
  expect(list.state).toMatchObject({ status: 'nomore', items: [{ id: 7 }] })
  nearby.mockResolvedValueOnce({ data: [{ name: '无名' }] } as never)
  await list.search()
  expect(list.state).toMatchObject({ status: 'error', items: [{ id: 7 }] })
})
