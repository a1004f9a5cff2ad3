import type { BusinessCardMessageBody } from '@/services/im/bodies'
import { avatarUrlOf } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { currentMemberId } from '@/services/profile/memberId'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'
import { store } from '@/store'

/** The member's own card, as others get it. */
export function buildMyBusinessCard(): BusinessCardMessageBody {
  const profile = fieldsOf(store.state.user.profile ?? store.state.user.center)
  const company = fieldsOf(profile.company)
  return {
    version: 2,
    userId: currentMemberId(),
    name: nameOf(profile),
    avatar: avatarUrlOf(profile),
    company: toText(firstPresent(company.company_name, profile.company_name)),
    position: toText(firstPresent(company.job_name, profile.job_name)),
  }
}
