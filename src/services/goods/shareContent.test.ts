/*
 * Runs goodsShareContent and buildShareCard together, so that title, path and picture are judged
 * on the finished card.
 */
import { expect, it } from 'vitest'
import { buildShareCard } from '@/services/share/shareContent'
import type { GoodsRecord } from './records'
import { goodsShareContent } from './shareContent'

const picture = (name: string) => `https://media.oss-cn-north.storage.example/${name}.png`

// In the last row goods_imgs is a bare string, which counts as an empty list, so the detail
// picture is used.
it.each<[GoodsRecord, string]>([
  [{ cover: picture('cover'), goods_imgs: [picture('first')] }, 'cover.png'],
  [{ cover: '', goods_imgs: [picture('first'), picture('second')] }, 'first.png'],
  [{ goods_imgs: picture('text') as never, detail_img: [picture('detail')] }, 'detail.png'],
])('shares %j with its own picture', (pictures, file) => {
  const card = buildShareCard(goodsShareContent({ goods_id: 7, title: '红茶', ...pictures }))
  expect(card).toMatchObject({ title: '红茶', path: '/pagesGoods/goodsDetail?id=7&isShare=share' })
  expect(card.imageUrl).toContain(file)
})
