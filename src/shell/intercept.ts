interface CallHooks<A> {
  /** Gives the argument that the call is made with. */
  before?(argument: A): A
  /** Sees a failure, which reaches the caller all the same. */
  failed?(error: unknown): void
}

interface InterceptableCall<A, R> {
  (argument: A): Promise<R>
  intercept(hooks: CallHooks<A>): void
}

/** Lets others add hooks around every call of a function, whoever calls it. */
export function interceptable<A, R>(call: (argument: A) => Promise<R>): InterceptableCall<A, R> {
  const added: CallHooks<A>[] = []

  async function intercepted(argument: A): Promise<R> {
    try {
      return await call(added.reduce((given, { before }) => before?.(given) ?? given, argument))
    } catch (error) {
      for (const { failed } of added) failed?.(error)
      throw error
    }
  }

  return Object.assign(intercepted, {
    intercept: (hooks: CallHooks<A>) => void added.push(hooks),
  })
}
