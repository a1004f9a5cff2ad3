import { contentApi } from '@/services/feed/contentApi'
import { formatServerTime } from '@/services/values/dates'
import { fieldsOf } from '@/services/values/fields'
import type { AppStore } from '@/store'

/** Good news, rewards and the mall. */
export type RedDotType = 'tel' | 'car' | 'p'
const redDotTypes: readonly RedDotType[] = ['tel', 'car', 'p']

const longAgo = '2023-01-01 00:00:00'

/** What is new behind each shortcut of the home page since it was last opened. */
const initialState = () => ({
  telNum: 0,
  carNum: 0,
  pNum: 0,
  telDate: longAgo,
  carDate: longAgo,
  pDate: longAgo,
  activityRedDot: false,
  activityDate: longAgo,
})
type RedDotState = ReturnType<typeof initialState>

export const indexRedDot = {
  state: initialState,
  mutations: {
    setRedDotNumber(state: RedDotState, { type, num }: { type: RedDotType; num: unknown }) {
      if (redDotTypes.includes(type)) state[`${type}Num`] = Number(num) || 0
    },
    consumeDot(state: RedDotState, type: RedDotType) {
      if (!redDotTypes.includes(type)) return
      state[`${type}Date`] = formatServerTime()
      state[`${type}Num`] = 0
    },
    setActivityRedDot(state: RedDotState, isRed: unknown) {
      state.activityRedDot = Boolean(isRed)
    },
    consumeActivityDot(state: RedDotState) {
      state.activityDate = formatServerTime()
      state.activityRedDot = false
    },
  },
  /** Red dots are a nicety: what fails keeps its old value. */
  actions: {
    async fetchRedDotNum(store: AppStore, type: RedDotType): Promise<void> {
      const since = () => store.state.indexRedDot[`${type}Date`]
      const date = since()
      const answer = await contentApi.redDotNum(date).catch(() => null)
      // Who has opened the shortcut meanwhile has seen what was new.
      if (!answer || date !== since()) return
      const num = fieldsOf(answer.data)[`${type}Num`]
      store.commit('indexRedDot/setRedDotNumber', { type, num })
    },
    async fetchActivityRedDot(store: AppStore): Promise<void> {
      const since = () => store.state.indexRedDot.activityDate
      const date = since()
      const query = { date, show_position: 'tavlo_document' }
      const answer = await contentApi.activityRedDot(query).catch(() => null)
      if (!answer || date !== since()) return
      store.commit('indexRedDot/setActivityRedDot', fieldsOf(answer.data).is_red)
    },
    async fetchAll(store: AppStore): Promise<void> {
      await Promise.all([
        ...redDotTypes.map((type) => store.dispatch('indexRedDot/fetchRedDotNum', type)),
        store.dispatch('indexRedDot/fetchActivityRedDot'),
      ])
    },
  },
}
