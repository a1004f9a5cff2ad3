/*
 * Pins down the exact keys, since they must stay within 50 characters.
 */
import { expect, it } from 'vitest'
import { interactionKey, pageEventKey, shortenRoute } from './keys'

const list = 'pagesContacts/index/nearContacts/nearContactsList'

// In the third case 42 - 1 - 1 leaves 40 for page and handler; the shortened page takes 30, so
// "openContactDetail" keeps 10. In the last, the type uses up all the room: the page shrinks to
// "a", the handler vanishes and the final cut takes the ordinal.
it.each([
  ['pages/index/index', 'c', 'openSearch', 2, 'auto.pages/index/index.c.openSearch.2'],
  [list, 'c', 'mark', 1, 'auto.pagesContacts/nearContactsList.c.mark.1'],
  [list, 'c', 'openContactDetail', 1, 'auto.pagesContacts/nearContactsList.c.openContac.1'],
  ['app', 'c', ' .on tap. ', 0, 'auto.app.c.ontap.0'],
  ['app', 'c', '..', 0, 'auto.app.c.inline.0'],
  ['app', 'x'.repeat(42), 'mark', 1, `auto.a.${'x'.repeat(42)}.`],
])('on %s, %s by %j number %i is %s', (route, type, handler, ordinal, key) => {
  expect(interactionKey(route, type, handler, ordinal)).toBe(key)
})

it('names page events', () => {
  expect(pageEventKey('pages/index/index', 'enter')).toBe('auto.pages/index/index.p.enter')
})

it.each([
  ['/pages/index/my/', 14, 'pages/index/my'],
  ['pagesPackages/im/pages/user/pages/user/card', 30, 'im/pages/user/card'],
  ['pagesHome/index/my', 12, 'pagesHome/my'],
  ['pagesHome/index/my', 5, 'pages'],
  ['/', 10, 'app'],
])('shortens %s to %i characters: %s', (route, longest, text) => {
  expect(shortenRoute(route, longest)).toBe(text)
})
