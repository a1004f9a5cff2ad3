/** The one who sends a card names its page, which could be any of the app: only those that it is about open. */
export function leadsTo(path: string, ...pages: string[]): boolean {
  return pages.includes(path.split(/[?#]/)[0] ?? '')
}
