import { expect, it, vi } from 'vitest'
import { browserHistory } from './history'

it.each([
  ['says so', true, true, true],
  ['says that it has not', false, true, false],
  ['is that of an older iPhone, which swipes', undefined, true, true],
  ['is another', undefined, false, false],
])('knows whether the member has seen the page slide: the browser %s', (_, told, isIos, expected) => {
  vi.stubGlobal('CSS', { supports: () => isIos })
  const onMove = vi.fn()
  browserHistory().onMove(onMove)
  window.dispatchEvent(Object.assign(new Event('popstate'), { hasUAVisualTransition: told }))
  expect(onMove).toHaveBeenCalledExactlyOnceWith(expected)
})
