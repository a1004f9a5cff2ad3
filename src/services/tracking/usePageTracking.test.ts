/*
 * Plays the events of a page to usePageTracking and checks the keys and texts that reach
 * markAction. The times of past events live in a map of the module that outlasts a test, so each
 * test opens a route of its own.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Page, pageKey } from '@/shell/pages/page'
import { appMonitor } from './appMonitor'
import { usePageTracking } from './usePageTracking'

const marked = vi.fn()

function openPage(url: string): Page {
  const page = new Page(url, {})
  // The tracking hooks need a component's setup and find their page by injection, so an empty
  // component is mounted with the page provided.
  mount({ setup: usePageTracking, render: () => null }, { global: { provide: { [pageKey as symbol]: page } } })
  return page
}

beforeEach(() => {
  vi.useFakeTimers()
  marked.mockReset()
  vi.spyOn(appMonitor, 'markAction').mockImplementation(async (_page, key, action) => {
    marked(key, action)
    return null
  })
})
afterEach(() => {
  vi.useRealTimers()
})

it("records a page's life under its own route", () => {
  const page = openPage('/pagesHome/index/my?id=1')
  page.emit('show')
  page.emit('hide')
  page.emit('unload')
  expect(marked.mock.calls).toEqual([
    ['auto.pagesHome/index/my.p.enter', '人脉圈-进入页面'],
    ['auto.pagesHome/index/my.p.show', '人脉圈-显示页面'],
    ['auto.pagesHome/index/my.p.hide', '人脉圈-离开页面'],
    ['auto.pagesHome/index/my.p.exit', '人脉圈-退出页面'],
  ])
})

it('goes on with the name under which a page has been recorded', () => {
  openPage('/pagesUser/wallet/yearRanking').emit('show')
  expect(marked).toHaveBeenLastCalledWith('auto.pagesUser/wallet/yearRanking.p.show', 'TavloTavlo值年度排行榜-显示页面')
})

// The event at 99 ms is dropped and doesn't restart the pause. The one at 100 ms is therefore
// measured from the first, and 100 is no longer below the limit: two are recorded.
it('counts equal events that come together once', () => {
  const page = openPage('/pagesHome/index/search')
  page.emit('show')
  vi.advanceTimersByTime(99)
  page.emit('show')
  vi.advanceTimersByTime(1)
  page.emit('show')
  expect(marked.mock.calls.filter(([key]) => key.endsWith('.show'))).toHaveLength(2)
})

it('records a back press and lets it go on', () => {
  const page = openPage('/pagesHome/index/topic')
  page.emit('backPressed')
  // The key says "app" because gestures take their route from the top page of the stack, and this
  // page was never put there.
  expect(marked).toHaveBeenLastCalledWith('auto.app.bp.back.0', '应用-点击返回按钮-返回上一页')
  expect(page.offer('backPress', 'member')).toBe(false)
})
