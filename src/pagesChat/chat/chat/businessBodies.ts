import type { BusinessCardMessageBody, GoodsCardMessageBody } from '@/services/im/bodies'
import { goodsConsultDraft } from '@/services/goods/consult'
import { avatarUrlOf } from '@/services/media/records'
import { currentMemberId } from '@/services/profile/memberId'
import { fieldsOf, firstPresent, toText, type Numeric } from '@/services/values/fields'
import { store } from '@/store'

/** The member's own card, as others get it. */
export function buildMyBusinessCard(): BusinessCardMessageBody {
  const profile = fieldsOf(store.state.user.profile ?? store.state.user.center)
  const company = fieldsOf(profile.company)
  return {
    version: 2,
    userId: currentMemberId(),
    name: toText(firstPresent(profile.name, profile.nickname)) || 'Tavlo用户',
    avatar: avatarUrlOf(profile),
    company: toText(firstPresent(company.company_name, profile.company_name)),
    position: toText(firstPresent(company.job_name, profile.job_name)),
  }
}

export function goodsCardOf(goods: object): GoodsCardMessageBody {
  const { id, title, description, price, image, path } = goodsConsultDraft(goods).payload
  return {
    version: 1,
    goodsId: toText(id),
    title: toText(title),
    description: toText(description),
    price: price as Numeric,
    image: toText(image),
    path: toText(fieldsOf(goods).path || path),
  }
}
