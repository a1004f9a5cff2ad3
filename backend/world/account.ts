/** An account of the platform itself, shown as `operate_user` where a member would be `user`. */
export interface OfficialAccount {
  id: number
  name: string
  icon: string
  /** 1 activities, 2 demands, 3 learning, 4 tribes, 5 general. */
  type: 1 | 2 | 3 | 4 | 5
}

/** Some screens open an account by its id alone, so no member may ever have the same one. */
export const firstAccountId = 900_001
