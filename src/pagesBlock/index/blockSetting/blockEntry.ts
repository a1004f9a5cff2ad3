import { presetImageUrl } from '@/services/media/imageUrls'
import type { BlockRecord } from '@/services/people/api'
import { givenNameOf } from '@/services/people/names'
import { toText, type Id } from '@/services/values/fields'
import { placeNames } from '@/services/values/places'

/** Somebody whom the member keeps out. */
export interface BlockEntry {
  /** Of the block. */
  id: Id
  userId?: Id | null
  name: string
  avatar: string
  /** They may not write to the member; otherwise they don't see who the member is. */
  isChat: boolean
  work: string
  place: string
}

export function toBlockEntry({ id, type, config_user, company }: BlockRecord): BlockEntry {
  const { company_name, job_name, province, city } = company ?? {}
  return {
    id: id ?? '',
    userId: config_user?.id,
    name: givenNameOf(config_user) || '未知用户',
    avatar: presetImageUrl(toText(config_user?.icon), 'avatar120'),
    isChat: type !== 'user_info',
    work: [company_name, job_name].filter(Boolean).join(' ') || '暂无公司信息',
    place: placeNames(province, city).join('') || '暂无地址信息',
  }
}
