import { newestOnly } from '@/services/newestOnly'
import {
  userApi,
  type ProfileCheck,
  type UserCenter,
  type UserCompany,
  type UserProfile,
} from '@/services/profile/userApi'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import type { AppStore } from '@/store'

const initialState = () => ({
  profile: null as UserProfile | null,
  center: null as UserCenter | null,
  company: null as UserCompany | null,
  profileCheck: null as ProfileCheck | null,
  profileCheckLoadedAt: 0,
  count: 0,
})
type UserState = ReturnType<typeof initialState>

const beginCenter = newestOnly()
const beginProfile = newestOnly()
const beginCompany = newestOnly()

const loadProfileCheck = sharedInSession(async (store: AppStore) => {
  const isCurrent = noteSession()
  const { data } = await userApi.checkProfile()
  if (isCurrent()) store.commit('user/SET_PROFILE_CHECK', data)
  return data
})

export const user = {
  state: initialState,
  mutations: {
    SET_PROFILE(state: UserState, profile: UserProfile | null) {
      state.profile = profile
    },
    SET_CENTER(state: UserState, center: UserCenter | null) {
      state.center = center
    },
    SET_COMPANY(state: UserState, company: UserCompany | null) {
      state.company = company
    },
    SET_PROFILE_CHECK(state: UserState, check: ProfileCheck | null) {
      state.profileCheck = check
      state.profileCheckLoadedAt = Date.now()
    },
    SET_COUNT(state: UserState, count: unknown) {
      state.count = Number(count) || 0
    },
    RESET(state: UserState) {
      Object.assign(state, initialState())
    },
  },
  actions: {
    async loadProfile(store: AppStore): Promise<UserProfile | null> {
      const [isCurrent, isNewest] = [noteSession(), beginProfile()]
      const { data } = await userApi.profile()
      // Forms save what they don't show as the store has it: a late answer would bring back what was changed since.
      const isWanted = isNewest() || !store.state.user.profile
      if (isCurrent() && isWanted) store.commit('user/SET_PROFILE', data)
      return data
    },

    /** Points, ranks and tags change while the app runs. */
    async loadCenter(store: AppStore): Promise<void> {
      const [isCurrent, isNewest] = [noteSession(), beginCenter()]
      const { data } = await userApi.center()
      const isWanted = isNewest() || !store.state.user.center
      if (isCurrent() && isWanted) store.commit('user/SET_CENTER', data)
    },

    loadProfileCheck: (store: AppStore): Promise<ProfileCheck | null> => loadProfileCheck(store),

    async checkNeedInfo(store: AppStore): Promise<boolean> {
      const check = await store.dispatch('user/loadProfileCheck')
      return Boolean(check?.need_type_in_info)
    },

    /** Reads everything about the member at once; what fails keeps its old value. */
    async loadAfterLogin(
      store: AppStore,
      { includeProfile = true }: { includeProfile?: boolean } = {},
    ): Promise<PromiseSettledResult<unknown>[]> {
      const [isCurrent, isNewest] = [noteSession(), beginCompany()]
      const outcomes = await Promise.allSettled([
        includeProfile ? store.dispatch('user/loadProfile') : null,
        store.dispatch('user/loadCenter'),
        userApi.company(),
        store.dispatch('user/loadProfileCheck'),
        userApi.count(),
        store.dispatch('certification/load'),
        store.dispatch('permission/load'),
      ])
      if (!isCurrent()) return outcomes
      const [, , company, , count] = outcomes
      const isWanted = isNewest() || !store.state.user.company
      if (company.status === 'fulfilled' && isWanted) store.commit('user/SET_COMPANY', company.value.data)
      if (count.status === 'fulfilled') store.commit('user/SET_COUNT', count.value.data)
      return outcomes
    },
  },
}
