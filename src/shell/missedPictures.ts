import { isOnline, onNetworkChange } from './network'

/** Pictures that were asked for while the phone had no network, with their addresses. */
const missed = new Map<HTMLImageElement, string>()

/** For each address that has failed though there was a network, whether it comes after all. */
const lost = new Map<string, Promise<boolean>>()
/** Milliseconds after which it is asked for again. */
const pauses = [1000, 6000, 25_000]

/**
 * Asks for them again once there is a network. Until then none has failed: whoever hears of a failure shows something
 * else in its place, and goes on doing so.
 */
export function loadMissedPictures(): void {
  let wasOffline = !isOnline()
  document.addEventListener('error', notice, { capture: true })
  onNetworkChange(({ isConnected }) => {
    if (isConnected && wasOffline) {
      missed.forEach(askAgain)
      missed.clear()
      renewStyles()
    }
    wasOffline = !isConnected
  })
}

function notice(event: Event): void {
  const picture = event.target
  if (!(picture instanceof HTMLImageElement) || !picture.src.startsWith('http')) return
  if (isOnline()) return void comesLater(picture.src)
  event.stopPropagation()
  keep(picture)
}

/** A picture without an address is hidden. */
function keep(picture: HTMLImageElement): void {
  missed.set(picture, picture.src)
  picture.removeAttribute('src')
}

/**
 * Whether a picture that has failed comes when it is asked for again: weak networks lose single requests. Most are gone
 * for good, and cost no more than these few.
 */
export function comesLater(address: string): Promise<boolean> {
  const known = lost.get(address)
  if (known) return known
  const comes = Promise.any(pauses.map((pause) => load(address, pause))).then(
    () => {
      for (const picture of document.querySelectorAll('img')) {
        if (picture.src === address && !picture.naturalWidth) picture.src = address
      }
      return lost.delete(address)
    },
    () => false,
  )
  lost.set(address, comes)
  return comes
}

async function load(address: string, pause: number): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, pause))
  if (!lost.has(address)) return
  const picture = new Image()
  await new Promise((resolve, reject) => {
    picture.onload = resolve
    picture.onerror = () => (isOnline() ? reject() : keep(picture))
    picture.src = address
  })
}

function askAgain(address: string, picture: HTMLImageElement): void {
  if (!picture.hasAttribute('src')) picture.src = address
}

/**
 * Browsers remember by its address that a picture of a style sheet has failed, such as an icon below a post. Those that
 * came are shown by the new address at once, from memory.
 */
function renewStyles(): void {
  for (const sheet of document.styleSheets) {
    Array.from(sheet.cssRules, ({ cssText }, index) => {
      const renewed = cssText.replace(/(url\(["']?(?!data:)[^"')#]+)[^"')]*/g, `$1#${Date.now()}`)
      if (renewed === cssText) return
      sheet.deleteRule(index)
      sheet.insertRule(renewed, index)
    })
  }
}
