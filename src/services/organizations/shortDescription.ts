import { beginningOf, textDisplayWidth } from '@/services/values/texts'

const wholeWidth = 100

/** The beginning of a long description, in one line; a short one as a whole. */
export function shortDescription(description: string, limit: number): { text: string; isCut: boolean } {
  const lines = description.replaceAll('\r', '').split('\n')
  const text = lines.map((line) => line.trim()).join('')
  const isCut = textDisplayWidth(text) > wholeWidth
  return { text: isCut ? `${beginningOf(text, limit)}...` : text, isCut }
}
