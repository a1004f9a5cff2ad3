/*
 * Checks which picture stands for goods and how prices typed by owners are shown.
 */
import { expect, it } from 'vitest'
import { goodsPicture, priceText } from './look'

const url = (name: string) => `https://a.example/${name}.png`

it.each([
  [{ cover: url('cover'), goods_imgs: [url('1')] }, url('cover')],
  [{ cover: '', goods_imgs: [], detail_img: [url('detail')] }, url('detail')],
  [{ goods_imgs: url('text') as never, detail_img: [url('detail')] }, url('detail')],
  [{ cover: 'http://old.example/1.png' }, 'http://old.example/1.png'],
  [{}, ''],
])('takes from %j the picture %j', (goods, picture) => {
  expect(goodsPicture(goods)).toBe(picture)
})

// A yuan sign is added only to text that starts with a digit and has no 元. Wide characters are
// normalised first, so ￥99 becomes ¥99 without a second sign.
it.each([
  ['99/件', '¥99/件'],
  ['99元/件', '99元/件'],
  [0, '¥0'],
  ['面议', '面议'],
  ['１２８．００', '¥128.00'],
  ['￥99', '¥99'],
  [null, ''],
])('prices goods for %j at %j', (price, text) => {
  expect(priceText({ price })).toBe(text)
})
