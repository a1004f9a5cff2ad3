import { Refusal } from '../refusal'
import type { World } from '../world'
import { checkNotBlocked } from '../world/block'
import { isPublic, publish, removeContent, toggleLike, type Comment, type Content, type Video } from '../world/content'
import type { Member } from '../world/member'
import { tellLike } from '../world/news'
import { organizationsManagedBy } from '../world/organization'
import type { RegionFields } from '../world/region'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, isRecord, listOf, pageOf, textOf, textsOf, type Fields } from './fields'
import { contentRecord } from './records/content'
import { companyRecord, userRecord } from './records/member'

/** Who has read which post: phones read one again after each like and comment. */
const readers = new WeakMap<Content, Set<number>>()

function isFirstVisit(content: Content, { id }: Member): boolean {
  const known = readers.get(content) ?? new Set()
  readers.set(content, known)
  const isFirst = !known.has(id)
  known.add(id)
  return isFirst
}

export function postsApi(front: Backend): void {
  front.post('/circle/add', async (c) => {
    const author = memberOf(c)
    const fields = postFields(c.var.world, author, await bodyOf(c))
    publish(c.var.world, { ...fields, data_type: 'dynamic', user_id: author.id })
    return answer(c, null, '发布成功')
  })

  front.get('/content/detail/:id', (c) => {
    const viewer = viewerOf(c)
    const content = contentNamed(c, c.req.param('id'))
    if (!viewer || isFirstVisit(content, viewer)) content.view += 1
    return answer(c, contentRecord(c.var.world, viewer, content))
  })

  front.post('/content/like/:id', (c) => {
    const member = memberOf(c)
    const content = contentNamed(c, c.req.param('id'))
    changeLike(c, content)
    tellLike(c.var.world, member, content)
    return answer(c)
  })

  front.get('/content/like/user', (c) => {
    const { world } = c.var
    const { liked_by } = contentNamed(c, c.req.query('content_id'))
    const likers = [...liked_by].flatMap((id) => world.members.get(id) ?? [])
    return answer(
      c,
      pageOf(c, likers, (member) => ({
        user_id: member.id,
        user: userRecord(member),
        company: companyRecord(member.company),
      })),
    )
  })

  front.delete('/content/delete/:id', (c) => {
    const member = memberOf(c)
    const content = contentNamed(c, c.req.param('id'))
    if (content.user_id !== member.id) throw new Refusal('只能删除自己发布的内容')
    removeContent(c.var.world, content)
    return answer(c, null, '删除成功')
  })
}

/** Refuses those whom the writer keeps away. */
export function checkWriter(c: Call, { user_id }: Content | Comment): void {
  checkNotBlocked(c.var.world, c.var.world.members.get(user_id), memberOf(c))
}

/** Likes, or takes the like back, which nobody is refused. */
export function changeLike(c: Call, liked: Content | Comment): void {
  const member = memberOf(c)
  if (!liked.liked_by.has(member.id)) checkWriter(c, liked)
  toggleLike(liked, member)
}

export function contentNamed(c: Call, id: unknown): Content {
  const content = c.var.world.contents.get(id)
  const isShown = content && (isPublic(content) || content.user_id === viewerOf(c)?.id)
  if (!isShown) throw new Refusal('内容不存在或已删除')
  return content
}

/** A new post; the form leaves out what is empty. */
function postFields(world: World, author: Member, body: Fields): Partial<Content> {
  const [content, imgs, videos] = [textOf(body.content), textsOf(body.imgs), videosIn(body.videos)]
  const goods = world.goods.get(body.user_goods_id)
  if (!content && !imgs.length && !videos.length && !goods) throw new Refusal('请输入动态内容')
  const named = [body.branch_id, body.commerce_club_id].map(Number)
  return {
    organization_ids: organizationsManagedBy(world, author)
      .map(({ id }) => id)
      .filter((id) => named.includes(id)),
    goods_id: goods?.id,
    content,
    imgs,
    videos,
    tag_ids: idsOf(body.tag_ids),
    topics: textsOf(body.topics),
    locations: locationIn(body),
  }
}

export const videosIn = (videos: unknown): Video[] =>
  listOf(videos)
    .filter(isRecord)
    .map(({ url, cover, time, width, height, is_vertical }) => ({
      url: textOf(url),
      cover: textOf(cover),
      time: Number(time) || 0,
      width: Number(width) || 0,
      height: Number(height) || 0,
      is_vertical: Number(is_vertical) === 1 ? 1 : 0,
    }))

export const regionOf = (form: Fields): RegionFields => ({
  province: textOf(form.province),
  province_id: Number(form.province_id) || '',
  city: textOf(form.city),
  city_id: Number(form.city_id) || '',
  area: textOf(form.area),
  area_id: Number(form.area_id) || '',
})

/** Where it happens, when the form names an address. */
export function locationIn(form: Fields): Content['locations'] {
  const address = textOf(form.address)
  if (!address) return null
  return {
    ...regionOf(form),
    address,
    latitude: Number(form.latitude) || '',
    longitude: Number(form.longitude) || '',
  }
}
