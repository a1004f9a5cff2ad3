import { presetImageUrl } from '@/services/media/imageUrls'
import { avatarUrlOf } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import type { PersonRecord } from '@/services/people/records'
import { fieldsOf, firstPresent, type Fields, type Id } from '@/services/values/fields'

/** People who signed up for an activity. */

type ApplicantPerson = PersonRecord & Fields<{ job: string }>
export type ApplicantRecord = ApplicantPerson & Fields<{ user: ApplicantPerson }>

export interface Applicant {
  applyId: Id
  id: Id
  name: string
  job: string
  companyName: string
  avatar: string
}

/** Reads a list, or a record that keeps the same entries under any keys. */
export function toApplicants(list: unknown): Applicant[] {
  return Object.values(fieldsOf(list)).map((entry) => toApplicant(fieldsOf(entry)))
}

function toApplicant(entry: ApplicantRecord): Applicant {
  const person = entry.user ?? entry
  return {
    applyId: firstPresent(entry.id) ?? '',
    id: firstPresent(entry.user_id, person.id) ?? '',
    name: nameOf(person),
    job: firstPresent(entry.job, person.job) ?? '',
    companyName: firstPresent(entry.company_name, person.company_name) ?? '',
    avatar: presetImageUrl(avatarUrlOf(person), 'avatar90'),
  }
}
