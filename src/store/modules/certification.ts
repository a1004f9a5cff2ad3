import { userApi, type CertificationDetail } from '@/services/profile/userApi'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import type { AppStore } from '@/store'

const approvedStatus = 2

const initialState = () => ({
  detail: null as CertificationDetail | null,
  /** Loaded at least once. */
  loaded: false,
  loadedAt: 0,
})
type CertificationState = ReturnType<typeof initialState>

const load = sharedInSession(async (store: AppStore) => {
  const isCurrent = noteSession()
  const { data } = await userApi.certification()
  if (isCurrent()) store.commit('certification/SET_DETAIL', data ?? {})
  return data
})

export const certification = {
  state: initialState,
  getters: {
    approved: ({ detail }: CertificationState) => Number(detail?.status) === approvedStatus,
  },
  mutations: {
    SET_DETAIL(state: CertificationState, detail: CertificationDetail) {
      Object.assign(state, { detail, loaded: true, loadedAt: Date.now() })
    },
    RESET(state: CertificationState) {
      Object.assign(state, initialState())
    },
  },
  actions: {
    load: (store: AppStore): Promise<CertificationDetail | null> => load(store),
  },
}
