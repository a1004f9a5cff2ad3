/** Widths in letters: Latin ones are narrower. */
const weightOf = (label: string) =>
  [...label].reduce((sum, letter) => sum + (letter.codePointAt(0)! < 128 ? 0.65 : 1), 0)

/** From here on the label takes room from the buttons beside it. */
const longest = 9
const room = { wide: 340, usual: 260 }
const [smallest, largest] = [20, 28]
/** What a letter's box has around the letter, in design units. */
const slack = 1.275957465171814

/** The text that leads to the people around a company, in the size in which it fits on its button. */
export function nearbyLabel(name: string) {
  const text = `查看${name}附近人脉`
  const weight = weightOf(text)
  const isWide = weight > longest
  const fitting = Math.floor((isWide ? room.wide : room.usual) / weight - slack)
  return { text, isWide, fontSize: Math.max(smallest, Math.min(largest, fitting)) }
}
