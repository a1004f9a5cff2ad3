import { feedback } from '@/services/feedback/feedback'
import { openMallMiniProgram } from '@/services/mall'
import { navigation } from '@/services/navigation'
import { webAddressOf } from '@/services/webAddress'

/** Some goods are sold in a shop that is a mini-program of its own. Its links begin with its name. */
const mallLink = /^#[Bb]risella/

/** The page of the shop that a link leads to; "" for its home page. */
export function mallGoodsPath(link: string): string {
  const [, id] = /^#[Bb]risella\/goods\/(\w+)/.exec(link) ?? []
  return id ? `pages/fl/productDetails?id=${id}` : ''
}

/** Shops copy an address with words around it: "【茶铺】https://a.example/1 「红茶」点击链接直接打开". */
const addressIn = (text: string) => /https?:\/\/[^\s「【，。]+/i.exec(text)?.[0] ?? text

/** Opens the place where goods are sold, as their owner has given it. */
export async function openOrderLink(link: string): Promise<void> {
  if (mallLink.test(link)) {
    await openMallMiniProgram({
      path: mallGoodsPath(link),
      failureMessage: '打开Brisella小程序失败',
      missingWechatMessage: '未安装微信，无法打开Brisella小程序',
    })
    return
  }
  const url = addressIn(link)
  if (!webAddressOf(url)) return feedback.toast('打开失败')
  const page = navigation.push('/pages/index/openUrl', { url })
  await page.catch((error) => feedback.failure(error, '打开失败'))
}
