/*
 * Serves posts that carry videos as lists to swipe through, and checks reports of how far one was
 * watched. The requested type picks a follow filter and perhaps an order from a table. The world's
 * contents then pass the video check and isListed, are ordered, cut into a page by pageOf and
 * shaped for the viewer by contentRecord.
 */
import { Refusal } from '../refusal'
import type { Content } from '../world/content'
import { answer, viewerOf, type Backend } from './context'
import { isListed } from './feed'
import { bodyOf, idIn, pageOf } from './fields'
import { contentNamed } from './posts'
import { contentRecord } from './records/content'

/** The lists that one swipes through, by their type; the newest post comes first unless an order is given. */
const lists: Record<string, { is_concern: string; order?: (one: Content, other: Content) => number }> = {
  1: { is_concern: '1' },
  2: { is_concern: '0' },
  3: { is_concern: '0', order: (one, other) => other.liked_by.size - one.liked_by.size },
}

export function videosApi(front: Backend): void {
  front.get('/circle/video/list', (c) => {
    const { world } = c.var
    const viewer = viewerOf(c)
    const { type = '', request_time = '', no_show_id } = c.req.query()
    const list = lists[type]
    if (!list) throw new Refusal('没有这个视频列表')
    const query = { is_concern: list.is_concern, request_time }
    // Ids are compared as text because query values are strings. The sort is stable, so a
    // comparison that gives 0 keeps the reversed order, and in list 3 posts with equally many
    // likes keep it among themselves.
    const found = world.contents
      .where(({ videos }) => videos.length > 0)
      .filter((content) => String(content.id) !== no_show_id && isListed(world, viewer, content, query))
      .toReversed()
      .sort(list.order ?? (() => 0))
    return answer(
      c,
      pageOf(c, found, (content) => contentRecord(world, viewer, content)),
    )
  })

  /** How far somebody watched a video; guests count too. */
  front.post('/content/view', async (c) => {
    const { key, read_time, read_percent } = await bodyOf(c)
    contentNamed(c, idIn(key))
    // A missing or non-numeric value becomes NaN, which fails these comparisons. A time of 0 is
    // accepted, a percentage of 0 is not.
    const isWatched = Number(read_time) >= 0 && Number(read_percent) >= 1 && Number(read_percent) <= 100
    if (!isWatched) throw new Refusal('观看记录格式错误')
    return answer(c)
  })
}
