import { rememberMobile } from '@/services/auth/smsCode'
import { removeAccountDrafts, type DraftType } from '@/services/publish/drafts'
import { storage } from '@/services/storage'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { storedKeys } from '@/shell/storage'
import { store } from '@/store'

const draftTypes: readonly DraftType[] = ['dynamic', 'goods', 'demand', 'activity']

/** The keys of a member's things name them after the family, as in "im:draft:…" and "tv:publish-draft:v1:…". */
const ownerIn = (key: string) => /^(?:[a-z-]+:)+(?:v\d+:)?([^:]+)/.exec(key)?.[1]

/**
 * Removes what this phone keeps of a member who can't come back to it, such as words that were never sent, notices and
 * the number of the sign-in. The ids are theirs in the app and in the chat. Never fails.
 */
export async function forgetOnPhone(ids: readonly string[]): Promise<void> {
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', draftTypes)
  rememberMobile('')
  try {
    // With their pictures and videos.
    for (const id of ids) await removeAccountDrafts(id, draftTypes)
  } catch (error) {
    reportScopedError(error, 'forgetOnPhone')
  }
  const isTheirs = (key: string) => ids.some((id) => id === ownerIn(key))
  storedKeys().filter(isTheirs).forEach(storage.remove)
}
