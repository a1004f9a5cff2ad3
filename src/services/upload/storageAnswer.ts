import type { HttpAnswer } from '@/shell/http'

/** The storage answers in small XML texts without attributes. */
export function elementText(xml: unknown, name: string): string {
  return new RegExp(`<${name}>([^<]*)</${name}>`).exec(String(xml))?.[1]?.trim() ?? ''
}

export function hasElement(xml: unknown, name: string): boolean {
  return new RegExp(`<${name}[\\s/>]`).test(String(xml))
}

/** The storage's refusal with its own words, or the given ones. */
export function storageRefusal(answer: HttpAnswer, fallback: (code: string) => string): Error {
  const { statusCode, headers, data } = answer
  const code = elementText(data, 'Code')
  const text = elementText(data, 'Message') || fallback(code)
  const response = { statusCode, headers, data: { Code: code } }
  return Object.assign(new Error(text), { code: code || undefined, response })
}
