import { presetImageUrl } from '@/services/media/imageUrls'
import { mediaUrlOf, type MediaValue } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import type { AvatarUser, PersonRecord } from '@/services/people/records'
import { firstPresent, type Id } from '@/services/values/fields'
import type { CommentRecord, ContentRecord } from './records'

/** What posts and their comments have in common where they are shown alone. */

export interface DetailPerson extends AvatarUser {
  id: Id
  name: string
  avatar: string
  companyName: string
  jobName: string
}

/** Who wrote a post or a comment. Badges may stand in its record or in the person's. */
export function personOf(record: ContentRecord | CommentRecord, person: PersonRecord) {
  return {
    id: firstPresent(person.id, record.user_id) ?? '',
    name: nameOf(person),
    avatar: presetImageUrl(firstMediaUrl(person.icon, person.avatar), 'avatar90'),
    user_achievement: record.user_achievement || person.user_achievement || {},
    is_auth: firstPresent(record.is_auth, person.is_auth) ?? 0,
  }
}

type Picture = MediaValue | null | undefined

/** The first picture with an address; of a list only its first one counts. */
export function firstMediaUrl(...values: (Picture | Picture[])[]): string {
  return values.map((value) => mediaUrlOf(Array.isArray(value) ? value[0] : value)).find(Boolean) ?? ''
}
