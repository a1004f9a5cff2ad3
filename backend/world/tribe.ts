/** A member's application to a tribe, which shares a hobby or a home town, or to found one. */
export interface TribeApplication {
  id: number
  user_id: number
  wants: 'join' | 'create'
  /** None when it was given up. */
  tribe?: { logo: string; name: string }
  tags: string[]
  /** Why the member wants to join, or what the new tribe is about. */
  desc: string
  /** 0 waits, 1 accepted, 2 refused. */
  status: 0 | 1 | 2
  /** Why it was refused. */
  audit_desc: string
  updated_at: string
}
