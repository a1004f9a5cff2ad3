import type { Region } from '@/services/catalog/api'

/** What pages of the registration hand to the page that opened them. */
const initialState = () => ({ registerRegion: null as Region[] | null })
type RegisterState = ReturnType<typeof initialState>

export const register = {
  state: initialState,
  mutations: {
    SET_REGISTER_STATE<K extends keyof RegisterState>(
      state: RegisterState,
      { state: field, data }: { state: K; data: RegisterState[K] },
    ) {
      state[field] = data
    },
  },
}
