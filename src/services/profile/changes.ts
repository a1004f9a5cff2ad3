/** Which page sent the member to the form of the profile, and is returned to. */
export type ProfileSource = 'certification' | 'myCard' | 'mine'

export interface ProfileChange {
  /** Empty when nobody sent the member there. */
  source: ProfileSource | ''
  /** "profile-supplemented" by the card page itself, which asked for what was missing. */
  action: 'profile-completed' | 'profile-supplemented'
}

declare module '@/shell/events' {
  interface AppEvents {
    /**
     * The member's own profile or certification has changed, and the store may not know it yet. Only a saved
     * profile says what happened.
     */
    "userInfo's message is change": ProfileChange | undefined
  }
}
