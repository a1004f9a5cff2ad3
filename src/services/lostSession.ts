import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'
import { homePath, myCardPath, navigation, pathOf } from './navigation'
import { sessionService } from './session'

type Handler = () => unknown

/** By route, the one that registered last at the end. */
const pageHandlers = new Map<string, Set<Handler>>()

/** Where a sign-in leads back to, and whose page it was when their session ended there; empty for a guest's. */
let left = { url: '', viewer: '' }

/**
 * Lets a page, the one on top if none is given, react to a lost session in place of the way to the home tab.
 * Answers how to stop that.
 */
export function onPageUnauthorized(handler: Handler, route = topPage()?.route): () => void {
  if (!route) return () => {}
  const handlers = pageHandlers.get(route) ?? new Set()
  pageHandlers.set(route, handlers.add(handler))
  return () => {
    handlers.delete(handler)
    if (!handlers.size) pageHandlers.delete(route)
  }
}

/** Ends a session that the server has refused, and leads the member to sign in again and back. */
export async function handleUnauthorized(): Promise<void> {
  if (isHomeAfterSignOut()) return
  const wasOnMyCard = isMyCard()
  await sessionService.clear({ reason: 'request-401-未授权清理会话' })
  await navigation.whenIdle()
  const isSignedInAgain = store.getters['session/authenticated']
  if (isSignedInAgain || isHomeAfterSignOut() || wasOnMyCard || isMyCard()) return
  const handler = [...(pageHandlers.get(topPage()?.route ?? '') ?? [])].at(-1)
  if (handler) return void (await handler())
  const page = topPage()
  left = { url: page ? pathOf(page) : homePath, viewer: page?.viewer ?? '' }
  await navigation.relaunch(homePath, { showLogin: 1, redirect: left.url })
}

/** The member whose session has ended on the page to which a sign-in leads back; empty for any other page. */
export const whoLeft = (url: string): string => (url === left.url ? left.viewer : '')

/** Reads that were sent before the sign-out can still be refused. That is no lost session. */
function isHomeAfterSignOut(): boolean {
  const page = topPage()
  const isHome = `/${page?.route}` === homePath && page?.query.signedOut === '1'
  return isHome && !store.state.session.accessToken
}

/** That page reacts itself. */
function isMyCard(): boolean {
  return `/${topPage()?.route}` === myCardPath
}
