const fullAddress = /^https?:\/\//i
/** People write "tavlo.example" for their own page. */
const bareAddress = /^[^\s:/?#]+\.[^\s:/?#]+([/?#]|$)/

/** The address of a web page, or nothing where the text names none. */
export function webAddressOf(text: string): string {
  if (fullAddress.test(text)) return text
  return bareAddress.test(text) ? `https://${text}` : ''
}
