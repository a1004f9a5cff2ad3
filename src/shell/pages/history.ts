/** The browser's history holds one entry for each level of the page stack, with the URLs of the stack. */
export interface PageHistory {
  /** The stack of the current entry: after a reload more than one URL, after a typed address just that one. */
  current(): string[]
  push(urls: string[]): void
  replace(urls: string[]): void
  /** Moves by that many entries; resolves when the browser is there. */
  go(delta: number): Promise<void>
  /** Called when somebody else moved: the member, or an address typed over the page's. */
  onMove(listener: (urls: string[], known: boolean) => void): void
}

interface Entry {
  stack: string[]
}

/** Browsers forget old entries, and a move to one that is gone is never answered. */
const longestMove = 1000

export function browserHistory(): PageHistory {
  const arrivals: (() => void)[] = []
  const address = (urls: string[]) => `#${urls.at(-1)}`
  const known = () => (window.history.state as Entry | null)?.stack

  const current = () => {
    const typed = window.location.hash.slice(1)
    return known() ?? (typed ? [typed] : [])
  }

  return {
    current,
    push: (urls) => window.history.pushState({ stack: urls } satisfies Entry, '', address(urls)),
    replace: (urls) =>
      window.history.replaceState({ stack: urls } satisfies Entry, '', address(urls)),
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
        else listener(current(), known() !== undefined)
      }),
  }
}
