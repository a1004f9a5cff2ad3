import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { circleUserApi, type CircleProfile, type MedalRecord, type ReferralUser } from '@/services/people/api'
import { isBlocking } from '@/services/people/blocking'
import { currentMemberId } from '@/services/profile/memberId'
import { newestOnly } from '@/services/sessionGeneration'
import { entriesOf, firstPresent, toText } from '@/services/values/fields'
import { on } from '@/shell/events'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'

export type Circle = ReturnType<typeof useCircleProfile>

/** Whose page it is, and what stands at its head. */
export function useCircleProfile({ id = '', user_type }: PageQuery) {
  const isOfficial = Number(user_type) === 2
  const isMember = computed(() => store.getters['session/authenticated'])
  /** Empty on the member's own page. An official account can have the member's number. */
  const viewedId = computed(() =>
    !isOfficial && isMember.value && Number(id) === Number(currentMemberId()) ? '' : id,
  )

  const state = shallowReactive({
    profile: {} as CircleProfile,
    isLoading: true,
    failure: undefined as unknown,
    /** The member on the page keeps the viewer out. */
    isBlockedByOther: false,
    isBlockedByMe: false,
    inviter: undefined as ReferralUser | undefined,
    referrer: undefined as ReferralUser | undefined,
    /** Missing as long as nobody could tell. */
    medals: undefined as MedalRecord[] | undefined,
    /** Who brought the member here is known, or can't be. */
    hasExtras: false,
  })
  const beginProfile = newestOnly()
  const beginExtras = newestOnly()

  async function loadProfile(): Promise<void> {
    const isNewest = beginProfile()
    state.isLoading = true
    state.failure = undefined
    try {
      const { data } = isOfficial
        ? await circleUserApi.operateDetail({ operation_user_id: id })
        : await circleUserApi.userDetail({ user_id: viewedId.value })
      if (isNewest()) state.profile = data ?? {}
    } catch (error) {
      if (isNewest()) fail(error)
    }
    if (isNewest()) state.isLoading = false
  }

  function fail(error: unknown): void {
    if (isBlocking(error)) {
      state.isBlockedByOther = true
      return
    }
    state.failure = error
    feedback.failure(error, '加载失败')
  }

  /** Whatever can't be read is left out. */
  async function loadExtras(): Promise<void> {
    if (isOfficial) return
    const isNewest = beginExtras()
    const user_id = viewedId.value
    const [block, referrals, medals] = await Promise.allSettled([
      isMember.value && user_id
        ? circleUserApi.blockStatus({ config_user_id: user_id, type: 'user_info' })
        : undefined,
      circleUserApi.referralList({ user_id, limit: 10, page: 1 }),
      circleUserApi.achievements({ page: 1, limit: 5, ...(user_id && { user_id }) }),
    ])
    if (!isNewest()) return
    const { invite_user, cert_user } = valueOf(referrals)?.data ?? {}
    Object.assign(state, {
      isBlockedByMe: Number(valueOf(block)?.data?.value) === 2,
      inviter: invite_user ?? undefined,
      referrer: cert_user ?? undefined,
      medals: medals.status === 'fulfilled' ? entriesOf(medals.value.data?.data) : undefined,
      hasExtras: true,
    })
  }

  onScopeDispose(on('myPage.refresh', loadProfile))
  onScopeDispose(on("userInfo's message is change", loadProfile))

  return reactive({
    state,
    isOfficial,
    isMember,
    viewedId,
    isOwn: computed(() => !isOfficial && !viewedId.value),
    /** Of the member or the account on the page, as soon as anything tells it. */
    targetId: computed(() => toText(firstPresent(state.profile.id, viewedId.value, currentMemberId()))),
    loadProfile,
    loadExtras,
    noteBlock: (isBlocked: boolean) => void (state.isBlockedByMe = isBlocked),
  })
}

function valueOf<T>(result: PromiseSettledResult<T>): T | undefined {
  return result.status === 'fulfilled' ? result.value : undefined
}
