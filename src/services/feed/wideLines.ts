import { store } from '@/store'

const phoneUnits = 750
/** Half a Chinese letter of body text. */
const letterUnits = 14

/**
 * How many letters more than on a phone a line of text holds, two for a Chinese one. Lists can't measure their texts: they
 * know from the number of letters what has to be folded.
 */
export function extraLetters(): number {
  const { windowWidth = phoneUnits, rpxRatio = 1 } = store.state.app.viewportInfo
  return Math.trunc((windowWidth / rpxRatio - phoneUnits) / letterUnits)
}
