/*
 * Serves the feed of posts, the pinned posts and the counts of what is new since a date. A list
 * call runs each post through `isListed`, turns the matches newest first, cuts out one page and
 * turns its rows into records for the viewer. `withFilms` then hangs a row of watchable posts on
 * one record of that page, after paging, so the totals count posts alone. The filters are exported
 * with their query passed in as plain text values; a filter that is missing from the query lets
 * the post through.
 */
import type { ContentRecord } from '@/services/feed/records'
import type { World } from '../world'
import { isActivity, isListable, pinOf, type Content } from '../world/content'
import { isCertified, type Member } from '../world/member'
import { followOf } from '../world/relation'
import { contentWords, holds } from '../world/search'
import { answer, viewerOf, type Backend } from './context'
import { pageOf } from './fields'
import { contentRecord } from './records/content'

export function feedApi(front: Backend): void {
  listCalls(front)
  redDotCalls(front)
}

function listCalls(front: Backend): void {
  front.get('/circle/list', (c) => {
    const { world } = c.var
    const viewer = viewerOf(c)
    const query = c.req.query()
    // `where` yields the posts in the order they were added, and `toReversed` makes a new array
    // with the latest first. The in-place sort below therefore reorders this list and not the
    // world's own.
    const listed = world.contents
      .where((content) => isListed(world, viewer, content, query))
      .toReversed()
    // Array sorting is stable, so posts with an equal pin value stay newest first among
    // themselves.
    if (query.sortBy === 'is_top') listed.sort((one, other) => pinOf(other) - pinOf(one))
    const page = pageOf(c, listed, (content) => contentRecord(world, viewer, content))
    return answer(c, { ...page, data: withFilms(world, viewer, page) })
  })

  front.get('/circle/top/data', (c) => {
    const viewer = viewerOf(c)
    const pinned = c.var.world.contents.where((content) => content.is_top === 1 && isListable(content))
    return answer(
      c,
      pinned.map((content) => contentRecord(c.var.world, viewer, content)),
    )
  })
}

/** Which post of a page has films to watch below it, and how many there are. */
const films = { below: 3, count: 8 }

/** The most watched come first, and each page goes on where the one before it ended. */
function withFilms(
  world: World,
  viewer: Member | undefined,
  { data, current_page }: { data: ContentRecord[]; current_page: number },
) {
  // Counts in films, not in posts: page 1 takes films 0 to 7 and page 2 takes 8 to 15, whatever
  // `limit` the page of posts has.
  const start = (current_page - 1) * films.count
  // Posts that already stand on this page are dropped before the cut, so nobody sees one twice on
  // the same page. `filter` gives a fresh array, which makes the in-place sort harmless to the
  // stored order.
  const shown = world.contents
    .where((content) => content.videos.length > 0 && isListable(content))
    .filter(({ id }) => !data.some((row) => row.id === id))
    .sort((one, other) => other.view - one.view)
    .slice(start, start + films.count)
    .map((content) => contentRecord(world, viewer, content))
  // Index 3 is the fourth post. A page of three posts or fewer has no such row and so carries no
  // films.
  return data.map((row, index) =>
    index === films.below && shown.length ? { ...row, videoData: shown } : row,
  )
}

/** The activities of tribes are activities too. */
export const isOfKind = ({ data_type }: Content, kind: string): boolean =>
  data_type === kind || (data_type === 'tribe_activities' && kind === 'activities')

/**
 * All conditions must hold together. Ids arrive as text and are turned into numbers before
 * comparing, since the world keeps numbers and `includes` compares strictly. `isListable` stands
 * first and applies whatever the query says.
 */
export function isListed(
  world: World,
  viewer: Member | undefined,
  content: Content,
  query: Record<string, string>,
): boolean {
  // `request_time` is an upper bound compared as text. A reader who sends the same time with each
  // page keeps the same rows in place while new posts arrive.
  const { keyword, tag_id, data_type, industry_id, request_time } = query
  // A branch wins when the query names both kinds of organization.
  const organization = query.branch_id || query.commerce_club_id
  return (
    isListable(content) &&
    (!organization || content.organization_ids.includes(Number(organization))) &&
    (!keyword || holds(contentWords(world, content), keyword)) &&
    (!tag_id || content.tag_ids.includes(Number(tag_id))) &&
    (!data_type || isOfKind(content, data_type)) &&
    (!industry_id || content.businesses?.industry_id === Number(industry_id)) &&
    isInRegion(content, query) &&
    (!request_time || content.created_at <= request_time) &&
    (query.is_auth !== '1' || isByCertified(world, content)) &&
    (query.is_concern !== '1' || isByFollowed(world, viewer, content))
  )
}

/**
 * These names serve twice, as query parameters and as keys of a post's `locations`, so both sides
 * must keep using them.
 */
const levels = ['province_id', 'city_id', 'area_id'] as const

/**
 * Levels that the query leaves out are not checked. A post without locations passes when no level
 * is asked for and fails as soon as one is.
 */
export const isInRegion = ({ locations }: Content, query: Record<string, string>): boolean =>
  levels.every((level) => !query[level] || locations?.[level] === Number(query[level]))

function isByCertified(world: World, { user_id }: Content): boolean {
  const author = world.members.get(user_id)
  return author !== undefined && isCertified(author)
}

/**
 * A post with a `user_id` is looked up as a member's, kind 1; otherwise its `operation_user_id` is
 * looked up as an official account's, kind 2. The kinds keep a member and an account with the same
 * id apart.
 */
function isByFollowed(world: World, viewer: Member | undefined, content: Content): boolean {
  const { user_id, operation_user_id } = content
  const follow = user_id
    ? followOf(world, viewer, { id: user_id }, 1)
    : followOf(world, viewer, { id: Number(operation_user_id) }, 2)
  return follow !== undefined
}

/** How much is new behind the shortcuts of the home tab since the member last opened them. */
function redDotCalls(front: Backend): void {
  // Good news is counted by when it was posted, rewards by when a member whom this viewer
  // certified was approved. A guest has certified nobody and gets 0 for the rewards. Times are
  // compared as text, so `date` has to be written in the same format as the stored times.
  front.get('/content/red/num', (c) => {
    const { contents, members } = c.var.world
    const viewer = viewerOf(c)
    const since = c.req.query('date') ?? ''
    const goodNews = contents.where(
      ({ data_type, created_at }) => data_type === 'telegram' && created_at > since,
    )
    const rewards = members.where(
      ({ certification }) =>
        viewer !== undefined &&
        certification?.cert_user_id === viewer.id &&
        certification.approved_at > since,
    )
    return answer(c, { telNum: goodNews.length, carNum: rewards.length, pNum: 0 })
  })

  front.get('/third/content/red', (c) => {
    const since = c.req.query('date') ?? ''
    const activity = c.var.world.contents.find(
      (content) => isActivity(content) && isListable(content) && content.created_at > since,
    )
    return answer(c, { is_red: activity !== undefined })
  })
}
