import { Refusal } from '../refusal'
import type { World } from '../world'
import { removeContent, toggleLike, unread, type Content } from '../world/content'
import { isCertified, type Member } from '../world/member'
import { followOf } from '../world/relation'
import { timeText } from '../world/time'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, listOf, pageOf, textOf, textsOf, type Fields } from './fields'
import { contentRecord } from './records/content'
import { companyRecord, userRecord } from './records/member'

export function contentApi(front: Backend): void {
  feedCalls(front)
  postCalls(front)
  redDotCalls(front)
}

export function contentNamed(c: Call, id: unknown): Content {
  const content = c.var.world.contents.get(id)
  if (!content) throw new Refusal('内容不存在或已删除')
  return content
}

function feedCalls(front: Backend): void {
  front.get('/circle/list', (c) => {
    const viewer = viewerOf(c)
    const contents = c.var.world.contents
      .where((content) => isListed(c.var.world, viewer, content, c.req.query()))
      .toReversed()
    const show = (content: Content) => contentRecord(c.var.world, viewer, content)
    return answer(c, pageOf(c, contents, show))
  })

  front.get('/circle/top/data', (c) => {
    const viewer = viewerOf(c)
    const pinned = c.var.world.contents.where(({ is_top }) => is_top === 1)
    return answer(
      c,
      pinned.map((content) => contentRecord(c.var.world, viewer, content)),
    )
  })

  front.post('/circle/add', async (c) => {
    const author = memberOf(c)
    c.var.world.contents.add({
      ...postFields(await bodyOf(c)),
      user_id: author.id,
      created_at: timeText(c.var.world.now()),
    })
    return answer(c, null, '发布成功')
  })
}

function isListed(
  world: World,
  viewer: Member | undefined,
  content: Content,
  query: Record<string, string>,
): boolean {
  const author = world.members.get(content.user_id)
  const { keyword, tag_id, data_type, request_time } = query
  return (
    content.activity?.is_show !== 0 &&
    (!keyword || content.content.includes(keyword)) &&
    (!tag_id || content.tag_ids.includes(Number(tag_id))) &&
    (!data_type || content.data_type === data_type) &&
    (!request_time || content.created_at <= request_time) &&
    (query.is_auth !== '1' || (author !== undefined && isCertified(author))) &&
    (query.is_concern !== '1' ||
      (author !== undefined && followOf(world, viewer, author, 1) !== undefined))
  )
}

/** A new post; the form leaves out what is empty. */
function postFields(body: Fields): Omit<Content, 'id' | 'user_id' | 'created_at'> {
  const [content, imgs, videos] = [textOf(body.content), textsOf(body.imgs), videosIn(body)]
  if (!content && !imgs.length && !videos.length) throw new Refusal('请输入动态内容')
  return {
    data_type: 'dynamic',
    title: '',
    content,
    imgs,
    videos,
    tag_ids: idsOf(body.tag_ids),
    topics: textsOf(body.topics),
    locations: locationIn(body),
    ...unread(),
  }
}

export function videosIn(form: Fields): Content['videos'] {
  return listOf(form.videos) as Content['videos']
}

/** Where it happens, when the form names an address. */
export function locationIn(form: Fields): Content['locations'] {
  const address = textOf(form.address)
  if (!address) return null
  return {
    province: textOf(form.province),
    city: textOf(form.city),
    address,
    latitude: Number(form.latitude) || '',
    longitude: Number(form.longitude) || '',
  }
}

function postCalls(front: Backend): void {
  front.get('/content/detail/:id', (c) => {
    const viewer = viewerOf(c)
    const content = contentNamed(c, c.req.param('id'))
    content.view += 1
    return answer(c, contentRecord(c.var.world, viewer, content))
  })

  front.post('/content/like/:id', (c) => {
    const member = memberOf(c)
    toggleLike(contentNamed(c, c.req.param('id')), member)
    return answer(c)
  })

  front.get('/content/like/user', (c) => {
    const { liked_by } = contentNamed(c, c.req.query('content_id'))
    const likers = [...liked_by].flatMap((id) => c.var.world.members.get(id) ?? [])
    const show = (member: Member) => ({
      user_id: member.id,
      user: userRecord(member),
      company: companyRecord(member.company),
    })
    return answer(c, pageOf(c, likers, show))
  })

  front.delete('/content/delete/:id', (c) => {
    const member = memberOf(c)
    const content = contentNamed(c, c.req.param('id'))
    if (content.user_id !== member.id) throw new Refusal('只能删除自己发布的内容')
    removeContent(c.var.world, content)
    return answer(c, null, '删除成功')
  })
}

/**
 * How much is new behind the shortcuts of the home tab since the member last opened them.
 * Rewards, the mall and articles hold nothing in this world.
 */
function redDotCalls(front: Backend): void {
  front.get('/content/red/num', (c) => {
    const since = c.req.query('date') ?? ''
    const goodNews = c.var.world.contents.where(
      ({ data_type, created_at }) => data_type === 'telegram' && created_at > since,
    )
    return answer(c, { telNum: goodNews.length, carNum: 0, pNum: 0 })
  })

  front.get('/third/content/red', (c) => answer(c, { is_red: false }))
}
