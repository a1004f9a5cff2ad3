/**
 * Supplies the functions that the app uses and the oldest phones lack: those with iOS 15, and Android web views
 * of Chromium 100. What is missing here is on the list in eslint.config.js.
 */

function supply(target: object, functions: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in target)) Object.defineProperty(target, name, { value, configurable: true, writable: true })
  }
}

function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index]
}

supply(String.prototype, { at })
supply(Array.prototype, {
  at,
  findLast<T>(this: T[], matches: (item: T) => boolean): T | undefined {
    return this.toReversed().find(matches)
  },
  toReversed<T>(this: T[]): T[] {
    return [...this].reverse()
  },
  toSorted<T>(this: T[], compare?: (one: T, other: T) => number): T[] {
    return [...this].sort(compare)
  },
})

supply(Object, {
  hasOwn: (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name),
})

supply(URL, {
  canParse(address: string, base?: string): boolean {
    try {
      return Boolean(new URL(address, base))
    } catch {
      return false
    }
  },
})

supply(AbortSignal, {
  any(signals: AbortSignal[]): AbortSignal {
    const any = new AbortController()
    const follow = ({ reason }: AbortSignal) => any.abort(reason)
    for (const signal of signals) {
      if (signal.aborted) follow(signal)
      else signal.addEventListener('abort', () => follow(signal), { signal: any.signal })
    }
    return any.signal
  },
  timeout(time: number): AbortSignal {
    const limit = new AbortController()
    setTimeout(() => limit.abort(new DOMException('The time is over.', 'TimeoutError')), time)
    return limit.signal
  },
})

supply(CanvasRenderingContext2D.prototype, {
  /** With one radius for all corners. */
  roundRect(this: CanvasRenderingContext2D, x: number, y: number, width: number, height: number, radius: number) {
    const [right, bottom] = [x + width, y + height]
    this.moveTo(x + radius, y)
    this.arcTo(right, y, right, bottom, radius)
    this.arcTo(right, bottom, x, bottom, radius)
    this.arcTo(x, bottom, x, y, radius)
    this.arcTo(x, y, right, y, radius)
    this.closePath()
  },
})

/** Style sheets see to it that what is inert takes no taps. */
if (!('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
    },
  })
}
