import { isOnline, onNetworkChange } from './network'

/** Pictures that were asked for while the phone had no network, with their addresses. */
const missed = new Map<HTMLImageElement, string>()

/**
 * Asks for them again once there is a network. Until then none has failed: whoever hears of a failure shows something
 * else in its place, and goes on doing so.
 */
export function loadMissedPictures(): void {
  let wasOffline = !isOnline()
  document.addEventListener('error', keep, { capture: true })
  onNetworkChange(({ isConnected }) => {
    if (isConnected && wasOffline) {
      missed.forEach(askAgain)
      missed.clear()
      renewStyles()
    }
    wasOffline = !isConnected
  })
}

/** A picture without an address is hidden. */
function keep(event: Event): void {
  const picture = event.target
  if (isOnline() || !(picture instanceof HTMLImageElement) || !picture.src.startsWith('http')) return
  event.stopPropagation()
  missed.set(picture, picture.src)
  picture.removeAttribute('src')
}

function askAgain(address: string, picture: HTMLImageElement): void {
  if (!picture.hasAttribute('src')) picture.src = address
}

/** Browsers never ask again for the pictures of a style sheet, such as the icons below each post, unless it is new. */
function renewStyles(): void {
  const sheets = document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]:not([data-renewed])')
  for (const sheet of sheets) {
    // A page may be waiting for one that is on its way.
    if (!sheet.sheet) continue
    const renewed = sheet.cloneNode() as HTMLLinkElement
    sheet.dataset.renewed = ''
    renewed.onload = () => sheet.remove()
    renewed.onerror = () => {
      renewed.remove()
      delete sheet.dataset.renewed
    }
    sheet.after(renewed)
  }
}
