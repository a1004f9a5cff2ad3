import { userApi } from '@/services/profile/userApi'
import { requestClient, type ApiResult, type CallOptions } from '@/services/request/client'
import { legacyStorageKeys, storage, storageKeys } from '@/services/storage'
import { randomUuid } from '@/shell/uuid'

/**
 * Who invited the guest, and who the guest is. A scanned invitation is remembered until a sign-in that
 * named the inviter is complete.
 */
export interface Invitation {
  /** The inviter's member id; empty without an invitation. */
  userId: string
  /** Differs for each scan, also of the same inviter. */
  revision: string
}

const sentInvitations = new WeakMap<object, Invitation>()
let guestId = ''
let scans = 0

/** Names this phone's guest, from the first need on and for good. */
export function getTouristId(): string {
  const stored = storage.get(legacyStorageKeys.touristId, '').trim()
  if (stored) return stored
  guestId ||= randomUuid()
  try {
    storage.set(legacyStorageKeys.touristId, guestId)
  } catch {
    // Without storage the id lasts for this run; sign-ins must work all the same.
  }
  return guestId
}

function normalizeInviterId(value: unknown): string {
  const text = String(value ?? '').trim()
  return /^[1-9]\d*$/.test(text) ? text : ''
}

export function currentInvitation(): Invitation {
  const userId = normalizeInviterId(storage.get(legacyStorageKeys.inviteUserId))
  const marker = storage.get<Invitation>(storageKeys.shareInvitation)
  return { userId, revision: marker?.userId === userId ? marker.revision : '' }
}

function remember(userId: string): void {
  const revision = [Date.now(), ++scans, Math.random()].join(':')
  storage.set(storageKeys.shareInvitation, { userId, revision })
  storage.set(legacyStorageKeys.inviteUserId, userId)
}

/** Credits the inviter whose link or code was opened; true when the server has noted it. */
export async function recordInvitationScan(
  inviterId: unknown,
  { authenticated = false } = {},
): Promise<boolean> {
  const userId = normalizeInviterId(inviterId)
  if (!userId) return false
  try {
    if (!authenticated) remember(userId)
    await userApi.recordInviteScan({ tourist_id: getTouristId(), invite_user_id: userId })
    return true
  } catch (error) {
    console.warn('[share.invitation] 记录邀请来源失败', error)
    return false
  }
}

/** A sign-in call; it names the guest and the inviter. */
export async function postWithInvitation<T = unknown>(
  path: string,
  body: Record<string, unknown> = {},
  options?: CallOptions,
): Promise<ApiResult<T>> {
  const invitation = currentInvitation()
  const { userId } = invitation
  const answer = await requestClient.post<T>(
    path,
    {
      ...body,
      ...(userId && { invite_user_id: userId }),
      tourist_id: body.tourist_id || getTouristId(),
    },
    { ...options, skipAuthRefresh: true },
  )
  if (userId) sentInvitations.set(answer, invitation)
  return answer
}

/** Forgets the invitation that went with a completed sign-in, but none that was scanned meanwhile. */
export function consumeInvitation(answer: object): void {
  const sent = sentInvitations.get(answer)
  sentInvitations.delete(answer)
  const { userId, revision } = currentInvitation()
  if (sent?.userId !== userId || sent.revision !== revision) return
  try {
    storage.remove(legacyStorageKeys.inviteUserId)
    storage.remove(storageKeys.shareInvitation)
  } catch (error) {
    console.warn('[share.invitation] 清理已消费邀请来源失败', error)
  }
}
