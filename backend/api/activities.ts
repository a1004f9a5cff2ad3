import type { ActivityRecord } from '@/services/activities/records'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { isOffline, isOver, type Activity } from '../world/activity'
import { isActivity, publish, removeContent, type ActivityContent, type Content } from '../world/content'
import { articleUrl } from './articles'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { isInRegion } from './feed'
import { bodyOf, pageOf, textOf, textsOf, type Fields } from './fields'
import { contentNamed, locationIn, videosIn } from './posts'
import { contentRecord } from './records/content'

/** Activities stand among the posts and are read like them. */
export function activitiesApi(front: Backend): void {
  listCalls(front)
  organiserCalls(front)
}

function listCalls(front: Backend): void {
  front.get('/activity/list', (c) => {
    const viewer = viewerOf(c)
    const found = activitiesFor(c.var.world, c.req.query())
    return answer(
      c,
      pageOf(c, found, (content) => ({
        ...contentRecord(c.var.world, viewer, content),
        tweet_link: lookBackAt(c, content),
      })),
    )
  })

  /** What the platform's own accounts arrange. */
  front.get('/activity/user/list', (c) => {
    const viewer = viewerOf(c)
    const found = activitiesFor(c.var.world, c.req.query()).filter(
      ({ operation_user_id }) => operation_user_id !== undefined,
    )
    return answer(
      c,
      pageOf(c, found, (content) => ({
        ...contentRecord(c.var.world, viewer, content),
        time: `${content.created_at.slice(5, 10)}发布`,
      })),
    )
  })
}

/** Next comes first of what is still to come, and last of what is over. */
function activitiesFor(world: World, query: Record<string, string>): ActivityContent[] {
  const { title = '', begin_at = '', begin_at_2 = '', status } = query
  const wantsPast = status === '1'
  const begin = ({ activity }: ActivityContent) => Date.parse(activity.begin_at.replace(' ', 'T'))
  return world.contents
    .all()
    .filter(isActivity)
    .filter(
      ({ activity, ...content }) =>
        !isOffline(activity) &&
        isOver(world, activity) === wantsPast &&
        content.title.includes(title.trim()) &&
        isInRegion(content, query) &&
        activity.begin_at.slice(0, 10) >= begin_at &&
        (!begin_at_2 || activity.end_at.slice(0, 10) <= begin_at_2),
    )
    .sort((one, other) => (begin(one) - begin(other)) * (wantsPast ? -1 : 1))
}

/** The article about an activity that is over. */
function lookBackAt(c: Call, { title }: Content): ActivityRecord['tweet_link'] {
  return articleUrl(c, ({ about }) => about === title)
}

function organiserCalls(front: Backend): void {
  front.post('/activity/user/add', async (c) => {
    const author = memberOf(c)
    const fields = activityFields(await bodyOf(c))
    const { id } = publish(c.var.world, { ...fields, data_type: 'activities', user_id: author.id })
    return answer(c, { id }, '发布成功')
  })

  front.post('/activity/user/edit/:id', async (c) => {
    const activity = ownActivity(c, c.req.param('id'))
    Object.assign(activity, activityFields(await bodyOf(c), activity.activity))
    return answer(c, null, '保存成功')
  })

  /** The activity as its author's form shows it. */
  front.get('/activity/detail/:id', (c) => {
    const { activity, liked_by: _, ...content } = ownActivity(c, c.req.param('id'))
    return answer(c, { ...content, ...activity, activity })
  })

  front.delete('/activity/user/:id', (c) => {
    removeContent(c.var.world, ownActivity(c, c.req.param('id')))
    return answer(c, null, '删除成功')
  })
}

export function activityNamed(c: Call, id: unknown): ActivityContent {
  const content = contentNamed(c, id)
  if (!isActivity(content)) throw new Refusal('活动不存在或已删除')
  return content
}

/** An activity that only the member who arranges it may touch. */
export function ownActivity(c: Call, id: unknown): ActivityContent {
  const author = memberOf(c)
  const content = activityNamed(c, id)
  if (content.user_id !== author.id) throw new Refusal('只能管理自己发布的活动')
  return content
}

type ActivityForm = Pick<
  Content,
  'title' | 'content' | 'desc' | 'cover' | 'imgs' | 'videos' | 'locations' | 'activity'
>

/** What members arrange by the form is free. */
const freeTerms = { data_type: 1, type: 3, price: '0.00', is_deductible: 0, deductible_amount: 0 } as const

/** The form also sends back what it has read and can't change: only its own fields count. */
function activityFields(body: Fields, former?: Activity): ActivityForm {
  const title = textOf(body.title)
  if (!title) throw new Refusal('请输入活动名称')
  return {
    title,
    content: textOf(body.content),
    desc: textOf(body.desc),
    cover: textOf(body.cover),
    imgs: textsOf(body.imgs),
    videos: videosIn(body.videos),
    locations: locationIn(body),
    activity: {
      ...(former ?? freeTerms),
      begin_at: textOf(body.begin_at),
      end_at: textOf(body.end_at),
      apply_end_at: textOf(body.apply_end_at),
      number: textOf(body.number),
      group: textOf(body.group),
      apply_user_type: textOf(body.apply_user_type) || '1',
      is_show: Number(body.is_show ?? 1),
    },
  }
}
