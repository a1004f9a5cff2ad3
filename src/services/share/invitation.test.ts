import { beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { requestClient, type ApiResult } from '@/services/request/client'
import { storage, storageKeys } from '@/services/storage'
import {
  consumeInvitation,
  getTouristId,
  postWithInvitation,
  recordInvitationScan,
} from './invitation'

let post: MockInstance<typeof requestClient.post>

beforeEach(() => {
  localStorage.clear()
  post = vi
    .spyOn(requestClient, 'post')
    .mockImplementation(async <T>() => ({ code: 200 }) as ApiResult<T>)
})

const inviter = () => storage.get('invite_user_id')
const signIn = (body = {}) => postWithInvitation('/v2/auth/login', body)
const sent = () => post.mock.lastCall?.[1]

describe('the guest id', () => {
  it('is a random UUID that stays', () => {
    const id = getTouristId()
    expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
    expect(getTouristId()).toBe(id)
    expect(storage.get('tourist_id')).toBe(id)
    storage.set('tourist_id', ' of an earlier version ')
    expect(getTouristId()).toBe('of an earlier version')
  })

  it('goes with every sign-in, also where nothing can be stored', async () => {
    vi.stubGlobal('localStorage', undefined)
    await signIn({ mobile: '13800000000' })
    expect(sent()).toEqual({ mobile: '13800000000', tourist_id: getTouristId() })
    await signIn({ tourist_id: 'own' })
    expect(sent()).toEqual({ tourist_id: 'own' })
    expect(post.mock.lastCall?.[2]).toMatchObject({ skipAuthRefresh: true })
  })
})

describe('a scanned invitation', () => {
  it.each([['0'], ['007'], ['-3'], ['12a'], [''], [undefined]])('of %j is none', async (id) => {
    await expect(recordInvitationScan(id)).resolves.toBe(false)
    expect(post).not.toHaveBeenCalled()
    expect(inviter()).toBeNull()
  })

  it('is told to the server, and remembered for a guest only', async () => {
    await expect(recordInvitationScan(' 42 ', { authenticated: true })).resolves.toBe(true)
    expect(inviter()).toBeNull()
    await recordInvitationScan(42)
    expect(inviter()).toBe('42')
    expect(post.mock.calls.map(([path, body]) => [path, body])).toEqual(
      Array(2).fill([
        '/user/invite/record/scan',
        { tourist_id: getTouristId(), invite_user_id: '42' },
      ]),
    )
  })

  it('is remembered when the server cannot be told', async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    post.mockRejectedValueOnce(new Error('offline'))
    await expect(recordInvitationScan(42)).resolves.toBe(false)
    expect(inviter()).toBe('42')
    expect(warn).toHaveBeenCalledWith('[share.invitation] 记录邀请来源失败', expect.any(Error))
  })

  it('goes with the sign-in and is forgotten when that is complete', async () => {
    await recordInvitationScan(42)
    const answer = await signIn()
    expect(sent()).toMatchObject({ invite_user_id: '42' })
    expect(inviter()).toBe('42')
    consumeInvitation(answer)
    expect(inviter()).toBeNull()
    expect(storage.has(storageKeys.shareInvitation)).toBe(false)
  })

  it.each([[43], [42]])('stays when it came during the sign-in: %i', async (later) => {
    await recordInvitationScan(42)
    const answer = await signIn()
    await recordInvitationScan(later)
    consumeInvitation(answer)
    expect(inviter()).toBe(String(later))
  })
})
