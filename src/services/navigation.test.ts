import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { pageStack, pushPage, switchTab, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { feedback } from './feedback/feedback'
import {
  leaveIfOnTop,
  leavePage,
  navigation,
  openMyCardAfterPublish,
  tabPageRoutes,
  whenLeftForOtherTab,
  withQuery,
} from './navigation'
import { givenPath } from './routes'

const home = 'pages/index/index'
const page = () => null
const stack = () => pageStack.levels.map(({ url }) => url)

beforeEach(() =>
  openPages(
    { [home]: page, 'pages/mine/index': page, 'pages/content/detail': page, 'pagesUser/card/myCard': page },
    { tabs: [...tabPageRoutes] },
  ),
)

afterEach(() => vi.useRealTimers())

it.each([
  ['/a', undefined, '/a'],
  ['/a', { id: 5, a: '', b: null, c: 0, d: undefined, e: false }, '/a?id=5&c=0&e=false'],
  ['/a', { 'k&': 'x=1&y=张 三+?' }, '/a?k%26=x%3D1%26y%3D%E5%BC%A0%20%E4%B8%89%2B%3F'],
  ['/a?type=share', { id: 5 }, '/a?type=share&id=5'],
  ['/a?type=share', { id: '' }, '/a?type=share'],
])('joins %s with %o', (path, params, url) => {
  expect(withQuery(path, params)).toBe(url)
})

it('gives a page each value as it was passed', async () => {
  const params = { redirect: '/pagesHome/x?id=5&name=%E5%BC%A0', text: '100% a+b' }
  await navigation.push('/pages/content/detail', params)
  expect(pageStack.levels.at(-1)?.query).toEqual(params)
})

it('goes forward and back', async () => {
  await navigation.push('/pages/content/detail', { id: 1 })
  await navigation.replace('/pages/content/detail', { id: 2 })
  expect(stack()).toEqual([`/${home}`, '/pages/content/detail?id=2'])
  await navigation.back()
  await navigation.switchTab('/pages/mine/index')
  expect(stack()).toEqual(['/pages/mine/index'])
  await navigation.relaunch('/pages/content/detail')
  expect(stack()).toEqual(['/pages/content/detail'])
  // @ts-expect-error: a typo is found before anybody taps it.
  await expect(navigation.push('/nowhere')).rejects.toMatchObject({ errMsg: expect.any(String) })
})

it.each([
  [['/pages/content/detail?id=1', '/pages/content/detail?id=2', '/pages/content/detail?id=3'], ['/pages/content/detail?id=1']],
  [['/pages/content/detail?id=2', '/pages/content/detail?id=3'], ['/pages/content/detail?id=2', '/pages/content/detail?id=1']],
])('shows a page only once: %j becomes %j', async (before, after) => {
  for (const url of before) await navigation.push(givenPath(url))
  await navigation.returnTo('/pages/content/detail?id=1')
  expect(stack()).toEqual([`/${home}`, ...after])
})

it('leaves a page, unless the member has left it already', async () => {
  await navigation.push('/pages/content/detail', { id: 1 })
  await navigation.push('/pages/content/detail', { id: 2 })
  const page = topPage()
  await leaveIfOnTop(page)
  await leaveIfOnTop(page)
  expect(stack()).toEqual([`/${home}`, '/pages/content/detail?id=1'])
})

it('leads to the home tab from a page that was opened alone', async () => {
  await navigation.relaunch('/pages/content/detail')
  await leavePage()
  expect(stack()).toEqual([`/${home}`])
})

it('goes on to the home tab when the way out of a page that was opened alone is tapped again', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const load = (route: string, signal: AbortSignal) =>
    new Promise<typeof page>((resolve, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason))
      setTimeout(() => resolve(page), route === home ? 3000 : 0)
    })
  const opened = openPages({ [home]: page, list: page }, { load, history: memoryHistory(['/list']) })
  await vi.advanceTimersByTimeAsync(0)
  await opened
  const first = leavePage()
  await vi.advanceTimersByTimeAsync(1500)
  const second = leavePage()
  await vi.advanceTimersByTimeAsync(1500)
  await Promise.all([first, second])
  expect(stack()).toEqual([`/${home}`])
})

it('leads nobody home who has gone elsewhere while the page below did not come', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const detail = 'pages/content/detail'
  const load = (route: string, signal: AbortSignal) =>
    new Promise<typeof page>((resolve, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason))
      if (route !== home) resolve(page)
    })
  const history = memoryHistory([`/${home}`, `/${detail}`])
  await openPages({ [home]: page, [detail]: page, 'pagesUser/card/myCard': page }, { load, history })
  const left = leavePage()
  await vi.advanceTimersByTimeAsync(1500)
  await navigation.push('/pagesUser/card/myCard')
  await left
  await vi.advanceTimersByTimeAsync(1500)
  expect(topPage()?.route).toBe('pagesUser/card/myCard')
})

describe('whenIdle', () => {
  it('resolves at once when no page is being opened', async () => {
    await navigation.whenIdle()
    vi.useFakeTimers()
    await expect(navigation.whenIdle()).resolves.toBeUndefined()
  })

  it('waits for every page, opened or not, and for what follows at once', async () => {
    const order: string[] = []
    const first = navigation.push(givenPath('/nowhere')).catch(() => order.push('failed'))
    const second = navigation.relaunch('/pages/content/detail').then(async () => {
      order.push('relaunched')
      await navigation.push('/pagesUser/card/myCard')
      order.push('pushed')
    })
    await navigation.whenIdle()
    order.push('idle')
    await Promise.all([first, second])
    expect(order).toEqual(['failed', 'relaunched', 'pushed', 'idle'])
  })
})

it('tells a tab page when another tab took its place, not when a page covers it', async () => {
  vi.useFakeTimers()
  const leave = vi.fn()
  await pushPage('/pages/content/detail')
  whenLeftForOtherTab(home, leave)
  vi.runAllTimers()
  expect(leave).not.toHaveBeenCalled()
  await switchTab('/pages/mine/index')
  whenLeftForOtherTab(home, leave)
  vi.runAllTimers()
  expect(leave).toHaveBeenCalledOnce()
})

it('says where the card is when it does not open after publishing', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  await openMyCardAfterPublish()
  expect(stack()).toEqual(['/pagesUser/card/myCard'])
  await openPages({ [home]: page })
  await openMyCardAfterPublish()
  expect(toast).toHaveBeenCalledWith('发布成功，请从「我的」打开名片')
})
