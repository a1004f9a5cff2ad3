import type { Picture } from '../pictures'
import type { Member } from './member'

/** Honours for referring others; the badge stands on the member's picture. */
export const medals = [
  { name: '推荐新星', light: '#E9B98A', dark: '#B5713A' },
  { name: '银牌推荐官', light: '#DDE4EE', dark: '#8A99AD' },
  { name: '金牌推荐官', light: '#FBDD8C', dark: '#DB9A1C' },
]

/** Whoever has won a medal has won the lower ones before. */
export function medalsOf({ medal }: Member): { id: number; name: string }[] {
  const rank = medals.findIndex(({ name }) => name === medal?.name)
  return medals.slice(0, rank + 1).map(({ name }, index) => ({ id: index + 1, name }))
}

const star = 'M60 26l10 22 24 3-18 16 5 24-21-12-21 12 5-24-18-16 24-3z'

/** Draws the badge of "medals/1" and so on. */
export function drawMedal(name: string): Picture | undefined {
  const medal = medals.find((_, index) => name === `medals/${index + 1}`)
  if (!medal) return undefined
  const body =
    `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120">` +
    `<circle cx="60" cy="60" r="60" fill="${medal.dark}"/>` +
    `<circle cx="60" cy="60" r="49" fill="${medal.light}"/>` +
    `<path d="${star}" fill="${medal.dark}"/></svg>`
  return { type: 'image/svg+xml', body }
}
