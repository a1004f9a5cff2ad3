/*
 * Finds the name under which a page is recorded. An own name goes before the title in the route
 * table, so that a later change of title doesn't split a page's records.
 */
import { routes, type RoutePath, type RouteStyle } from '@/services/routes'

/** Of pages without a title, and of those that had another one when their records began. */
const ownNames: Partial<Record<string, string>> = {
  app: '应用',
  'pages/index/my': '个人主页',
  'pages/connect/shareUserApp': '分享人脉',
  'pagesConnectSub/shareUserApp': '分享人脉',
  'pages/index/openUrl': '网页详情',
  'pages/popup/popup': '弹窗页面',
  'pagesUser/assert/assert': '我的资产',
  'pagesUser/wallet/yearRanking': 'TavloTavlo值年度排行榜',
  'pagesUser/wallet/aggregateRanking': 'TavloTavlo值累计排行榜',
  'pagesGoods/webview': '商品网页',
  'pagesPackages/im/video': '视频预览',
  'pagesPackages/account/cropImage': '图片裁剪',
  'pagesPackages/account/webView': '网页详情',
} satisfies Partial<Record<RoutePath | 'app', string>>

export function pageNameOf(route: string): string {
  // The cast lets any text be looked up; a route that isn't in the table gives undefined, and then
  // 未配置页面.
  const style: RouteStyle | undefined = routes[route as RoutePath]
  return ownNames[route] || style?.title || '未配置页面'
}
