import type { PageStyle, TabItem } from '@/shell/pages/types'

export const entryRoute = 'pages/index/index'

export const routes = {
  'pages/index/index': { title: 'Tavlo人脉', customBar: true },
  'pages/connect/index': { title: '人脉', customBar: true },
  'pages/platform/index': { title: '平台', customBar: true },
  'pages/message/index': { title: '消息', customBar: true },
  'pages/mine/index': { title: '我的', customBar: true },
  'pagesUser/about/about': { title: '关于我们' },
} satisfies Record<string, PageStyle>

export const tabs = [
  ['pages/index/index', '首页', 'home', 'home'],
  ['pages/connect/index', '人脉', 'connect1', 'connect'],
  ['pages/platform/index', '平台', 'platform', 'platform'],
  ['pages/message/index', '消息', 'msg', 'msg'],
  ['pages/mine/index', '我的', 'my', 'my'],
].map(([route, text, icon, selected]) => ({
  route: route!,
  text: text!,
  icon: `/static/newapp/tabbar/tabbar-${icon}.png`,
  selectedIcon: `/static/newapp/tabbar/tabbar-${selected}-active.png`,
})) satisfies TabItem[]
