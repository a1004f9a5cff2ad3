import type { PostCard } from '@/composables/usePostList'
import { extraLetters } from '@/services/feed/wideLines'
import { formatServerDate, parseDate } from '@/services/values/dates'
import type { Id } from '@/services/values/fields'
import { textDisplayWidth } from '@/services/values/texts'

/** How a member's posts are laid out as a diary. */

/** The years that begin in a list, by the id of their first post. Posts of today stand above the first year. */
export function yearsIn(posts: readonly Pick<PostCard, 'id' | 'raw'>[], today = formatServerDate()): Map<Id, number> {
  const years = new Map<Id, number>()
  const known = new Set<number>()
  for (const { id, raw } of posts) {
    const date = formatServerDate(parseDate(raw.created_at))
    const year = Number(date.slice(0, 4))
    if (!id || !year || known.has(year) || date === today) continue
    known.add(year)
    years.set(id, year)
  }
  return years
}

/** What a post says. Activities and demands name only in their title what they are about. */
export function textOfPost({ title, content }: Pick<PostCard, 'title' | 'content'>): string {
  return content.startsWith(title) ? content : [title, content].filter(Boolean).join('\n')
}

export const foldedLines = 3

/** The letters of a phone's line, two for a Chinese one, beside so many blocks of pictures and videos. */
const lineWidths = [40, 28, 16] as const

/** Whether a text needs more lines than a folded one has. */
export function isLongPost({ content, images, videos }: Pick<PostCard, 'content' | 'images' | 'videos'>): boolean {
  const width = lineWidths[images.length && videos.length ? 2 : images.length || videos.length ? 1 : 0] + extraLetters()
  const lines = content.split('\n').map((line) => Math.max(1, Math.ceil(textDisplayWidth(line) / width)))
  return lines.reduce((sum, count) => sum + count, 0) > foldedLines
}
