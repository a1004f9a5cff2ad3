/** Console records for support. They carry no secret and nothing that tells who the member is. */

const lineLength = 160
const longestJson = 8000

const secretKey = /^(headers?|authorization|cookie|set-cookie|password|sign|signature)$|(token|secret)$/i
/** A name, and after ":" or "=" its value, quoted or not, also in JSON that stands inside JSON. */
const secretValue =
  /((?:authorization|access[_-]token|refresh_token|token|accesskeysecret|secret|password|signature|sign)\\*["']?\s*[:=]\s*)(?!\\*["']?(?:Bearer )?\[redacted\])(?:(\\*["']).*?\2|[^\s"'\\,&;}\]]+)/gi

const masks: [RegExp, string][] = [
  [/Bearer\s+[^\s"'\\,;]+/gi, 'Bearer [redacted]'],
  [secretValue, '$1$2[redacted]$2'],
  [/eyJ[\w-]*\.[\w-]+\.[\w-]*/g, '[redacted]'],
  [/(^|\D)1[3-9]\d{9}(?!\d)/g, '$1[phone]'],
  [/(^|\D)\d{13,19}(?!\d)X?/gi, '$1[number]'],
  [/(^|[^\w.+-])[\w.+-]+@[\w-]+(\.[\w-]+)+/g, '$1[email]'],
]

export function redactText(text: string): string {
  return masks.reduce((masked, [secret, mask]) => masked.replace(secret, mask), text)
}

export function redactJson(value: unknown): string {
  let json: string | undefined
  try {
    json = JSON.stringify(value, (key, entry) => (secretKey.test(key) ? '[redacted]' : entry))
  } catch {
    // Records that hold themselves can't be written.
  }
  if (json === undefined) return '[unserializable]'
  const masked = redactText(json)
  return masked.length > longestJson ? `${masked.slice(0, longestJson)}…[truncated]` : masked
}

/** Writes each field as lines that no log cuts off: "[tag] key[1/2]=…". */
export function logFields(
  tag: string,
  fields: Record<string, unknown>,
  write: (line: string) => void,
): void {
  for (const [key, value] of Object.entries(fields)) {
    if (value === '' || !['string', 'number', 'boolean'].includes(typeof value)) continue
    const characters = [...JSON.stringify(value)]
    const count = Math.ceil(characters.length / lineLength)
    for (let index = 0; index < count; index++) {
      const piece = characters.slice(index * lineLength, (index + 1) * lineLength).join('')
      const place = count > 1 ? `[${index + 1}/${count}]` : ''
      write(`[${tag}] ${key}${place}=${piece}`)
    }
  }
}
