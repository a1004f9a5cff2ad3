/** Made when it is first needed, which is after the app's start. */
let segmenter: Intl.Segmenter | undefined

/** What people see as one sign can be many characters, as most emoji are. */
const split = (text: string) => (segmenter ??= new Intl.Segmenter()).segment(text)

export const signsOf = (text: string): string[] => Array.from(split(text), ({ segment }) => segment)

/** The beginning of a text, of that many characters at most: a sign that goes on beyond them is left out whole. */
export const cutText = (text: string, longest: number): string => text.slice(0, split(text).containing(longest)?.index)

/** The same for a text that only hints at the whole, and shows that it goes on. */
export const shortened = (text: string, longest: number): string =>
  text.length > longest ? `${cutText(text, longest)}…` : text

/** A text without the marks that turn its reading direction: they would turn what stands beside it, too. */
export const withoutTurns = (text: string): string => text.replace(/[\u202a-\u202e\u2066-\u2069]/g, '')
