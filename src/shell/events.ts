/**
 * The app-wide events, each with the payload that its listeners get. Whoever owns an event declares it:
 * `declare module '@/shell/events' { interface AppEvents { 'home.refresh': undefined } }`
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppEvents {}

export type AppEventName = keyof AppEvents
type Listener<N extends AppEventName> = (payload: AppEvents[N]) => void
type PayloadOf<N extends AppEventName> = undefined extends AppEvents[N]
  ? [payload?: AppEvents[N]]
  : [payload: AppEvents[N]]

const listeners = new Map<string, Set<(payload: unknown) => void>>()

/** Listens until the returned function is called. */
export function on<N extends AppEventName>(name: N, listener: Listener<N>): () => void {
  const known = listeners.get(name) ?? new Set()
  listeners.set(name, known.add(listener as (payload: unknown) => void))
  return () => off(name, listener)
}

export function off<N extends AppEventName>(name: N, listener: Listener<N>): void {
  listeners.get(name)?.delete(listener as (payload: unknown) => void)
}

/** Calls every listener at once, in the order in which they came. One that throws stops no other. */
export function emit<N extends AppEventName>(name: N, ...[payload]: PayloadOf<N>): void {
  for (const listener of [...(listeners.get(name) ?? [])]) {
    try {
      listener(payload)
    } catch (error) {
      queueMicrotask(() => {
        throw error
      })
    }
  }
}
