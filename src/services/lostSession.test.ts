import { beforeEach, expect, it, vi } from 'vitest'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { handleUnauthorized, onPageUnauthorized } from './lostSession'
import { navigation } from './navigation'
import { givenPath } from './routes'

const home = '/pages/index/index'
const myCard = '/pagesUser/card/myCard'
const page = { render: () => null }
const pages = { 'pages/index/index': page, 'pagesHome/index/search': page, 'pagesUser/card/myCard': page }
const tabs = ['pages/index/index']

async function openAt(url: string): Promise<void> {
  await openPages(pages, { tabs })
  if (url.startsWith(home)) await navigation.relaunch(givenPath(url))
  else await navigation.push(givenPath(url))
}

beforeEach(() => {
  vi.spyOn(console, 'info').mockReturnValue()
  store.commit('session/SET_SESSION', { accessToken: 'a', status: 'authenticated' })
})

const askedToSignIn = (redirect: string) => `${home}?showLogin=1&redirect=${encodeURIComponent(redirect)}`

it.each([
  ['leads to the home tab and back', '/pagesHome/index/search?id=5', askedToSignIn('/pagesHome/index/search?id=5')],
  ['asks to sign in on the home tab', home, askedToSignIn(home)],
  ['leaves my card as it is', myCard, myCard],
])('a lost session %s', async (_case, url, landing) => {
  await openAt(url)
  await handleUnauthorized()
  expect(topPage()?.url).toBe(landing)
  expect(store.state.session.accessToken).toBe('')
})

it('a late refusal after a sign-out is nothing to the home tab', async () => {
  const signedOut = `${home}?signedOut=1`
  await openAt(signedOut)
  store.commit('session/CLEAR_SESSION')
  store.commit('app/SET_GUEST_TIP_CLOSED', true)
  await handleUnauthorized()
  expect(topPage()?.url).toBe(signedOut)
  expect(store.state.app.guestTipClosed).toBe(true)
})

it('waits for the page that a reload brings back', async () => {
  const opening = openPages(pages, { tabs, history: memoryHistory([home, '/pagesHome/index/search?id=5']) })
  await handleUnauthorized()
  await opening
  expect(topPage()?.url).toBe(askedToSignIn('/pagesHome/index/search?id=5'))
})

it('waits for the page that is being opened', async () => {
  await openAt(home)
  const opening = navigation.push('/pagesHome/index/search')
  await handleUnauthorized()
  await opening
  expect(topPage()?.url).toBe(askedToSignIn('/pagesHome/index/search'))
})

it('is left to the page that wants to deal with it, in the way it said last', async () => {
  await openAt('/pagesHome/index/search')
  const [first, second] = [vi.fn(), vi.fn()]
  const stopFirst = onPageUnauthorized(first)
  const stopSecond = onPageUnauthorized(second)
  await handleUnauthorized()
  expect(second).toHaveBeenCalledOnce()
  stopSecond()
  await handleUnauthorized()
  expect(first).toHaveBeenCalledOnce()
  expect(topPage()?.url).toBe('/pagesHome/index/search')
  stopFirst()
  await handleUnauthorized()
  expect(topPage()?.url).toBe(askedToSignIn('/pagesHome/index/search'))
})
