/*
 * Serves the search page: its tabs, the suggested keywords and the posts of one topic. Suggestions
 * are counted with `contentWords` and `holds` over the listable posts of a kind, and those without
 * a find are dropped. Topics are compared through `nameOf` on both sides, so the marks around them
 * make no difference.
 */
import { isListable } from '../world/content'
import { contentWords, holds } from '../world/search'
import { answer, viewerOf, type Backend, type Call } from './context'
import { isListed, isOfKind } from './feed'
import { pageOf } from './fields'
import { contentRecord } from './records/content'

/** What the search page looks through: people, organisations, and posts of each kind. */
const tabs = [
  ['user', '人脉'],
  ['dynamic', '动态'],
  ['businesses', '商机'],
  ['activities', '活动'],
  ['branch', '分会联盟'],
  ['commerce_club', '商会协会'],
  ['telegram', '喜报'],
].map(([value, label]) => ({ value, label, is_concern: 0 }))

export function searchApi(front: Backend): void {
  front.get('/circle/search/type', (c) => answer(c, tabs))

  front.get('/circle/search/keyword', (c) => {
    const { data_type = '', limit } = c.req.query()
    // A limit that is missing, zero or not a number becomes 5.
    const found = hotKeywords(c, data_type).slice(0, Number(limit) || 5)
    return answer(
      c,
      found.map((keyword) => ({ keyword })),
    )
  })

  // Posts must carry the topic by its full name and also pass `isListed` for this viewer. The
  // order of the world is reversed before paging, so the posts added last open the first page.
  front.get('/circle/topic', (c) => {
    const { world } = c.var
    const viewer = viewerOf(c)
    const { topic = '', request_time = '' } = c.req.query()
    const wanted = nameOf(topic)
    const contents = world.contents
      .where(({ topics }) => topics.some((own) => nameOf(own) === wanted))
      .filter((content) => isListed(world, viewer, content, { request_time }))
      .toReversed()
    return answer(c, pageOf(c, contents, (content) => contentRecord(world, viewer, content)))
  })
}

/** A topic without its marks, which can be wide ones. */
const nameOf = (topic: string) => topic.replaceAll(/[#＃]/g, '').trim()

/** The topics of a kind of posts and then the trades of their authors, those that find the most posts first. */
function hotKeywords(c: Call, kind: string): string[] {
  // The words of each post are gathered once and then reused for every keyword. The two groups are
  // sorted separately and joined in order, so a topic with 1 find still stands before a trade with
  // 40. With five topics and a limit of 5, no trade is suggested.
  const { world } = c.var
  const contents = world.contents.where((content) => isOfKind(content, kind) && isListable(content))
  const words = contents.map((content) => contentWords(world, content))
  const findsOf = (keyword: string) => words.filter((own) => holds(own, keyword)).length
  const topics = new Set(contents.flatMap(({ topics }) => topics.map(nameOf)))
  const trades = world.tags.where(({ type, parent_id }) => type === 12 && parent_id !== 0)
  return [[...topics], trades.map(({ tag_name }) => tag_name)].flatMap((keywords) =>
    keywords
      .map((keyword) => ({ keyword, finds: findsOf(keyword) }))
      .filter(({ finds }) => finds > 0)
      .sort((one, other) => other.finds - one.finds)
      .map(({ keyword }) => keyword),
  )
}
