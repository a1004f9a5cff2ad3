import { Refusal } from '../refusal'
import { unread } from '../world/content'
import type { Goods } from '../world/goods'
import type { Member } from '../world/member'
import { timeText } from '../world/time'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, pageOf, textOf, textsOf, type Fields } from './fields'

export function goodsApi(front: Backend): void {
  /** Goods that were taken off sale are shown to their owner only. */
  front.get('/goods/list', (c) => {
    const viewer = viewerOf(c)
    const { user_id, title = '' } = c.req.query()
    const rows = c.var.world.goods
      .where((goods) => goods.status === 1 || goods.user_id === viewer?.id)
      .filter((goods) => !user_id || goods.user_id === Number(user_id))
      .filter((goods) => goods.title.toLowerCase().includes(title.toLowerCase()))
      .sort((one, other) => other.sort - one.sort || other.id - one.id)
    return answer(c, pageOf(c, rows, (goods) => goods))
  })

  front.get('/goods/detail/:id', (c) => answer(c, goodsNamed(c)))

  front.post('/user/goods/add', async (c) => {
    const owner = memberOf(c)
    const body = await bodyOf(c)
    const goods = c.var.world.goods.add({ user_id: owner.id, ...goodsFields(body) })
    if (Number(body.auto_publish_dynamic) === 1) tellFollowers(c, owner, goods)
    return answer(c, { id: goods.id }, '发布成功')
  })

  front.post('/user/goods/edit/:id', async (c) => {
    const owner = memberOf(c)
    const goods = goodsNamed(c)
    if (goods.user_id !== owner.id) throw new Refusal('只能编辑自己的商品')
    Object.assign(goods, goodsFields(await bodyOf(c)))
    return answer(c, null, '保存成功')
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

  /** The posts that show the goods go with them. */
  front.post('/user/goods/delete/batch', async (c) => {
    const ids = (await goodsMeant(c)).map(({ id }) => id)
    c.var.world.goods.remove(({ id }) => ids.includes(id))
    c.var.world.contents.remove(({ goods_id }) => goods_id !== undefined && ids.includes(goods_id))
    return answer(c, null, '删除成功')
  })
}

/** Those of the member's own goods that the call names. */
async function goodsMeant(c: Call): Promise<Goods[]> {
  const owner = memberOf(c)
  const ids = idsOf((await bodyOf(c)).ids)
  const own = c.var.world.goods.where(({ id, user_id }) => user_id === owner.id && ids.includes(id))
  if (!own.length) throw new Refusal('商品不存在或已删除')
  return own
}

function goodsNamed(c: Call): Goods {
  const goods = c.var.world.goods.get(c.req.param('id'))
  if (!goods) throw new Refusal('商品不存在或已删除')
  return goods
}

function goodsFields(body: Fields): Omit<Goods, 'id' | 'user_id'> {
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

function tellFollowers(c: Call, { id }: Member, { id: goods_id, title, goods_imgs }: Goods): void {
  const { contents, now } = c.var.world
  contents.add({
    data_type: 'dynamic',
    user_id: id,
    goods_id,
    title: '',
    content: title,
    imgs: goods_imgs,
    videos: [],
    tag_ids: [],
    topics: [],
    locations: null,
    ...unread(),
    created_at: timeText(now()),
  })
}
