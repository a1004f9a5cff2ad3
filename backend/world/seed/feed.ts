/*
 * Turns the written list of posts into published content with likes, comments, activity
 * applications and lotteries. seedFeed works out a time for each post, builds a draft from both,
 * publishes it, and hands the stored content to the steps that add reactions. The same time goes
 * to the draft, the likes and the comments, so reactions depend on the age of the post. Accounts,
 * members, tags and organizations are looked up in the world, so they have to be there before.
 */
import { faker } from '@faker-js/faker/locale/zh_CN'
import { videos, type VideoName } from '../../videos'
import { addComment, isActivity, publish, type Comment, type Content, type Draft, type Video } from '../content'
import { lotteryOf } from '../lottery'
import { isCertified, memberCalled, type Member } from '../member'
import { day, hour, minute, startOfDay, timeText } from '../time'
import type { World } from '../world'
import { seedApplications } from './applications'
import { kindOf, locationOf } from './kinds'
import { posts, type Post, type Remark } from './posts'

/** Fills the feed; the oldest post comes first, as ids count up. */
export function seedFeed(world: World): void {
  // Members without a name neither like posts nor apply for activities.
  const readers = world.members.where(({ name }) => name !== '')
  for (let place = posts.length - 1; place >= 0; place--) {
    const post = posts[place]!
    // The quotient runs from 0 for the newest post to just below 1 for the oldest, so the ages
    // keep their span however long the list gets.
    const time = writtenAt(world.now(), place / posts.length)
    const content = publish(world, draftOf(world, post, time))
    seedLikes(world, content, readers, time)
    seedComments(world, content, post, time)
    if (post.activity && isActivity(content)) seedApplications(world, content, post.activity, readers)
    if (post.activity?.lottery) lotteryOf(world, content)
  }
}

const awake = 16 * hour
const ages = { newest: 0.2 * hour, first: 20 * hour, oldest: 170 * awake }

/** When the post at a place of the feed was written: most are some days old, and none is from the night. */
function writtenAt(now: number, place: number): number {
  const age = ages.newest + place * ages.first + place ** 2.7 * ages.oldest
  const midnight = startOfDay(now)
  const today = Math.max(0, now - midnight - 7 * hour)
  if (age <= today) return now - age
  // The age left over after today's hours since seven is laid out over waking days of 16 hours
  // that end at 23:00. With 20 hours left, one whole day is skipped and 4 hours remain, which
  // gives 19:00 on the day before yesterday.
  const before = age - today
  return midnight - Math.floor(before / awake) * day - hour - (before % awake)
}

function draftOf(world: World, post: Post, time: number): Draft {
  const { by, news, text, pictures = [], film, tag = '创业日常', located } = post
  // An account of this name wins over a member. There is no author then, so the draft gets no
  // location of its own and none of the kinds that need a member.
  const account = world.accounts.find(({ name }) => name === by)
  const author = account ? undefined : memberCalled(world, by)
  // The spread at the end lets the fields from kindOf replace these defaults, such as data_type,
  // content, imgs and locations. A pinned post sets is_pinned if it is written in the name of an
  // organization, otherwise is_top.
  return {
    data_type: 'dynamic',
    user_id: author?.id,
    operation_user_id: account?.id,
    organization_ids: world.organizations.where(({ title }) => title === post.inNameOf).map(({ id }) => id),
    content: (news ? `${news}\n${text}` : text).replaceAll('\n', '<br>'),
    imgs: pictures.map(world.pictureUrl),
    videos: film ? [filmOf(world, film)] : [],
    tag_ids: world.tags
      .where(({ type, tag_name }) => type === (post.demand ? 1 : 2) && tag_name === tag)
      .map(({ id }) => id),
    topics: text.match(/#[^#\n]+#/g) ?? [],
    locations: located && author ? locationOf(author.company) : null,
    is_top: post.pinned && !post.inNameOf ? 1 : 0,
    is_pinned: post.pinned && post.inNameOf !== undefined,
    created_at: timeText(time),
    ...kindOf(world, post, author),
  }
}

function filmOf(world: World, name: VideoName): Video {
  const { width, height, duration } = videos[name]
  return {
    url: world.videoUrl(name),
    cover: '',
    time: duration,
    width,
    height,
    is_vertical: height > width ? 1 : 0,
  }
}

/** Likes come with the hours; whoever likes a post has seen it, and so have others. */
function seedLikes(world: World, content: Content, readers: Member[], time: number): void {
  // A post 10 hours old allows 6 + 50 = 56 likes, if there are that many readers. Squaring the
  // draw favours low counts: 0.5 gives 14 likes instead of 28.
  const most = Math.min(readers.length, 6 + ((world.now() - time) / hour) * 5)
  const count = Math.round(faker.number.float() ** 2 * most)
  for (const { id } of faker.helpers.arrayElements(readers, count)) content.liked_by.add(id)
  content.view =
    count * faker.number.int({ min: 6, max: 30 }) + faker.number.int({ min: 3, max: 40 })
}

/** The first comments come soon, the later ones take their time. */
function seedComments(world: World, content: Content, post: Post, time: number): void {
  const remarks = post.introductions ? introductionsOf(world) : (post.comments ?? [])
  const total = remarks.reduce((count, [, , answers = []]) => count + 1 + answers.length, 0)
  let count = 0
  const write = (handle: string, text: string, answered?: Comment) => {
    const comment = addComment(world, memberCalled(world, handle), content, text, answered)
    count += 1
    // Dividing by total + 1 keeps even the last comment before now. Of 4 comments, the third comes
    // after 63 minutes on a post 10 hours old, but after 36 minutes on a post one hour old.
    const later = Math.min((count / (total + 1)) * (world.now() - time), count ** 2 * 7 * minute)
    comment.created_at = timeText(time + later)
    return comment
  }
  for (const [handle, text, answers = []] of remarks) {
    const comment = write(handle, text)
    // The accumulator is the comment written last, so each answer replies to the one before it and
    // the first replies to the remark.
    answers.reduce((answered, [answering, answer]) => write(answering, answer, answered), comment)
    if (answers[0]) comment.liked_by.add(memberCalled(world, answers[0][0]).id)
  }
}

const introductionsOf = (world: World) =>
  world.members
    .where(isCertified)
    .map(({ handle, company }): Remark => [handle, `${company.company_name}，${company.scope}`])
