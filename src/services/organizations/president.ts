/*
 * Turns a normalised organisation detail into the facts about its president, opens that person's
 * profile, and picks the rules for presidents out of a server answer. toPresidentView prefers the
 * president's own entry to what the organisation says, field by field. Its userId is what
 * openPresidentProfile goes by later: 0 ends in a toast instead of a page.
 */
import { openContactProfile } from '@/services/contacts/pages'
import { feedback } from '@/services/feedback/feedback'
import { presetImageUrl } from '@/services/media/imageUrls'
import { givenNameOf } from '@/services/people/names'
import { firstPresent, type Id } from '@/services/values/fields'
import { presidentOf, type OrganizationDetail, type OrganizationDetailRecord } from './detail'
import { firstImageUrl } from './pictures'

/** Who presides over an organisation. */
export interface PresidentView {
  /** 0 for somebody who is no member of the platform. */
  userId: Id
  name: string
  companyName: string
  job: string
  /** The organisation's name. */
  title: string
  avatar: string
  originalAvatar: string
  descriptionHtml: string
}

export function toPresidentView(detail: OrganizationDetail): PresidentView {
  const entry = presidentOf(detail.raw)
  const originalAvatar = firstImageUrl(entry.user?.icon, detail.originalUserIcon)
  // The name needs || because givenNameOf answers "" for somebody without a name, which ?? would
  // keep.
  return {
    userId: firstPresent(entry.user_id, entry.user?.id) ?? 0,
    name: givenNameOf(entry.user) || detail.userName || '--',
    companyName: firstPresent(entry.company_name, detail.companyName) ?? '',
    job: firstPresent(entry.user_job, entry.job, detail.userJob) ?? '',
    title: detail.title,
    avatar: presetImageUrl(originalAvatar, 'presidentAvatar'),
    originalAvatar,
    descriptionHtml: detail.presidentDescHtml,
  }
}

export async function openPresidentProfile({ userId }: PresidentView): Promise<void> {
  // Number makes 0 of "0" and "", and NaN of text that is no number, so each of these stops here.
  if (!Number(userId)) return feedback.toast('该会长暂未入驻')
  await openContactProfile({ userId })
}

/** The rules for presidents, as HTML; the server sends them alone or in the branch's record. */
export function readRules(branch: OrganizationDetailRecord | string | null | undefined): string {
  if (typeof branch === 'string') return branch
  const { president_rule, rule, desc } = branch ?? {}
  // typeof null is "object" as well, so a null desc needs the ?. to get through.
  return firstPresent(president_rule, rule, typeof desc === 'object' ? desc?.desc : desc) ?? ''
}
