import type { ViewportInfo } from '@/services/viewport'

const initialState = () => ({
  backgrounded: false,
  viewportInfo: {} as Partial<ViewportInfo>,
  /** "none" means offline. */
  networkType: 'unknown',
  guestTipClosed: false,
  /** The start-up has finished. */
  bootstrapped: false,
})
type AppState = ReturnType<typeof initialState>

export const app = {
  state: initialState,
  mutations: {
    SET_BACKGROUNDED(state: AppState, backgrounded: boolean) {
      state.backgrounded = backgrounded
    },
    SET_VIEWPORT_INFO(state: AppState, info: Partial<ViewportInfo> | null) {
      state.viewportInfo = info ?? {}
    },
    SET_NETWORK_TYPE(state: AppState, type: string) {
      state.networkType = type || 'unknown'
    },
    SET_GUEST_TIP_CLOSED(state: AppState, closed: boolean) {
      state.guestTipClosed = closed
    },
    SET_BOOTSTRAPPED(state: AppState, bootstrapped: boolean) {
      state.bootstrapped = bootstrapped
    },
  },
}
