import { faker } from '@faker-js/faker/locale/zh_CN'
import type { Activity, Application } from '../activity'
import { addComment, type Comment, type Content } from '../content'
import { isCertified, memberCalled, type Company, type Member } from '../member'
import { day, hour, timeText } from '../time'
import type { World } from '../world'
import { posts, type Post, type Remark } from './posts'
import { goodNews as posters } from './posts/goodNews'

/** Fills the feed; the oldest post comes first, as ids count up. */
export function seedFeed(world: World): void {
  posts.forEach((_, index) => {
    const place = posts.length - 1 - index
    const post = posts[place]!
    const age = ageOf(place / posts.length)
    const content = world.contents.add(contentOf(world, post, age))
    seedLikes(world, content, age)
    seedComments(world, content, post, age)
    if (post.activity) seedApplications(world, content, post.activity)
  })
}

/** Most posts are some days old, the oldest half a year. */
const ageOf = (place: number) => 0.3 * hour + place ** 2.6 * 170 * day

function contentOf(world: World, post: Post, age: number): Omit<Content, 'id'> {
  const { by, text, pictures = [], tag, located } = post
  const account = world.accounts.find(({ name }) => name === by)
  const author = account ? undefined : memberCalled(world, by)
  const imgs = pictures.map(world.pictureUrl)
  return {
    data_type: 'dynamic',
    user_id: author?.id,
    operation_user_id: account?.id,
    organization_id: world.organizations.find(({ title }) => title === post.inNameOf)?.id,
    title: '',
    content: text.replaceAll('\n', '<br>'),
    imgs,
    videos: [],
    tag_ids: world.tags
      .where(({ type, tag_name }) => type === 2 && tag_name === tag)
      .map(({ id }) => id),
    topics: text.match(/#[^#\n]+#/g) ?? [],
    locations: located && author ? locationOf(author.company) : null,
    is_top: post.pinned ? 1 : 0,
    view: faker.number.int({ min: 20, max: 900 }),
    liked_by: new Set(),
    created_at: timeText(world.now() - age),
    ...kindOf(world, post, author, imgs),
  }
}

function locationOf({ province, city, address, latitude, longitude }: Company) {
  return { province, city, address, latitude, longitude }
}

/** What makes a post something else than a text with pictures. */
function kindOf(
  world: World,
  post: Post,
  author: Member | undefined,
  imgs: string[],
): Partial<Content> {
  const { text, goods, demand, activity, goodNews, news } = post
  if (news) return { data_type: 'tribes_news', title: news }
  if (activity) {
    return {
      data_type: activity.of === 'tribe' ? 'tribe_activities' : 'activities',
      title: activity.title,
      desc: text,
      cover: imgs[0],
      activity: termsOf(world, activity),
      locations: locationOf((author ?? memberCalled(world, 'guanyaozu')).company),
    }
  }
  if (!author) return {}
  if (goods) {
    const { pictures, ...fields } = goods
    const goods_imgs = pictures.map(world.pictureUrl)
    const row = { ...fields, user_id: author.id, goods_imgs, cover: goods_imgs[0] ?? '' }
    return { goods_id: world.goods.add({ ...row, url: '', detail_img: [], status: 1, sort: 0 }).id }
  }
  if (demand) {
    const { company, name, mobile } = author
    const industry = demand.industry ?? company.industry_name
    return {
      data_type: 'businesses',
      title: demand.title,
      businesses: { industry, contacts: name, contact_number: mobile },
      locations: locationOf(company),
    }
  }
  if (goodNews) {
    const partner = memberCalled(world, goodNews.with)
    const picture = world.pictureUrl(`posters/${posters.indexOf(post) + 1}`)
    return {
      data_type: 'telegram',
      title: `${author.name}与${partner.name}达成合作：${goodNews.project}`,
      imgs: [picture],
      telegram: { image: picture },
    }
  }
  return {}
}

const owners = { platform: 1, tribe: 2, member: 3 } as const

function termsOf(world: World, activity: NonNullable<Post['activity']>): Activity {
  const { inDays, hours, closes = 1, seats, price, of } = activity
  const today = new Date(world.now()).setHours(0, 0, 0, 0)
  const [begin_at, end_at] = hours.map((at) => timeText(today + inDays * day + at * hour))
  return {
    begin_at: begin_at!,
    end_at: end_at!,
    apply_end_at: timeText(today + (inDays - closes) * day + hours[0] * hour),
    number: String(seats),
    price: typeof price === 'number' ? String(price) : '',
    data_type: price === undefined ? 1 : price === 'shared' ? 2 : 3,
    type: owners[of],
    group: '',
    apply_user_type: '1',
    is_show: 1,
  }
}

const applicationStates: Record<string, Application['status']> = { review: 0, payment: 4 }

function seedApplications(world: World, { id }: Content, activity: NonNullable<Post['activity']>) {
  const waiting = Object.entries(activity.waiting ?? {})
  for (const [handle, state] of waiting) {
    const user_id = memberCalled(world, handle).id
    world.applications.add({ content_id: id, user_id, status: applicationStates[state]! })
  }
  const others = namedMembers(world).filter(({ handle }) => !waiting.some(([name]) => name === handle))
  for (const { id: user_id } of faker.helpers.arrayElements(others, activity.guests - waiting.length)) {
    world.applications.add({ content_id: id, user_id, status: 1 })
  }
}

const namedMembers = (world: World) => world.members.where(({ name }) => name !== '')

/** A fresh post has few likes yet. */
function seedLikes(world: World, { liked_by }: Content, age: number): void {
  const readers = namedMembers(world)
  const most = Math.min(readers.length, 2 + Math.round((age / hour) * 3))
  const count = Math.round(faker.number.float() ** 2 * most)
  for (const { id } of faker.helpers.arrayElements(readers, count)) liked_by.add(id)
}

function seedComments(world: World, content: Content, post: Post, age: number): void {
  let count = 0
  const write = (handle: string, text: string, answered?: Comment) => {
    const comment = addComment(world, memberCalled(world, handle), content, text, answered)
    count += 1
    comment.created_at = timeText(world.now() - age + (count * age) / 60)
    return comment
  }
  const remarks: Remark[] = post.introductions ? introductionsOf(world) : (post.comments ?? [])
  for (const [handle, text, answers = []] of remarks) {
    const comment = write(handle, text)
    for (const [answering, answer] of answers) write(answering, answer, comment)
  }
}

const introductionsOf = (world: World) =>
  world.members
    .where(isCertified)
    .map(({ handle, company }): Remark => [handle, `${company.company_name}，${company.scope}`])
