/** Texts that outlive a reload, but not the browser's tab. Browsers that refuse storage have none. */

export function readSessionValue(key: string): string | undefined {
  try {
    return sessionStorage.getItem(key) ?? undefined
  } catch {
    return undefined
  }
}

/** Tells whether the text is kept. */
export function writeSessionValue(key: string, text: string): boolean {
  try {
    sessionStorage.setItem(key, text)
    return true
  } catch {
    return false
  }
}
