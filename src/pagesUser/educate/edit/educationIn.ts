import { normalizeEducation, type EducationRecord } from '@/services/profile/education'
import type { UserEducation } from '@/services/profile/userApi'
import { safeDecodeURIComponent } from '@/services/share/pageParams'
import { parseJson } from '@/services/values/fields'

/** The education that a link carries as JSON, or nothing when it can't be read. Some links encode it twice. */
export function educationIn(text: string): EducationRecord | undefined {
  const row = (parseJson(text) ?? parseJson(safeDecodeURIComponent(text))) as UserEducation | undefined
  return row && normalizeEducation(row)
}
