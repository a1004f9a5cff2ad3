import { Refusal } from '../refusal'
import { publish, removeContent, type Content } from '../world/content'
import { isCertified, type Member } from '../world/member'
import { timeText } from '../world/time'
import type { World } from '../world'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, textOf, textsOf, type Fields } from './fields'
import { contentNamed, regionOf } from './posts'
import { contentRecord } from './records/content'

const mostPerDay = 3

/** What members look for and offer. Others read it like any post, once the platform has approved it. */
export function demandsApi(front: Backend): void {
  /** The member's own, whatever the reviewer says; they come all at once. */
  front.get('/businesses/user/businesses/list', (c) => {
    const { world } = c.var
    const author = memberOf(c)
    const own = world.contents.where((content) => isDemandOf(author, content)).toReversed()
    return answer(c, { data: own.map((demand) => contentRecord(world, author, demand)) })
  })

  front.post('/businesses/add', async (c) => {
    const { world } = c.var
    const author = memberOf(c)
    if (!isCertified(author)) throw new Refusal('请先完成身份认证')
    const today = timeText(world.now()).slice(0, 10)
    const isOfToday = (content: Content) => isDemandOf(author, content) && content.created_at.startsWith(today)
    if (world.contents.where(isOfToday).length >= mostPerDay) throw new Refusal(`每日最多发布${mostPerDay}条商机，请明天再来`)
    const fields = demandFields(world, await bodyOf(c))
    publish(world, { ...fields, data_type: 'businesses', user_id: author.id })
    return answer(c, null, '发布成功')
  })

  /** What was changed is reviewed anew. */
  front.post('/businesses/edit/:id', async (c) => {
    Object.assign(ownDemand(c), demandFields(c.var.world, await bodyOf(c)))
    return answer(c, null, '保存成功')
  })

  front.delete('/businesses/:id', (c) => {
    removeContent(c.var.world, ownDemand(c))
    return answer(c, null, '删除成功')
  })
}

const isDemandOf = ({ id }: Member, { businesses, user_id }: Content) => businesses !== undefined && user_id === id

function ownDemand(c: Call): Content {
  const author = memberOf(c)
  const content = contentNamed(c, c.req.param('id'))
  if (!isDemandOf(author, content)) throw new Refusal('只能修改自己发布的商机')
  return content
}

type DemandFields = Pick<Content, 'title' | 'content' | 'imgs' | 'tag_ids' | 'businesses' | 'locations'>

function demandFields(world: World, body: Fields): DemandFields {
  const [title, content] = [textOf(body.title), textOf(body.content)]
  const industry = world.tags.get(body.industry_id)
  const tag_ids = idsOf(body.tag_ids)
  const isComplete = title && content && textOf(body.contacts) && industry && Number(body.area_id) && tag_ids.length
  if (!isComplete) throw new Refusal('请填写完整的商机信息')
  return {
    title,
    content,
    imgs: textsOf(body.imgs),
    tag_ids,
    businesses: {
      industry: industry.tag_name,
      industry_id: industry.id,
      contacts: textOf(body.contacts),
      contact_number: textOf(body.contact_number),
      status: 0,
    },
    locations: { ...regionOf(body), address: '', latitude: '', longitude: '' },
  }
}
