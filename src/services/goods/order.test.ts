/*
 * Follows an order link to one of its three ends: the mini-program shop, the page that shows web
 * addresses, or a failure toast. The opening calls are spied on, so the tests read off which way a
 * link went and with what path or address.
 */
import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import * as mall from '@/services/mall'
import { navigation } from '@/services/navigation'
import { openOrderLink } from './order'

// The id runs over letters, digits and underscores: A_12 stays whole, 12-3 is cut to 12. A shop
// link without goods leads to the home page, an empty path.
it.each([
  ['#Brisella/goods/A_12', 'pages/fl/productDetails?id=A_12'],
  ['#brisella/goods/12-3', 'pages/fl/productDetails?id=12'],
  ['#Brisella/shop', ''],
])('opens the shop of its own for %s', async (link, path) => {
  const open = vi.spyOn(mall, 'openMallMiniProgram').mockResolvedValue(true)
  await openOrderLink(link)
  expect(open).toHaveBeenCalledWith(expect.objectContaining({ path }))
})

it('opens web pages, and nothing else', async () => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  await openOrderLink('https://shop.example/?id=1&from=app')
  expect(push.mock.calls).toEqual([['/pages/index/openUrl', { url: 'https://shop.example/?id=1&from=app' }]])
  // Only the first letter of the shop's name may vary in case, so #BRISELLA is no shop link, nor
  // is it a web address.
  for (const link of ['#BRISELLA/goods/1', 'javascript:alert(1)', '口令：打开淘宝']) await openOrderLink(link)
  expect(toast.mock.calls).toEqual([['打开失败'], ['打开失败'], ['打开失败']])
  expect(push).toHaveBeenCalledOnce()
})

// The address ends at a space or an opening bracket such as 「, while other Chinese characters may
// belong to it. Text without http is tried as a whole.
it.each([
  ['【茶铺】https://a.example/1?tk=2 「红茶」点击链接直接打开', 'https://a.example/1?tk=2'],
  ['https://a.example/1「红茶」', 'https://a.example/1'],
  ['https://a.example/红茶', 'https://a.example/红茶'],
  ['shop.example/1', 'shop.example/1'],
])('finds the address in %s', async (link, url) => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  await openOrderLink(link)
  expect(push).toHaveBeenCalledWith('/pages/index/openUrl', { url })
})

it('says that the web page could not be opened', async () => {
  // A page that fails to load rejects the push; the link opener must turn that into a toast and
  // still resolve.
  vi.spyOn(navigation, 'push').mockRejectedValue(new Error('chunk failed'))
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  await openOrderLink('https://shop.example')
  expect(toast).toHaveBeenLastCalledWith('打开失败')
})
