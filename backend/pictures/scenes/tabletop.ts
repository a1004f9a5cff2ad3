/*
 * Supplies a table ground and small props for pictures seen from above; sheet and pencil are drawn
 * round their own 0 0 and can be placed with turned, while coffee takes a position.
 */
import { circle, ellipse, fade, glow, gradient, path, rect } from '../svg'
import type { Table } from './tables'

/** A place on a table that is seen from above. */
export type Spot = [x: number, y: number, radius: number]

export function top({ top: colors }: Table): string {
  return (
    gradient('top', colors) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(170, 80, 460, '#FFFFFF', 0.35)
  )
}

export const turned = (x: number, y: number, angle: number, body: string) =>
  `<g transform="translate(${x} ${y}) rotate(${angle})">${body}</g>`

export const sheet = (width: number, height: number, color = '#FFFFFF') =>
  rect(-width / 2 + 8, -height / 2 + 12, width, height, 'rgba(30,26,34,.2)', 4) +
  rect(-width / 2, -height / 2, width, height, color, 4)

/**
 * The body overlaps the eraser by 6 and so hides its lower rounded corners.
 */
export const pencil = (color: string) =>
  rect(-8, -128, 16, 30, '#F4A7A0', 6) +
  rect(-8, -104, 16, 180, color) +
  fade(0.25, rect(2, -104, 6, 180, '#000000')) +
  path('M-8 76h16L0 112z', '#F0D9B5') +
  path('M-3 98h6L0 112z', '#2B3347')

/**
 * size is the cup's radius, and the coffee and its highlight scale with it.
 */
export const coffee = (x: number, y: number, size = 58) =>
  circle(x + 6, y + 9, size, 'rgba(30,26,34,.2)') +
  circle(x, y, size, '#FFFFFF') +
  circle(x, y, size * 0.78, '#6F4328') +
  fade(0.5, ellipse(x - size * 0.2, y - size * 0.24, size * 0.3, size * 0.16, '#D9A56E'))
