/** Ids as shared links carry them: Base64 of the UTF-8 text. Empty and missing ids give "". */
export function encodeShareId(id: unknown): string {
  const bytes = encodeURIComponent(String(id || '')).replace(/%(..)/g, (_, code: string) =>
    String.fromCharCode(parseInt(code, 16)),
  )
  return btoa(bytes)
}

/** Fails on a text that is no encoded id. */
export function decodeShareId(text: string): string {
  const bytes = Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
  return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
}

/** As `decodeShareId`, but "" for a text that is no encoded id: links come cut off or mistyped. */
export function readShareId(text: string): string {
  try {
    return decodeShareId(text)
  } catch {
    return ''
  }
}
