import { userApi } from '@/services/profile/userApi'
import { noteSession } from '@/services/sessionGeneration'
import { fieldsOf } from '@/services/values/fields'
import type { AppStore } from '@/store'

const initialState = () => ({ items: [] as string[], loaded: false })
type PermissionState = ReturnType<typeof initialState>

export const permission = {
  state: initialState,
  getters: {
    has:
      ({ items }: PermissionState) =>
      (key: string) =>
        items.includes(key),
  },
  mutations: {
    SET_ITEMS(state: PermissionState, items: unknown) {
      state.items = Array.isArray(items) ? items : []
      state.loaded = true
    },
    RESET(state: PermissionState) {
      Object.assign(state, initialState())
    },
  },
  actions: {
    async load(store: AppStore): Promise<void> {
      const isCurrent = noteSession()
      const { data } = await userApi.permissions()
      const { permissions, list } = fieldsOf(data)
      const items = [data, permissions, list].find(Array.isArray)
      if (isCurrent()) store.commit('permission/SET_ITEMS', items)
    },
  },
}
