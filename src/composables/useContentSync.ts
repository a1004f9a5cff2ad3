import { onScopeDispose } from 'vue'
import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { contentApi } from '@/services/feed/contentApi'
import { contentIdOf, isContent, type ContentChanges, type ContentUpdatedEvent } from '@/services/feed/lists'
import { reactionsTo } from '@/services/feed/reactions'
import type { ContentRecord } from '@/services/feed/records'
import { currentMemberId } from '@/services/profile/memberId'
import { toPage } from '@/services/request/pages'
import { noteSession } from '@/services/sessionGeneration'
import { fieldsOf, toText } from '@/services/values/fields'
import { on } from '@/shell/events'
import { onShow } from '@/shell/pages/page'

type Field = keyof ContentChanges
/** When each field of a post got its newest value. */
type Overlay = Map<Field, { value: unknown; version: number }>

/** What a card shows of each field. */
const cardFields: Record<Field, keyof FeedCard> = {
  is_user_like: 'liked',
  like_number: 'likes',
  content_like_data: 'likeUsers',
  comment_count: 'comments',
  comment: 'commentRows',
}

/**
 * Keeps a page's lists in step with likes, comments and sign-ups from anywhere in the app. A list that was asked for before
 * such a change, and answered after it, is corrected by `applyResult`:
 *
 *     const version = beginRequest()
 *     const { data } = applyResult(await homeApi.homeFeed(query), version)
 */
export function useContentSync(
  rawLists: () => readonly ContentRecord[][],
  viewLists: () => readonly object[][] = () => [],
) {
  /** Orders changes against the answers of the server. */
  let version = 0
  let isGone = false
  const overlays = new Map<string, Overlay>()
  const refetches = new Map<string, number>()
  const failed = new Set<string>()

  const shown = (lists: readonly object[][], id: string) =>
    lists.flatMap((list) => list.filter((item) => isContent(item, id)))

  /** A field that has changed again since the server was asked keeps its newer value. */
  function apply(id: string, changes: ContentChanges, at: number): void {
    const overlay: Overlay = overlays.get(id) ?? new Map()
    overlays.set(id, overlay)
    const rows = shown(rawLists(), id)
    const items = shown(viewLists(), id)
    const card = toFeedCard(changes)
    for (const field of Object.keys(changes) as Field[]) {
      if ((overlay.get(field)?.version ?? 0) > at) continue
      const value = changes[field]
      const cardField = cardFields[field]
      overlay.set(field, { value, version: at })
      rows.forEach((row) => Object.assign(row, { [field]: value }))
      items.forEach((item) => Object.assign(item, { [cardField]: card[cardField] }))
    }
  }

  /** What fails is asked again when the page is shown the next time. */
  async function refetch(id: string, at: number): Promise<void> {
    refetches.set(id, at)
    failed.delete(id)
    if (!shown([...rawLists(), ...viewLists()], id).length) return
    const isSameSession = noteSession()
    const [detail, comments] = await Promise.allSettled([
      contentApi.detail(id),
      contentApi.comments({ content_id: id, page: 1, limit: 3, sortBy: 'created_at', sortOrder: 'desc' }),
    ])
    if (isGone || !isSameSession() || refetches.get(id) !== at) return
    const likes = detail.status === 'fulfilled' && likesOf(detail.value.data)
    const talk = comments.status === 'fulfilled' && commentsOf(comments.value.data)
    apply(id, { ...likes, ...talk }, at)
    if (detail.status === 'fulfilled') showActivity(id, detail.value.data)
    if (!likes || !talk) failed.add(id)
  }

  /** Who takes part, and where the member stands with it, only the server knows. */
  function showActivity(id: string, record: ContentRecord): void {
    if (!record.activity) return
    const { activity } = toFeedCard(record)
    shown(viewLists(), id).forEach((item) => Object.assign(item, { activity }))
  }

  async function refresh(event: ContentUpdatedEvent): Promise<void> {
    const id = contentIdOf(event)
    if (!id || isGone) return
    version++
    if (event.changes) apply(id, event.changes, version)
    else await refetch(id, version)
  }

  /** Writes what has changed since `beginRequest` into the rows of the answer. */
  function applyResult<Answer extends { data?: unknown }>(answer: Answer, since: number): Answer {
    for (const row of toPage<ContentRecord>(answer.data).items) {
      const id = toText(row.id)
      if (!isContent(row, id)) continue
      for (const [field, { value, version: at }] of overlays.get(id) ?? []) {
        if (at > since) Object.assign(row, { [field]: value })
      }
    }
    return answer
  }

  onShow(() => failed.forEach((id) => void refresh({ id })))
  onScopeDispose(on('content.updated', refresh))
  onScopeDispose(() => {
    isGone = true
  })

  return { refresh, beginRequest: () => version, applyResult }
}

function likesOf(record: ContentRecord): ContentChanges {
  const { liked, likeCount, commentCount } = reactionsTo(record, currentMemberId())
  const likers = [record.content_like_data, record.content_like].find(Array.isArray)
  return {
    is_user_like: liked,
    like_number: likeCount,
    content_like_data: likers ?? [],
    ...(record.comment_count != null && { comment_count: commentCount }),
  }
}

function commentsOf(answer: unknown): ContentChanges {
  const total = Number(fieldsOf(answer).total ?? NaN)
  return {
    comment: toPage<NonNullable<ContentChanges['comment']>[number]>(answer).items,
    ...(total >= 0 && Number.isFinite(total) && { comment_count: total }),
  }
}
