import { Refusal } from '../refusal'
import { unread, type Content } from '../world/content'
import { timeText } from '../world/time'
import { contentNamed, locationIn, videosIn } from './posts'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, textOf, textsOf, type Fields } from './fields'

/** Activities stand among the posts and are read like them. */
export function activitiesApi(front: Backend): void {
  front.post('/activity/user/add', async (c) => {
    const author = memberOf(c)
    const activity = c.var.world.contents.add({
      ...activityFields(await bodyOf(c)),
      user_id: author.id,
      data_type: 'activities',
      tag_ids: [],
      topics: [],
      ...unread(),
      created_at: timeText(c.var.world.now()),
    })
    return answer(c, { id: activity.id }, '发布成功')
  })

  front.post('/activity/user/edit/:id', async (c) => {
    Object.assign(ownActivity(c), activityFields(await bodyOf(c)))
    return answer(c, null, '保存成功')
  })

  /** The activity as its author's form shows it. */
  front.get('/activity/detail/:id', (c) => {
    const { activity, ...content } = ownActivity(c)
    return answer(c, { ...content, ...activity, activity })
  })
}

function ownActivity(c: Call): Content {
  const author = memberOf(c)
  const content = contentNamed(c, c.req.param('id'))
  if (!content.activity || content.user_id !== author.id) throw new Refusal('只能编辑自己发布的活动')
  return content
}

type ActivityForm = Pick<
  Content,
  'title' | 'content' | 'desc' | 'cover' | 'imgs' | 'videos' | 'locations' | 'activity'
>

/** The form also sends back what it has read and can't change: only its own fields count. */
function activityFields(body: Fields): ActivityForm {
  const title = textOf(body.title)
  if (!title) throw new Refusal('请输入活动名称')
  return {
    title,
    content: textOf(body.content),
    desc: textOf(body.desc),
    cover: textOf(body.cover),
    imgs: textsOf(body.imgs),
    videos: videosIn(body),
    locations: locationIn(body),
    activity: {
      data_type: 1,
      type: 3,
      price: '',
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
