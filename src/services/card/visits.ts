/*
 * Turns the server's visit records into values for display and reads them in pages.
 * normalizeCardVisit settles who came, which session it was and what was done, passing each step
 * through toStep; labels and summaries are decoded to plain text on the way. createVisitReader
 * stands apart: it hands on raw records and remembers between calls whether the server tells
 * pages. Page 1 has to be read first, since that call sets this memory anew.
 */
import { normalizeDetailVideos, type DetailVideo } from '@/services/feed/detailVideos'
import { mediaUrlOf } from '@/services/media/records'
import { defaultAvatarPath } from '@/services/media/pictures'
import { givenNameOf } from '@/services/people/names'
import { entriesOf, fieldsOf, firstPresent, toNumber, toText, type Id } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { CardVisitPage, CardVisitRecord, CardVisitStepRecord, CardVisitTotals, VisitStep } from './records'

/** Visits to a card as its owner reads them. */

export interface CardVisitStep {
  label: string
  time: string
  /** What was opened: a picture of the goods, or the post. */
  goodsTitle?: string
  cover?: string
  content?: string
  images?: string[]
  videos?: DetailVideo[]
}

export interface CardVisit {
  sessionId: Id
  avatar: string
  name: string
  /** A member, no guest. */
  is_user: boolean
  time: string
  steps: CardVisitStep[]
  summary: string
  /** As the server sent it. */
  record: CardVisitRecord
}

export interface CardVisitStats {
  days: number
  /** Missing while nobody knows. */
  visitorCount?: number
  includeGuest: boolean
}

const stepLabels: Record<VisitStep, string> = {
  view_card: '查看名片',
  view_goods_showcase: '浏览商品橱窗',
  open_goods: '打开商品',
  open_dynamic: '打开动态',
}

/** Some texts come escaped once more. */
export const visitPlainText = (value: unknown): string => htmlToPlainText(htmlToPlainText(value))

/**
 * The choice is made among the decoded texts, so a value that decodes to nothing gives way to the
 * next.
 */
const firstWords = (...values: unknown[]) => values.map(visitPlainText).find(Boolean) ?? ''

export function normalizeCardVisit(record: CardVisitRecord): CardVisit {
  const visitor = record.visitor ?? record.user ?? {}
  // The visit's own flag goes before the visitor's. Without either, the comparison is with NaN and
  // the visitor counts as a member.
  const isGuest = Number(record.is_guest ?? visitor.is_guest) === 1
  // Steps that no text describes would leave gaps between the arrows of the trail.
  const steps = entriesOf(record.steps).map(toStep).filter(({ label }) => label)
  const trail = steps.map(({ label }) => label).join(' → ')
  return {
    sessionId: sessionOf(record),
    avatar: record.avatar || record.visitor_avatar || visitor.icon || defaultAvatarPath,
    name: givenNameOf({ name: record.visitor_label }, visitor) || (isGuest ? '游客' : '已登录用户'),
    is_user: !isGuest,
    time: record.started_at || record.created_at || '',
    steps,
    summary: firstWords(record.summary, record.path_text, trail, record.trail) || '名片主页',
    record,
  }
}

function sessionOf({ session_id, session, id }: CardVisitRecord): Id {
  const own = typeof session === 'object' ? session?.id : session
  return firstPresent(session_id, own, id) ?? ''
}

function toStep(record: CardVisitStepRecord): CardVisitStep {
  const { title, label, step_name, step_type, time } = record
  const ownLabel = stepLabels[step_type as VisitStep]
  return {
    label: firstWords(title, label, step_name, ownLabel),
    time: time ?? '',
    ...(step_type === 'open_goods' && {
      goodsTitle: visitPlainText(record.goods_title),
      cover: mediaUrlOf(record.goods_cover),
    }),
    ...(step_type === 'open_dynamic' && openedPost(record)),
  }
}

function openedPost({ content, imgs, videos: records, cover }: CardVisitStepRecord) {
  const images = entriesOf(imgs).map(mediaUrlOf).filter(Boolean)
  const videos = normalizeDetailVideos(records)
  const hasMedia = images.length + videos.length > 0
  return { content: visitPlainText(content), images, videos, cover: hasMedia ? '' : mediaUrlOf(cover) }
}

export function normalizeVisitStats(totals: CardVisitTotals | null | undefined): CardVisitStats {
  const { days, visitor_count, include_guest } = totals ?? {}
  return {
    days: toNumber(days),
    visitorCount: visitor_count == null ? undefined : toNumber(visitor_count),
    includeGuest: include_guest == null || Number(include_guest) === 1,
  }
}

interface PageQuery {
  page: number
  limit: number
}

/**
 * Reads the visits page by page. Some servers answer without telling pages: from then on a page is the end of a list
 * that is asked for whole.
 */
export function createVisitReader(ask: (query: PageQuery) => Promise<{ data?: CardVisitPage | null }>) {
  let isUnpaged = false

  return async ({ page, limit }: PageQuery) => {
    if (page === 1) isUnpaged = false
    // Copied before the request, because another call may change isUnpaged meanwhile and the
    // answer must be read the way it was asked for.
    const isWhole = isUnpaged
    const { data } = await ask(isWhole ? { page: 1, limit: page * limit } : { page, limit })
    const rows = rowsOf(data)
    const { current_page, last_page, total } = pagingOf(data)
    // NaN marks an unknown total: comparisons with it are false, and answerOf turns it into
    // undefined.
    const count = total == null ? NaN : Number(total)

    // A whole list is asked for as page 1, so its current_page would not match the page wanted.
    if (!isWhole && (current_page != null || last_page != null)) {
      if (current_page != null && Number(current_page) !== page) {
        throw new Error('来访记录分页信息异常，请刷新后重试')
      }
      // 25 visits at 10 a page give 3, and an empty list still has 1 page. An unknown total gives
      // NaN, so the next line guesses one page more when this one is full.
      const known = Number(last_page) || Math.max(1, Math.ceil(count / limit))
      return answerOf(rows, page, known || page + Number(rows.length === limit), count)
    }
    isUnpaged = true
    const end = page * limit
    // Written as a negation so that an unknown total leaves the decision to the rows; end < count
    // would be false for NaN and end the list early.
    const hasMore = (isWhole ? rows.length >= end : rows.length >= limit) && !(end >= count)
    // For page 3 at 10 a page, 30 rows were asked for and those from index 20 on are shown.
    const shown = isWhole ? rows.slice(end - limit, end) : rows
    return answerOf(shown, page, page + Number(hasMore), count)
  }
}

const answerOf = (data: CardVisitRecord[], current_page: number, last_page: number, total: number) => ({
  data: { data, current_page, last_page, total: Number.isFinite(total) ? total : undefined },
})

function rowsOf(data: CardVisitPage | null | undefined): CardVisitRecord[] {
  if (Array.isArray(data)) return entriesOf(data)
  // The first field that holds an array wins, even an empty one.
  return entriesOf([data?.data, data?.list, data?.items].find(Array.isArray))
}

function pagingOf(data: CardVisitPage | null | undefined): Record<string, unknown> {
  if (!data || Array.isArray(data)) return {}
  // Paging may also stand beside the rows, so the record itself is the last resort.
  return fieldsOf(data.meta ?? data.pagination ?? data)
}

/** The minutes of a time such as "2024-05-06 09:05:33". */
export function clockOf(time: unknown): string {
  const text = toText(time)
  return /(?:^|[ T])(\d{1,2}:\d{2})(?::\d{2})?/.exec(text)?.[1] ?? text
}
