/** What the version check hands to the page that offers the update. */
const initialState = () => ({
  /** 2 while a forced update waits. */
  grade_state: 0,
  updateInfo: null as unknown,
  /** 1 once the page has taken the update. */
  popup_state: 0,
})
type PopupState = ReturnType<typeof initialState>
type Change = { [K in keyof PopupState]: { state: K; data: PopupState[K] } }[keyof PopupState]

function setField(state: PopupState, { state: field, data }: Change): void {
  Object.assign(state, { [field]: data })
}

export const popup = {
  state: initialState,
  mutations: { SET_POPUP_STATE: setField, SET_GRADE_STATE: setField },
}
