import { rect, text } from '../svg'

interface Banner {
  title: string
  note: string
  /** Colour that runs out over the photo; the words stand on it. */
  color: string
}

/** A photo with a slogan, 750 wide and 300 high. */
export function banner(photo: string, { title, note, color }: Banner): string {
  const stop = (offset: number, opacity: number) =>
    `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`
  return (
    `<svg x="150" width="600" height="300" viewBox="0 120 800 400">${photo}</svg>` +
    `<linearGradient id="fade">${stop(0.2, 1)}${stop(0.46, 0.88)}${stop(0.78, 0.16)}` +
    `${stop(1, 0)}</linearGradient>` +
    rect(0, 0, 750, 300, 'url(#fade)') +
    text(title, { x: 48, y: 142, size: 46, color: '#FFFFFF', bold: true }) +
    text(note, { x: 48, y: 192, size: 24, color: 'rgba(255,255,255,.86)' }) +
    rect(48, 222, 44, 6, '#FFFFFF', 3)
  )
}
