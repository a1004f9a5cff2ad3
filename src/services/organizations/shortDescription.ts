import { charDisplayWidth, textDisplayWidth } from '@/services/values/texts'

const wholeWidth = 100

/** The beginning of a long description, in one line; a short one as a whole. */
export function shortDescription(description: string, limit: number): { text: string; isCut: boolean } {
  const lines = description.replaceAll('\r', '').split('\n')
  const whole = lines.map((line) => line.trim()).join('')
  if (textDisplayWidth(whole) <= wholeWidth) return { text: whole, isCut: false }
  let width = 0
  let text = ''
  for (const letter of whole) {
    width += charDisplayWidth(letter)
    if (width > limit) break
    text += letter
  }
  return { text: `${text}...`, isCut: true }
}
