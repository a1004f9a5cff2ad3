/** A key names what was recorded in at most 50 characters: "auto.pages/index/index.c.openSearch.2". */
const longestKey = 50
/** What the dots and "auto" leave. */
const room = 42

/** Kept out of keys: the folder of the pages that come with packages. */
const packagesFolder = 'pagesPackages'

export function interactionKey(
  route: string,
  type: string,
  handler: string,
  ordinal: number,
): string {
  const number = String(ordinal)
  const left = room - type.length - number.length
  const page = shortenRoute(route, Math.max(1, left - 1))
  const name = trackingKeyPart(handler, 'inline').slice(0, Math.max(0, left - page.length))
  return join(['auto', page, type, name, number])
}

export function pageEventKey(route: string, event: string): string {
  return join(['auto', shortenRoute(route, room - event.length), 'p', event])
}

function join(parts: string[]): string {
  return parts.filter(Boolean).join('.').slice(0, longestKey)
}

/** Without what would break a key into other parts. */
export function trackingKeyPart(text: string, fallback: string): string {
  return text.replace(/\s/g, '').replace(/^\.+|\.+$/g, '') || fallback
}

/** Drops what says least about a route until it fits: folders that repeat, then all but its ends. */
export function shortenRoute(route: string, longest: number): string {
  const whole = route.replace(/^\/+|\/+$/g, '') || 'app'
  if (whole.length <= longest) return whole
  const segments = telling(whole.split('/'))
  const text = segments.join('/')
  if (text.length <= longest) return text
  return `${segments[0] ?? 'page'}/${segments.at(-1) ?? 'index'}`.slice(0, longest)
}

function telling(segments: string[]): string[] {
  return segments
    .filter((segment) => segment && segment !== packagesFolder)
    .filter((segment, index, all) => segment !== 'pages' || all.indexOf('pages') === index)
    .filter((segment, index, all) => segment !== all[index - 1])
}
