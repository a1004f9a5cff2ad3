/*
 * Reads the friends for a new group or an invitation and keeps the choice among them. Nothing is
 * read until load is called; it gets the chat ready, then reads the members of an existing group,
 * then takes the friends batch by batch. Each load checks after every wait that it is still the
 * newest and that the session is the same, and otherwise stops. A change of account empties
 * everything, and leaving the page makes a running load out of date.
 */
import { computed, reactive, watch } from 'vue'
import type { ImUserId } from '@/chat'
import { failureText } from '@/services/feedback/feedback'
import { imService } from '@/services/im'
import { groupMemberIds } from '@/services/im/changes'
import { withChatTimeout } from '@/services/im/deadline'
import type { GroupFriend } from '@/services/im/groupFriends'
import { isSignedIn } from '@/services/im/initialize'
import { newestOnly } from '@/services/newestOnly'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'
import { onUnload, usePage } from '@/shell/pages/page'

const tooLate = '群聊好友加载超时，请重试'
const isSomebodyElse = '登录状态已变化，请重新进入'

/** The friends that the member can put into a group, and those who were chosen. */
export function useGroupFriends(groupId: string) {
  const { route } = usePage()
  const state = reactive({
    /** Nobody can be shown yet. */
    loading: true,
    /** More may come. */
    initializing: true,
    loadError: '',
    friendData: [] as GroupFriend[],
    groupMemberUid: new Set<ImUserId>(),
    /** In the order of choice. */
    checkFriendIds: [] as ImUserId[],
  })
  /** Chosen before the friends were read again, and not among those that have come since. */
  let missing: readonly ImUserId[] = []
  const begin = newestOnly()

  /** Chooses again whom `keep` names. */
  async function load(keep: readonly ImUserId[] = []): Promise<void> {
    const [isNewest, isSameSession] = [begin(), noteSession()]
    let hasEnded = false
    const isCurrent = () => !hasEnded && isNewest() && isSameSession()
    empty()
    // Must follow empty, which clears missing too.
    missing = keep
    Object.assign(state, { loading: true, initializing: true, loadError: '' })

    function onBatch(friends: GroupFriend[]): void {
      state.friendData.push(...friends)
      const come = friends.map(({ _id }) => _id)
      // Friends chosen earlier are chosen again as they come, except those who have joined the
      // group since. This needs the members to be read before the first batch.
      state.checkFriendIds.push(...come.filter((id) => missing.includes(id) && !state.groupMemberUid.has(id)))
      missing = missing.filter((id) => !come.includes(id))
      state.loading = false
    }

    let stage = 'loginIm'
    async function loadAll(): Promise<void> {
      await withChatTimeout(imService.ensureReady)
      if (!isCurrent()) return
      if (groupId) {
        stage = 'loadExistingMembers'
        const members = await groupMemberIds(groupId, isCurrent)
        if (!isCurrent()) return
        // Set only after the check, or an overtaken load would mix its members into a newer one.
        state.groupMemberUid = members
      }
      stage = 'loadSelectableFriends'
      await imService.groupFriends({ isCurrent, onBatch })
    }

    try {
      await loadAll()
    } catch (error) {
      // The failure of an outdated load is neither shown nor reported; finally still runs.
      if (!isCurrent()) return
      state.loadError = /timeout|超时/i.test(String(error)) ? tooLate : failureText(error, '群聊好友列表加载失败')
      const context = { page: route, operation: 'initializeCreateGroup', stage, isInvite: groupId !== '' }
      appMonitor.reportError(error, context)
    } finally {
      // From here on isCurrent is false, so whatever still holds it learns that this load is over.
      hasEnded = true
      // A load that was overtaken leaves the flags to the newer one.
      if (isNewest()) {
        if (!isSameSession()) state.loadError = isSomebodyElse
        state.loading = state.initializing = false
      }
    }
  }

  function empty(): void {
    state.friendData = []
    state.groupMemberUid = new Set()
    state.checkFriendIds = []
    missing = []
  }

  // Empty for a guest, so signing out changes it just as another account does.
  const ownerUserId = computed(() => (isSignedIn() ? currentMemberId() : ''))
  watch(ownerUserId, () => {
    // Called for its effect alone: a running load is no longer the newest and won't touch the
    // state set below.
    begin()
    empty()
    Object.assign(state, { loading: false, initializing: false, loadError: isSomebodyElse })
  })
  onUnload(begin)

  function checkboxChange(id: ImUserId): void {
    const friend = state.friendData.find(({ _id }) => _id === id)
    if (!friend || friend.unavailable || state.groupMemberUid.has(id)) return
    const others = state.checkFriendIds.filter((other) => other !== id)
    // A shorter list means that the friend was chosen and is now taken out; otherwise the friend
    // goes to the end, which keeps the order of choice.
    state.checkFriendIds = others.length < state.checkFriendIds.length ? others : [...others, id]
  }

  // Includes those still missing: if Ben was chosen and a reload fails before he comes, he is in
  // missing alone, and the next reload still asks for him.
  return { state, load, retryFriends: () => load([...state.checkFriendIds, ...missing]), checkboxChange }
}
