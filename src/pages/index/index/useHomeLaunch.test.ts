import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { bootstrapApp } from '@/services/lifecycle'
import { recordInvitationScan } from '@/services/share/invitation'
import { promptAppUpdate } from '@/services/update/prompt'
import { openPages, memoryHistory } from '@/shell/pages/testing'
import { store } from '@/store'
import { useHomeLaunch } from './useHomeLaunch'

vi.mock('./markHome')
vi.mock('@/services/lifecycle')
vi.mock('@/services/share/invitation')
vi.mock('@/services/update/prompt')
vi.mock('@/shell/opening', () => ({ opening: Promise.resolve() }))

const route = 'pages/index/index'

async function open(query = '') {
  const ask = vi.fn()
  let launch!: ReturnType<typeof useHomeLaunch>
  const page = { setup: () => ((launch = useHomeLaunch(ask)), () => null) }
  await openPages({ [route]: page }, { history: memoryHistory([`/${route}${query}`]) })
  await flushPromises()
  return { asked: ask.mock.calls, mayAdvertise: launch.mayAdvertise.value }
}

beforeEach(() => {
  store.commit('session/CLEAR_SESSION')
  vi.mocked(bootstrapApp).mockReset().mockResolvedValue({} as never)
  vi.mocked(promptAppUpdate).mockReset().mockResolvedValue(false)
  vi.mocked(recordInvitationScan).mockReset().mockResolvedValue(true)
})

it.each([
  ['', [], true],
  ['?showLogin=1&redirect=%2Fa%3Fb%3D1', [['/a?b=1']], false],
  ['?type=share&userId=42', [[]], false],
  ['?type=sharePrivateUsers', [], false],
])('asks a guest who comes by "%s" to sign in with %j', async (query, asked, mayAdvertise) => {
  expect(await open(query)).toEqual({ asked, mayAdvertise })
})

it('asks no member to sign in, and credits who invited them', async () => {
  store.commit('session/SET_SESSION', { status: 'authenticated', accessToken: 'a', userId: '7' })
  expect(await open('?type=share&userId=42')).toEqual({ asked: [], mayAdvertise: true })
  expect(recordInvitationScan).toHaveBeenCalledExactlyOnceWith('42', { authenticated: true })
  expect(await open('?showLogin=1')).toEqual({ asked: [], mayAdvertise: false })
})

it('leaves a member alone who updates the app, or whose app did not start', async () => {
  vi.mocked(promptAppUpdate).mockResolvedValue(true)
  expect((await open()).mayAdvertise).toBe(false)
  vi.mocked(promptAppUpdate).mockResolvedValue(false)
  vi.mocked(bootstrapApp).mockRejectedValue(new Error('offline'))
  expect((await open()).mayAdvertise).toBe(false)
})
