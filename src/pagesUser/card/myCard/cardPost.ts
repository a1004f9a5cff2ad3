import type { PostCard } from '@/composables/usePostList'
import type { ContentRecord } from '@/services/feed/records'
import { firstPresent, toText } from '@/services/values/fields'
import { cutText, signsOf } from '@/shell/signs'

/** How a post stands on its author's card. */

const longestText = 60
const longestTitle = 30

export const isOnCard = ({ show_on_card }: ContentRecord): boolean => toText(show_on_card) !== '0'

/** What is handed on of a post: not the goods that it shows, whose picture would take its place. */
export function sharedPost({ id, data_type, content, raw }: PostCard): ContentRecord {
  const title = firstPresent(raw.title) ?? cutText(content, longestTitle)
  return { id, data_type, title, content: raw.content, imgs: raw.imgs, videos: raw.videos }
}

/** The beginning of a long text. */
export function beginningOfPost({ content }: Pick<PostCard, 'content'>): string {
  const signs = signsOf(content)
  return signs.length > longestText ? `${signs.slice(0, longestText).join('')}…` : content
}
