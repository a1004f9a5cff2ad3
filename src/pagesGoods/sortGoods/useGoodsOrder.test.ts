import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { fetchAllGoodsForSort } from '@/services/goods/allGoods'
import { goodsApi } from '@/services/goods/api'
import type { ApiResult } from '@/services/request/client'
import { useGoodsOrder } from './useGoodsOrder'

vi.mock('@/services/goods/api')
vi.mock('@/services/goods/allGoods')

const { sortBatch } = vi.mocked(goodsApi)
let toast: ReturnType<typeof vi.spyOn>
const done = { code: 200, message: '', data: null } as ApiResult

beforeEach(() => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  sortBatch.mockReset().mockResolvedValue(done)
})

/** What the server has; it takes over what is written. */
let shop: { id: number; sort: number }[]

function put(items: { id: unknown; sort: number }[]): void {
  for (const { id, sort } of items) shop.find((goods) => goods.id === id)!.sort = sort
  shop.sort((one, other) => other.sort - one.sort)
}

async function openShop(count: number) {
  shop = Array.from({ length: count }, (_, index) => ({ id: index + 1, sort: count - index }))
  vi.mocked(fetchAllGoodsForSort).mockImplementation(async () => structuredClone(shop))
  sortBatch.mockImplementation(async (items) => {
    put(items)
    return done
  })
  const order = useGoodsOrder()
  await order.load()
  const reverse = () => (order.rows.value = [...order.rows.value].reverse())
  return { ...order, reverse }
}

it('saves an order once', async () => {
  const { reverse, hasChanged, save } = await openShop(2)
  expect(hasChanged.value).toBe(false)
  reverse()
  expect(hasChanged.value).toBe(true)
  expect(await save()).toBe(true)
  expect(sortBatch.mock.calls).toEqual([[[{ id: 2, sort: 2 }, { id: 1, sort: 1 }]]])
  expect(toast).toHaveBeenCalledWith('排序已保存')
  expect(hasChanged.value).toBe(false)
})

it('puts in order what is there, when another phone has deleted goods and added others', async () => {
  const { reverse, save, rows } = await openShop(3)
  reverse()
  shop = [{ id: 9, sort: 8 }, ...shop.filter(({ id }) => id !== 2)]
  expect(await save()).toBe(true)
  expect(shop.map(({ id }) => id)).toEqual([9, 3, 1])
  expect(rows.value.map(({ id }) => id)).toEqual(['9', '3', '1'])
})

it('can go back to the old order after half of the new one was saved', async () => {
  const { reverse, hasChanged, save } = await openShop(150)
  reverse()
  sortBatch.mockImplementationOnce(async (items) => (put(items), done)).mockRejectedValueOnce(new Error('网络异常'))
  expect(await save()).toBe(false)
  expect(toast).toHaveBeenCalledWith('部分商品已保存，请重试完成排序')

  reverse()
  expect(hasChanged.value).toBe(true)
  expect(await save()).toBe(true)
  expect(shop.map(({ id }) => id)).toEqual(Array.from(shop, (_, index) => index + 1))
})

it.each([
  ['was refused', (): void => {}, false, '保存失败，请重试'],
  ['was done all the same', put, true, '排序已保存'],
])('tells what became of a failed saving that %s', async (_, arrive, isSaved, text) => {
  const { reverse, save, isSaving } = await openShop(2)
  reverse()
  sortBatch.mockImplementationOnce(async (items) => {
    arrive(items)
    throw new Error('Bad gateway')
  })
  expect(await save()).toBe(isSaved)
  expect(toast).toHaveBeenCalledWith(text)
  expect(isSaving.value).toBe(false)
})

it('shows the goods of the member who has signed in last, however late the others come', async () => {
  let answer = (_: object[]) => {}
  vi.mocked(fetchAllGoodsForSort).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  vi.mocked(fetchAllGoodsForSort).mockResolvedValueOnce([{ id: 2, sort: 1 }])
  const { rows, load } = useGoodsOrder()
  const first = load()
  await load()
  answer([{ id: 1, sort: 1 }])
  await first
  expect(rows.value.map(({ id }) => id)).toEqual(['2'])
})
