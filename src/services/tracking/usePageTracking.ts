import {
  onBackPressed,
  onBarButtonTap,
  onHide,
  onLoad,
  onPullDownRefresh,
  onReachBottom,
  onShow,
  onTabItemTap,
  onUnload,
  usePage,
} from '@/shell/pages/page'
import { appMonitor } from './appMonitor'
import { autoTrack } from './autoTrack'
import { pageEventKey } from './keys'
import { pageNameOf } from './pageNames'

const eventNames = { enter: '进入页面', show: '显示页面', hide: '离开页面', exit: '退出页面' }
type PageEvent = keyof typeof eventNames

/** Equal events of a route that follow each other closer than this many milliseconds count once. */
const shortestPause = 100
const lastTimes = new Map<string, number>()

function trackPageEvent(event: PageEvent, route: string): void {
  const name = `${route}:${event}`
  const now = performance.now()
  if (now - (lastTimes.get(name) ?? -Infinity) < shortestPause) return
  lastTimes.set(name, now)
  const page = pageNameOf(route)
  void appMonitor.markAction(page, pageEventKey(route, event), `${page}-${eventNames[event]}`)
}

/** What a member can do to a page itself, by the name under which it is recorded. */
const gestures = {
  navigationBarButtonTap: ['navigationBarButton', '导航栏按钮', '执行导航栏操作'],
  backPress: ['back', '返回按钮', '返回上一页'],
  tabItemTap: ['tabItem', '底部导航', '切换页面'],
  pullDownRefresh: ['pullDownRefresh', '当前页面', '刷新页面数据'],
  reachBottom: ['reachBottom', '当前列表', '加载更多数据'],
} as const

function trackGesture(type: keyof typeof gestures): void {
  const [handler, label, description] = gestures[type]
  void autoTrack({ type, handler, ordinal: 0, label, description })
}

/** Records the life of the page and the gestures on it; called once for each page. */
export function usePageTracking(): void {
  const { route } = usePage()
  onLoad(() => trackPageEvent('enter', route))
  onShow(() => trackPageEvent('show', route))
  onHide(() => trackPageEvent('hide', route))
  onUnload(() => trackPageEvent('exit', route))
  onBarButtonTap(() => trackGesture('navigationBarButtonTap'))
  onBackPressed(() => trackGesture('backPress'))
  onTabItemTap(() => trackGesture('tabItemTap'))
  onPullDownRefresh(() => trackGesture('pullDownRefresh'))
  onReachBottom(() => trackGesture('reachBottom'))
}
