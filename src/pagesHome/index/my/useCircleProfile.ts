import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import type { Achievement } from '@/services/medals/records'
import { newestOnly } from '@/services/newestOnly'
import { circleUserApi, type CircleProfile, type ReferralUser } from '@/services/people/api'
import { isBlocking } from '@/services/people/blocking'
import { nameOf } from '@/services/people/names'
import { currentMemberId } from '@/services/profile/memberId'
import { entriesOf, firstPresent, toText } from '@/services/values/fields'
import { on } from '@/shell/events'
import { onShow, usePage } from '@/shell/pages/page'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'

export type Circle = ReturnType<typeof useCircleProfile>

const initialState = () => ({
  profile: {} as CircleProfile,
  /** The profile has been read, whatever it says. */
  isKnown: false,
  failure: undefined as unknown,
  /** The member on the page keeps the viewer out. */
  isBlockedByOther: false,
  isBlockedByMe: false,
  inviter: undefined as ReferralUser | undefined,
  referrer: undefined as ReferralUser | undefined,
  /** Missing as long as nobody could tell. */
  medals: undefined as Achievement[] | undefined,
  /** Who brought the member here is known, or can't be. */
  hasExtras: false,
})

/** Whose page it is, and what stands at its head. */
export function useCircleProfile({ id = '', user_type }: PageQuery) {
  const page = usePage()
  const isOfficial = Number(user_type) === 2
  const isMember = computed(() => store.getters['session/authenticated'])
  /** Empty on the member's own page. An official account can have the member's number. */
  const viewedId = computed(() =>
    !isOfficial && isMember.value && Number(id) === Number(currentMemberId()) ? '' : id,
  )

  const state = shallowReactive(initialState())
  const beginProfile = newestOnly()
  const beginExtras = newestOnly()

  /** Hands on a failure, unless that says all by itself. */
  async function readProfile(): Promise<void> {
    const isNewest = beginProfile()
    try {
      const { data } = isOfficial
        ? await circleUserApi.operateDetail({ operation_user_id: id })
        : await circleUserApi.userDetail({ user_id: viewedId.value })
      if (isNewest()) Object.assign(state, { profile: data ?? {}, isKnown: true, isBlockedByOther: false })
    } catch (error) {
      if (!isNewest()) return
      if (!isBlocking(error)) throw error
      state.isBlockedByOther = true
    }
  }

  async function loadProfile(): Promise<void> {
    state.failure = undefined
    try {
      await readProfile()
    } catch (error) {
      state.failure = error
      // Without a profile the head itself says it.
      if (state.isKnown) feedback.failure(error, '加载失败')
    }
  }

  /** Whatever can't be read stays as it was, at first left out. */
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
    state.hasExtras = true
    if (block.status === 'fulfilled') state.isBlockedByMe = Number(block.value?.data?.value) === 2
    if (medals.status === 'fulfilled') state.medals = entriesOf(medals.value.data?.data)
    if (referrals.status === 'rejected') return
    state.inviter = referrals.value.data?.invite_user ?? undefined
    state.referrer = referrals.value.data?.cert_user ?? undefined
  }

  const load = () => Promise.all([loadProfile(), loadExtras()])

  /** For another member, with what is still on its way. */
  function clear(): void {
    beginProfile()
    beginExtras()
    Object.assign(state, initialState())
  }

  /** On the pages above, the viewer may have followed, befriended or blocked whoever this is. */
  onShow(() => {
    if (page.ready && state.isKnown) void Promise.allSettled([readProfile(), loadExtras()])
  })
  onScopeDispose(on('myPage.refresh', loadProfile))

  return reactive({
    state,
    isOfficial,
    isMember,
    viewedId,
    isOwn: computed(() => !isOfficial && !viewedId.value),
    name: computed(() => (state.isKnown ? nameOf(state.profile) : '')),
    /** Of the member or the account on the page, as soon as anything tells it. */
    targetId: computed(() => toText(firstPresent(state.profile.id, viewedId.value, currentMemberId()))),
    load,
    clear,
    loadProfile,
    noteBlock: (isBlocked: boolean) => void (state.isBlockedByMe = isBlocked),
  })
}
