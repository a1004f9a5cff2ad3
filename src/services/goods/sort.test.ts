/*
 * Checks which sort values are accepted, which changes are computed for a new order, how they are
 * cut into requests and which input is refused. Fixed tables give exact results, while a seeded
 * random run writes the changes back into a shop, sorts it as the server would and compares the
 * order. The comparison function and the number generator at the end serve that run.
 */
import { describe, expect, it } from 'vitest'
import { computeGoodsSortUpdates, maxGoodsSort, parseGoodsSort } from './sort'

type Sorted = readonly [id: number, sort: number]
const records = (goods: readonly Sorted[]) => goods.map(([id, sort]) => ({ id, sort }))

it.each([
  ['12', 12],
  [0, 0],
  [maxGoodsSort, maxGoodsSort],
  [maxGoodsSort + 1, null],
  [-1, null],
  [1.5, null],
  ['', null],
  [null, null],
  ['很大', null],
])('reads the sort value %j as %j', (value, sort) => {
  expect(parseGoodsSort(value)).toBe(sort)
})

describe('the sort values to be written', () => {
  // Equal values are settled by the higher id. In the fourth row all stand at 0, so 1 needs the
  // value 1 to come before 3, while 3 and 2 can go on sharing 0.
  it.each<[before: Sorted[], order: number[], written: Sorted[]]>([
    [[[1, 30], [2, 20], [3, 10]], [3, 1, 2], [[3, 30], [1, 20], [2, 10]]],
    [[[1, 30], [2, 20], [3, 10]], [2, 1, 3], [[2, 30], [1, 20]]],
    [[[1, 100], [2, 90], [3, 80], [4, 70]], [1, 3, 2, 4], [[3, 90], [2, 80]]],
    [[[3, 0], [2, 0], [1, 0]], [1, 3, 2], [[1, 1]]],
    [[[1, 1], [3, 0], [2, 0]], [1, 2, 3], [[1, 2], [2, 1]]],
    [[[3, 5], [2, 5], [1, 5]], [2, 3, 1], [[2, 6]]],
    [[[1, 30], [2, 20]], [1, 2], []],
  ])('%j as %j', (before, order, written) => {
    expect(computeGoodsSortUpdates(order, records(before)).flat()).toEqual(records(written))
  })

  it('give any order that a shop can be put into', () => {
    const random = randomNumbers(7)
    for (let round = 0; round < 500; round++) {
      const highest = [0, 3, 20, maxGoodsSort][round % 4]!
      // Half of the rounds crowd the values into the top four: with 999,999 as the highest they
      // start at 999,996, so goods often can't be raised and others have to give way.
      const lowest = round % 8 < 4 ? 0 : Math.max(0, highest - 3)
      const shop = Array.from({ length: 2 + random(9) }, (_, index) => ({
        id: index + 1,
        sort: lowest + random(highest - lowest + 1),
      })).sort(asServed)
      // The shop has to be sorted by now, because the order of the loaded goods is taken as the
      // one before the move.
      const order = shop.map(({ id }) => id)
      for (let moves = 1 + random(3); moves > 0; moves--) {
        // The target is drawn before the item is taken out, so it can also be the end of the
        // shortened list.
        order.splice(random(order.length), 0, ...order.splice(random(order.length), 1))
      }
      const written = new Map(computeGoodsSortUpdates(order, shop).flat().map(({ id, sort }) => [id, sort]))
      const after = shop.map(({ id, sort }) => ({ id, sort: written.get(id) ?? sort })).sort(asServed)
      expect(after.map(({ id }) => id), JSON.stringify({ shop, order })).toEqual(order)
      expect(after.every(({ sort }) => parseGoodsSort(sort) !== null)).toBe(true)
    }
  })

  it('go out a hundred at a time', () => {
    const shop = records(Array.from({ length: 250 }, (_, index) => [index + 1, 250 - index]))
    // Id k had the value 251 - k and gets k. These are never equal for a whole k, so all 250 are
    // written.
    const reversed = shop.map(({ id }) => id).reverse()
    expect(computeGoodsSortUpdates(reversed, shop).map((chunk) => chunk.length)).toEqual([100, 100, 50])
  })

  it.each<[string, number[], Sorted[], string]>([
    ['nothing', [], [], '商品数量超出可排序范围'],
    ['fewer than were loaded', [1], [[1, 1], [2, 0]], '商品数量超出可排序范围'],
    ['others than were loaded', [1, 3], [[1, 1], [2, 0]], '商品数据异常，请重新加载'],
    ['one of them twice', [1, 1], [[1, 1], [2, 0]], '商品数据异常，请重新加载'],
    ['an id that is none', [0], [[0, 1]], '商品数据异常，请重新加载'],
    ['a value out of range', [1], [[1, -1]], '商品数据异常，请重新加载'],
  ])('are refused for %s', (_, order, goods, message) => {
    expect(() => computeGoodsSortUpdates(order, records(goods))).toThrow(message)
  })
})

const asServed = (one: { id: number; sort: number }, other: { id: number; sort: number }) =>
  other.sort - one.sort || other.id - one.id

/** The same numbers in each run, so that a failure can be looked into. */
function randomNumbers(seed: number) {
  let state = seed
  return (limit: number) => {
    // The product stays far below 2^53, so the remainder is exact. A seed of 0 would give nothing
    // but 0.
    state = (state * 48271) % 2147483647
    return state % limit
  }
}
