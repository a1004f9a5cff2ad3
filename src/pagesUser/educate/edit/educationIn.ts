import { normalizeEducation, type EducationRecord } from '@/services/profile/education'
import type { UserEducation } from '@/services/profile/userApi'

/** The education that a link carries as JSON, or nothing when it can't be read. Some links encode it twice. */
export function educationIn(text: string): EducationRecord | undefined {
  const row = parsed(text) ?? parsed(decoded(text))
  return row && normalizeEducation(row)
}

function parsed(text: string): UserEducation | undefined {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return ''
  }
}
