/*
 * Builds a poster as one string of SVG shapes, where later shapes cover earlier ones: the photo,
 * then a curved block of colour over its lower part, then words and button.
 */
import { circle, fade, gradient, path, rect, text } from '../svg'

interface Advertisement {
  title: string
  note: string
  /** What the button promises. */
  action: string
  color: string
}

/** A poster of 600 by 800 with a photo above and words below. */
export function advertisement(photo: string, { title, note, action, color }: Advertisement) {
  const centered = (words: string, y: number, size: number, fill: string, bold = false) =>
    text(words, { x: 300, y, size, color: fill, bold, centered: true })
  // The viewBox trims 40 off both sides of a photo 800 wide; the remaining 720 × 600 shrinks by
  // 5/6 to 600 × 500.
  return (
    rect(0, 0, 600, 800, color) +
    `<svg width="600" height="500" viewBox="40 0 720 600">${photo}</svg>` +
    path('M0 470Q150 420 300 450T600 430V800H0z', color) +
    fade(0.12, circle(560, 760, 150, '#FFFFFF') + circle(30, 560, 70, '#FFFFFF')) +
    centered(title, 560, 58, '#FFFFFF', true) +
    centered(note, 612, 27, 'rgba(255,255,255,.86)') +
    gradient('button', ['#FFF3CF', '#F6CF7A']) +
    rect(150, 662, 300, 82, 'url(#button)', 41) +
    centered(action, 714, 32, color, true)
  )
}
