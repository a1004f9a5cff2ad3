/*
 * Works out the fields that turn a plain post into news, an activity, goods, a demand or a piece
 * of good news. kindOf picks one branch and returns a partial content, which the draft of the post
 * spreads over its defaults; an empty object leaves the post as it is. Most of this only computes
 * values, but goods are also stored in the world, and the post then carries their id.
 */
import type { Activity } from '../activity'
import type { Content, Location } from '../content'
import { memberCalled, type Company, type Member } from '../member'
import { noRegion, regionNamed } from '../region'
import { day, hour, startOfDay, timeText } from '../time'
import type { World } from '../world'
import { placeNamed } from './places'
import type { Post } from './posts'
import { goodNews as posters } from './posts/goodNews'
import { viewsOf } from './shop'

export function locationOf({ province, city, address, latitude, longitude }: Company) {
  return { province, city, address, latitude, longitude }
}

/** What makes a post something else than a text with pictures. */
export function kindOf(
  world: World,
  post: Post,
  author: Member | undefined,
): Partial<Content> {
  // The order counts: news and activities may come from an account, which has no member behind it,
  // so they are settled before the check for an author. The kinds below it take data from the
  // member.
  if (post.news) return { data_type: post.film ? 'video' : 'tribes_news', title: post.news }
  if (post.activity) return activityOf(world, post, post.activity)
  if (!author) return {}
  if (post.goods) return { goods_id: goodsOf(world, post.goods, author) }
  if (post.demand) return demandOf(world, post.demand, author)
  if (post.goodNews) return goodNewsOf(world, post, post.goodNews, author)
  return {}
}

/**
 * The type of an optional field of a post once it is known to be present.
 */
type Part<Kind extends keyof Post> = NonNullable<Post[Kind]>

function goodsOf(world: World, { pictures, ...fields }: Part<'goods'>, { id }: Member): number {
  const goods_imgs = pictures.map(world.pictureUrl)
  // The first picture doubles as the cover.
  const goods = { ...fields, user_id: id, goods_imgs, cover: goods_imgs[0] ?? '' }
  return world.goods.add({ ...goods, url: '', detail_img: [], status: 1, sort: 0, view: viewsOf(fields) }).id
}

/**
 * A demand without a review gets status 1 instead.
 */
const reviews = { waiting: 0, refused: 2 } as const

function demandOf(
  world: World,
  { title, industry: named, at, review }: Part<'demand'>,
  { company, name, mobile }: Member,
): Partial<Content> {
  // An industry named in the post wins over that of the author's company; the id is looked up
  // among the tags of type 12 and stays blank if none has that name.
  const industry = named ?? company.industry_name
  const tag = world.tags.find(({ type, tag_name }) => type === 12 && tag_name === industry)
  const { province, province_id, city, city_id, area, area_id } = company
  return {
    data_type: 'businesses',
    title,
    businesses: {
      industry,
      industry_id: tag?.id ?? '',
      contacts: name,
      contact_number: mobile,
      status: review ? reviews[review] : 1,
    },
    locations: at
      ? { ...regionNamed(at), address: '', latitude: '', longitude: '' }
      : { ...locationOf(company), province, province_id, city, city_id, area, area_id },
  }
}

function goodNewsOf(
  world: World,
  post: Post,
  { with: partner, project }: Part<'goodNews'>,
  author: Member,
): Partial<Content> {
  // The number is the place in the list counted from 1, the same name that drawPoster looks for.
  // indexOf compares by identity, so the post must be the very object from that list, not a copy.
  const image = world.pictureUrl(`posters/${posters.indexOf(post) + 1}`)
  return {
    data_type: 'telegram',
    title: `${author.name}与${memberCalled(world, partner).name}达成合作：${project}`,
    imgs: [image],
    telegram: { image },
  }
}

const owners = { platform: 1, tribe: 2, member: 3 } as const

function activityOf(world: World, { text, pictures = [] }: Post, activity: Part<'activity'>): Partial<Content> {
  // The first picture stands in for the cover only if the post names none.
  const { of, title, at, cover = pictures[0], schedule } = activity
  const program = schedule && `<p><b>活动安排</b></p>${schedule.map((line) => `<p>${line}</p>`).join('')}`
  return {
    data_type: of === 'tribe' ? 'tribe_activities' : 'activities',
    title,
    content: `<p>${text}</p>${program ?? ''}`,
    desc: text,
    cover: cover && world.pictureUrl(cover),
    activity: termsOf(world, activity),
    locations: at ? placeOf(at) : { ...noRegion, address: '线上', latitude: '', longitude: '' },
  }
}

/**
 * The name of the place is appended to its street address.
 */
function placeOf(name: string): Location {
  const { region, address, latitude, longitude } = placeNamed(name)
  return { ...regionNamed(region), address: `${address}${name}`, latitude, longitude }
}

function termsOf(world: World, activity: Part<'activity'>): Activity {
  const { inDays, hours, closes = 1, seats, price, isShared, deductible = 0, groups = [], of } = activity
  const today = startOfDay(world.now())
  // Times are counted from the start of today, so activities keep their distance from now whenever
  // the world is seeded. With inDays 3, hours from 14 to 17 and closes 1, it begins at 14:00 in
  // three days, and applications end at 14:00 in two.
  const at = (days: number, clock: number) => timeText(today + days * day + clock * hour)
  return {
    begin_at: at(inDays, hours[0]),
    end_at: at(inDays, hours[1]),
    apply_end_at: at(inDays - closes, hours[0]),
    number: String(seats),
    price: price ? String(price) : '0.00',
    data_type: price ? (isShared ? 2 : 3) : 1,
    is_deductible: deductible ? 1 : 0,
    deductible_amount: deductible,
    type: owners[of],
    group: groups.join(','),
    apply_user_type: activity.forCertified ? '2' : '1',
    is_show: 1,
  }
}
