import { isIosEngine } from '../engine'

/**
 * The browser's history holds one entry for each level of the page stack, with the URLs of the stack. Below
 * the first page lies a spare entry with an empty stack: a back press there reaches the app, which may have a
 * popup to close.
 */
export interface PageHistory {
  /** The stack of the current entry; none when the member typed an address. */
  current(): string[] | undefined
  /** The URL in the address bar; empty without one. */
  address(): string
  push(urls: string[]): void
  replace(urls: string[]): void
  /** Moves by that many entries; resolves when the browser is there. */
  go(delta: number): Promise<void>
  /** Lets the member out from the spare entry. */
  leave(urls: string[]): void
  /** Called when the member moved; tells whether the browser has shown the other page sliding in. */
  onMove(listener: (wasShown: boolean) => void): void
}

interface Entry {
  stack: string[]
  isAboveSpare?: boolean
}

/** Browsers forget old entries, and a move to one that is gone is never answered. */
const longestMove = 1000

export function browserHistory(): PageHistory {
  const arrivals: (() => void)[] = []
  const urlOf = (urls: string[]) => `#${urls.at(-1)}`
  const currentEntry = () => window.history.state as Entry | null
  const replace = (entry: Entry) => window.history.replaceState(entry, '', urlOf(entry.stack))

  /** Browsers pass over entries that were added before the member touched the page. */
  function addSpare(): void {
    const entry = currentEntry()
    if (entry?.stack.length !== 1 || entry.isAboveSpare) return
    window.history.replaceState({ stack: [] } satisfies Entry, '')
    window.history.pushState({ ...entry, isAboveSpare: true } satisfies Entry, '')
  }
  window.addEventListener('click', addSpare, { capture: true })

  return {
    current: () => currentEntry()?.stack,
    address: () => window.location.hash.slice(1),
    push: (urls) => window.history.pushState({ stack: urls } satisfies Entry, '', urlOf(urls)),
    replace: (urls) => replace({ ...currentEntry(), stack: urls }),
    leave: (urls) => {
      // Where nothing lies below, the member stays, and the next press closes the app.
      replace({ stack: urls })
      window.history.back()
    },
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
      window.addEventListener('popstate', ({ hasUAVisualTransition }) => {
        const arrived = arrivals.shift()
        if (arrived) arrived()
        // Older iPhones don't tell, and are swiped.
        else listener(hasUAVisualTransition ?? isIosEngine())
      }),
  }
}
