/** The browser's history holds one entry for each level of the page stack, with the URLs of the stack. */
export interface PageHistory {
  /** The stack of the current entry; none when the member typed an address. */
  current(): string[] | undefined
  /** The URL in the address bar; empty without one. */
  address(): string
  push(urls: string[]): void
  replace(urls: string[]): void
  /** Moves by that many entries; resolves when the browser is there. */
  go(delta: number): Promise<void>
  /** Called when the member moved. */
  onMove(listener: () => void): void
}

interface Entry {
  stack: string[]
}

/** Browsers forget old entries, and a move to one that is gone is never answered. */
const longestMove = 1000

export function browserHistory(): PageHistory {
  const arrivals: (() => void)[] = []
  const urlOf = (urls: string[]) => `#${urls.at(-1)}`

  return {
    current: () => (window.history.state as Entry | null)?.stack,
    address: () => window.location.hash.slice(1),
    push: (urls) => window.history.pushState({ stack: urls } satisfies Entry, '', urlOf(urls)),
    replace: (urls) =>
      window.history.replaceState({ stack: urls } satisfies Entry, '', urlOf(urls)),
    go: (delta) =>
      new Promise((resolve) => {
        const giveUp = setTimeout(() => arrivals.shift()?.(), longestMove)
        arrivals.push(() => {
          clearTimeout(giveUp)
          resolve()
        })
        window.history.go(delta)
      }),
    onMove: (listener) =>
      window.addEventListener('popstate', () => {
        const arrived = arrivals.shift()
        if (arrived) arrived()
        else listener()
      }),
  }
}
