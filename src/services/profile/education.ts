import { fieldsOf, firstPresent, type Id } from '@/services/values/fields'
import type { UserEducation } from './userApi'

/** A member's time at a school, as the forms hold it: "" is what isn't known. */
export interface EducationRecord {
  /** The row's own; a new one has none yet. */
  id?: Id
  /** The school's. */
  education_id: Id
  school_name: string
  logo: string
  type: NonNullable<UserEducation['type']>
  enrollment_year: NonNullable<UserEducation['enrollment_year']>
  graduate_year: NonNullable<UserEducation['graduate_year']>
  major: string
  desc: string
}

/** Reads a row of any server record or page, which names the school itself or in a record of its own. */
export function normalizeEducation(row?: UserEducation | null): EducationRecord {
  const record: UserEducation = fieldsOf(row)
  const school = record.education ?? record.school ?? {}
  const id = record.user_education_id ?? record.id
  return {
    ...(id != null && { id }),
    education_id: firstPresent(record.education_id, record.school_id, school.id) ?? '',
    school_name: firstPresent(record.school_name, school.school_name, school.name) ?? '',
    logo: record.logo || school.logo || '',
    type: record.type ?? '',
    enrollment_year: record.enrollment_year ?? '',
    graduate_year: record.graduate_year ?? '',
    major: record.major ?? '',
    desc: record.desc ?? '',
  }
}
