import { whoLeft } from '@/services/lostSession'
import type { ApiResult } from '@/services/request/client'
import { buildUrl, homePath, myCardPath, navigation, orElse } from '@/services/navigation'
import { currentMemberId } from '@/services/profile/memberId'
import { givenPath, type PagePath } from '@/services/routes'
import { sessionService } from '@/services/session'
import { safeDecodeURIComponent } from '@/services/share/pageParams'
import { appMonitor } from '@/services/tracking/appMonitor'
import { whenMemberNamed } from '@/services/waiting'
import { emit } from '@/shell/events'
import type { SessionRecord } from '@/store/modules/session'

export type LoginProvider =
  | 'phone'
  | 'phone-bind'
  | 'weixin-app'
  | 'weixin-phone'
  | 'apple'
  | 'univerify'

declare module '@/shell/events' {
  interface AppEvents {
    'login.success': { provider: LoginProvider; userId: string }
  }
}

/** Where a completed sign-in leads. */
export interface Destination {
  /** Page to open afterwards; the home tab when empty. */
  redirect?: string
  /** The page that asked for the sign-in stays open. */
  stayOnPage?: boolean
}

/** Ends every sign-in: stores the session, announces it, and opens the page that the member came for. */
export async function finishLogin(
  answer: ApiResult,
  provider: LoginProvider,
  { redirect = '', stayOnPage = false }: Destination = {},
): Promise<SessionRecord> {
  const session = await sessionService.completeLogin(answer, provider)
  emit('login.success', { provider, userId: session.userId })
  if (stayOnPage) return session
  const target = (await isAnothers(redirect)) ? homePath : targetOf(redirect)
  await relaunchAt(target).catch(reportLostWay)
  return session
}

/** A page on which another member's session has ended, such as a chat, may not open for this one. */
async function isAnothers(redirect: string): Promise<boolean> {
  const owner = whoLeft(redirect)
  if (owner) await whenMemberNamed(3000)
  return owner !== '' && owner !== currentMemberId()
}

/** The member is signed in by now, even if no page could be opened. */
function reportLostWay(error: unknown): void {
  appMonitor.reportError(error, { scope: 'login.redirect' })
}

/**
 * A redirect comes from an address: it may be encoded as a whole, and may lead out of the app. One with a
 * query is readable already; decoded again, its values would fall apart at their own "&".
 */
function targetOf(redirect: string): PagePath {
  const target = redirect.includes('?') ? redirect : safeDecodeURIComponent(redirect)
  return /^\/(?!\/)/.test(target) ? givenPath(target) : homePath
}

async function relaunchAt(target: PagePath): Promise<void> {
  const isMyCard = target.split('?')[0] === myCardPath
  if (!isMyCard) {
    return navigation
      .relaunch(withFromLogin(target))
      .catch(orElse(() => navigation.relaunch(withFromLogin(homePath))))
  }
  await navigation.relaunch(homePath)
  await navigation.whenIdle()
  await navigation.push(withFromLogin(target))
}

function withFromLogin(path: PagePath): PagePath {
  return buildUrl(path, { fromLogin: true })
}
