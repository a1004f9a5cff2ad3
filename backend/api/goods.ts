/*
 * Lets members offer goods: a public list and detail, and calls for owners to add, edit, sort,
 * take off sale and delete. Status 1 means on sale and 2 taken off. Calls on one item go through
 * `ownGoods`, which refuses what belongs to someone else; the batch calls for status and deletion
 * go through `goodsMeant`, which quietly leaves such items out. Changes are written straight onto
 * the stored objects.
 */
import { Refusal } from '../refusal'
import { publish } from '../world/content'
import { removeGoods, type Goods } from '../world/goods'
import { answer, memberOf, reachableMember, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, isRecord, listOf, pageOf, textOf, textsOf, type Fields } from './fields'

export function goodsApi(front: Backend): void {
  /** Goods that were taken off sale are shown to their owner only. */
  front.get('/goods/list', (c) => {
    const viewer = viewerOf(c)
    const { user_id, title = '' } = c.req.query()
    if (user_id) reachableMember(c, user_id)
    // Higher `sort` comes first, and equal values put the newer id first: ids 1, 2 and 3 with sort
    // 5, 0 and 0 come out as 1, 3, 2. The sort works on an array made by `filter`, so the stored
    // order stays.
    const rows = c.var.world.goods
      .where((goods) => goods.status === 1 || goods.user_id === viewer?.id)
      .filter((goods) => !user_id || goods.user_id === Number(user_id))
      .filter((goods) => goods.title.toLowerCase().includes(title.toLowerCase()))
      .sort((one, other) => other.sort - one.sort || other.id - one.id)
    return answer(c, pageOf(c, rows, (goods) => goods))
  })

  front.get('/goods/detail/:id', (c) => {
    const goods = goodsWithId(c, c.req.param('id'))
    // Owners do not raise the count by looking at their own goods. Guests have no id and are
    // counted. The raise comes before the answer, so the reader sees their own visit included.
    if (goods.user_id !== viewerOf(c)?.id) goods.view += 1
    return answer(c, goods)
  })

  front.post('/user/goods/add', async (c) => {
    const owner = memberOf(c)
    const body = await bodyOf(c)
    // `goodsFields` gives back neither `user_id` nor `view`, so nothing in the request can set the
    // owner or the count.
    const goods = c.var.world.goods.add({ user_id: owner.id, view: 0, ...goodsFields(body) })
    // The post refers to the goods by id, so they must have been added first.
    if (Number(body.auto_publish_dynamic) === 1) {
      const { id: goods_id, title: content, goods_imgs: imgs } = goods
      publish(c.var.world, { data_type: 'dynamic', user_id: owner.id, goods_id, content, imgs })
    }
    return answer(c, { id: goods.id }, '发布成功')
  })

  front.post('/user/goods/edit/:id', async (c) => {
    // Arguments are evaluated from the left: ownership is checked before the body is read, and a
    // missing title is refused before anything is assigned. The whole set of fields is replaced,
    // so a caller has to send the unchanged ones too, or they fall back to empty values.
    Object.assign(ownGoods(c, c.req.param('id')), goodsFields(await bodyOf(c)))
    return answer(c, null, '保存成功')
  })

  front.delete('/user/goods/:id', (c) => {
    removeGoods(c.var.world, [ownGoods(c, c.req.param('id'))])
    return answer(c, null, '删除成功')
  })

  batchCalls(front)
}

function batchCalls(front: Backend): void {
  front.post('/user/goods/publish/batch', async (c) => {
    for (const goods of await goodsMeant(c)) goods.status = 1
    return answer(c, null, '上架成功')
  })

  front.post('/user/goods/unpublish/batch', async (c) => {
    for (const goods of await goodsMeant(c)) goods.status = 2
    return answer(c, null, '下架成功')
  })

  front.post('/user/goods/delete/batch', async (c) => {
    removeGoods(c.var.world, await goodsMeant(c))
    return answer(c, null, '删除成功')
  })

  /** Sorts all of them or none: half an order would be neither the old one nor the new one. */
  front.post('/user/goods/sort/batch', async (c) => {
    // Turns guests away before their body is read or judged.
    memberOf(c)
    const items = listOf((await bodyOf(c)).items).map(sortingOf)
    if (!items.length || items.length > mostSorted) throw new Refusal(`每次可以排序1至${mostSorted}件商品`)
    // All checks finish in this pass. One item that is unknown or belongs to another member throws
    // here, while no `sort` has been changed yet.
    const places = items.map(({ id, sort }) => ({ goods: ownGoods(c, id), sort }))
    for (const { goods, sort } of places) goods.sort = sort
    return answer(c, null, '排序成功')
  })
}

const mostSorted = 100
const highestSort = 999_999

/**
 * Only real numbers pass: `Number.isInteger` says no to the text `'5'`. An item that is no record
 * has no `sort` and is refused in the same way.
 */
function sortingOf(item: unknown) {
  const { id, sort } = isRecord(item) ? item : {}
  const isInRange = Number.isInteger(sort) && Number(sort) >= 0 && Number(sort) <= highestSort
  if (!isInRange) throw new Refusal(`排序值应为0至${highestSort}的整数`)
  return { id, sort: Number(sort) }
}

/** Those of the member's own goods that the call names. */
async function goodsMeant(c: Call): Promise<Goods[]> {
  const owner = memberOf(c)
  const ids = idsOf((await bodyOf(c)).ids)
  const own = c.var.world.goods.where(({ id, user_id }) => user_id === owner.id && ids.includes(id))
  if (!own.length) throw new Refusal('商品不存在或已删除')
  return own
}

function goodsWithId(c: Call, id: unknown): Goods {
  const goods = c.var.world.goods.get(id)
  if (!goods) throw new Refusal('商品不存在或已删除')
  return goods
}

function ownGoods(c: Call, id: unknown): Goods {
  const owner = memberOf(c)
  const goods = goodsWithId(c, id)
  if (goods.user_id !== owner.id) throw new Refusal('只能更改自己的商品')
  return goods
}

/**
 * Shared by adding and editing, so both keep the same rules. Any status other than 2 means on
 * sale, and a `sort` that is no number becomes 0.
 */
function goodsFields(body: Fields): Omit<Goods, 'id' | 'user_id' | 'view'> {
  const title = textOf(body.title)
  if (!title) throw new Refusal('请输入商品名称')
  return {
    title,
    desc: textOf(body.desc),
    price: textOf(body.price),
    url: textOf(body.url),
    cover: textOf(body.cover),
    goods_imgs: textsOf(body.goods_imgs),
    detail_img: textsOf(body.detail_img),
    status: Number(body.status) === 2 ? 2 : 1,
    sort: Number(body.sort) || 0,
  }
}
