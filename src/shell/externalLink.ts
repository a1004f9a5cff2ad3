import { ShellError } from './errors'
import { simulation } from './host/simulation'
import { phone } from './phone'

/**
 * Opens an address outside the app: a web page in the browser, any other in the app that knows its scheme.
 * Throws when the browser refuses at once; a refusal of the phone may come later.
 */
export function openExternalLink(url: string): Promise<void> {
  if (!/^https?:/i.test(url)) return openOtherApp(url)
  const opened = window.open(url, '_blank')
  if (!opened) throw new ShellError('openURL:fail', '请允许打开新窗口后重试')
  opened.opener = null
  return Promise.resolve()
}

async function openOtherApp(url: string): Promise<void> {
  if (simulation && phone.os) {
    const { promptForOtherApp } = await simulation.externalLink()
    return promptForOtherApp(url)
  }
  window.location.href = url
}

/** An address as other apps find it: a local build leaves out where its server is. */
export function fullAddress(url: string): string {
  return new URL(url, window.location.href).href
}
