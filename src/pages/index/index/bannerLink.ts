import type { Banner } from '@/services/feed/homeItems'
import { feedback } from '@/services/feedback/feedback'
import { navigation, tabPageRoutes } from '@/services/navigation'
import { givenPath } from '@/services/routes'
import { toText } from '@/services/values/fields'
import { markHome } from './markHome'

const webAddress = /^https?:\/\/[^\s/?#]+([/?#]|$)/i
const appPage = /^(\/[\w-]+){2,}$/

/** Opens what a banner leads to: a web address or a page of the app. Some lead nowhere. */
export async function openBanner({ type, params }: Pick<Banner, 'type' | 'params'>): Promise<void> {
  const link = toText(params).trim()
  if (!link) return
  markHome('toSwiper', '首页点击轮播图')
  const open = Number(type) === 1 ? webPage(link) : Number(type) === 2 && pageOfApp(link)
  if (!open) return feedback.toast('轮播链接无效')
  await open().catch((error) => feedback.failure(error, '链接打开失败'))
}

function webPage(link: string) {
  return webAddress.test(link) && (() => navigation.push('/pages/index/openUrl', { url: link }))
}

function pageOfApp(link: string) {
  const url = link.startsWith('/') ? link : `/${link}`
  const path = url.split('?')[0]!
  if (!appPage.test(path)) return false
  const isTab = tabPageRoutes.includes(path.slice(1))
  return () => (isTab ? navigation.switchTab(givenPath(path)) : navigation.push(givenPath(url)))
}
