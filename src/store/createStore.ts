import { computed, reactive } from 'vue'

/**
 * A module is a plain table: its first state, getters and mutations that are given the state, and
 * actions that are given the whole store. Actions state what they return, since the store's type is
 * made of theirs.
 */
interface StoreModule {
  state: () => object
  getters?: Record<string, (state: never) => unknown>
  mutations: Record<string, (state: never, payload: never) => void>
  actions?: Record<string, (store: never, payload: never) => Promise<unknown>>
}
type Part = 'getters' | 'mutations' | 'actions'

/** The names of all modules' entries in full, such as "session/SET_SESSION". */
type NameOf<M, P extends Part> = {
  [K in keyof M & string]: M[K] extends Record<P, infer E> ? `${K}/${keyof E & string}` : never
}[keyof M & string]
type EntryOf<M, P extends Part, N> = N extends `${infer K}/${infer E}`
  ? K extends keyof M
    ? M[K] extends Record<P, Record<E, infer F>>
      ? F
      : never
    : never
  : never
type PayloadOf<F> = F extends (first: never, ...payload: infer P) => unknown ? P : never
type AnswerOf<F> = F extends (...args: never[]) => infer A ? A : never
type StateOf<T> = T extends { state: () => infer S } ? Readonly<S> : never

export interface Store<M> {
  readonly state: { readonly [K in keyof M]: StateOf<M[K]> }
  readonly getters: { readonly [N in NameOf<M, 'getters'>]: AnswerOf<EntryOf<M, 'getters', N>> }
  commit<N extends NameOf<M, 'mutations'>>(
    name: N,
    ...payload: PayloadOf<EntryOf<M, 'mutations', N>>
  ): void
  dispatch<N extends NameOf<M, 'actions'>>(
    name: N,
    ...payload: PayloadOf<EntryOf<M, 'actions', N>>
  ): AnswerOf<EntryOf<M, 'actions', N>>
}

/** Given the state of a new store; what it returns runs after every mutation. */
export type StorePlugin = (state: Record<string, object>) => () => void

export function createStore<M extends Record<string, StoreModule>>(
  modules: M,
  plugins: StorePlugin[] = [],
): Store<M> {
  const state: Record<string, object> = reactive({})
  const getters = {}
  for (const [name, module] of Object.entries(modules)) {
    state[name] = module.state()
    for (const [key, getter] of Object.entries(module.getters ?? {})) {
      const value = computed(() => getter(state[name] as never))
      Object.defineProperty(getters, `${name}/${key}`, { get: () => value.value })
    }
  }
  const afterMutation = plugins.map((plugin) => plugin(state))

  const store = {
    state,
    getters,
    commit(path: string, payload: unknown): void {
      const [name, key] = split(path)
      modules[name]!.mutations[key]!(state[name] as never, payload as never)
      afterMutation.forEach((run) => run())
    },
    dispatch(path: string, payload: unknown): Promise<unknown> {
      const [name, key] = split(path)
      return modules[name]!.actions![key]!(store as never, payload as never)
    },
  }
  return store as unknown as Store<M>
}

const split = (path: string) => path.split('/') as [name: string, key: string]
