/*
 * Turns an entry of the manifest into SVG text or PNG bytes. A drawing is read from its own file,
 * while an icon is composed from library paths, and the PNG is rendered from that same SVG. File
 * paths are relative, so this has to run from the project root.
 */
import { readFileSync } from 'node:fs'
import { Resvg } from '@resvg/resvg-js'
import type { Drawing, Icon } from './manifest'

/** Side of the square on which the library draws its icons. */
const gridSize = 24

export function drawSvg(picture: Icon | Drawing): string {
  return 'drawing' in picture ? read(`art/drawings/${picture.drawing}`) : drawIcon(picture)
}

export function drawPng(picture: Icon | Drawing): Uint8Array {
  // An icon has no scale, so it gets 3: one of size 24 becomes 72 pixels wide. A scale of 0 also
  // falls back to 3.
  const scale = ('drawing' in picture && picture.scale) || 3
  return new Resvg(drawSvg(picture), { fitTo: { mode: 'zoom', value: scale } }).render().asPng()
}

function drawIcon({ icon, color, size, padding = 0, line = 1.6, ground }: Icon): string {
  // Padding must stay below half the size, or the scale drops to 0 or less.
  const scale = (size - 2 * padding) / gridSize
  // The group's scale also stretches strokes, so the width is divided by it first: at size 20 the
  // scale is 0.833, and 1.6 / 0.833 = 1.92 is shown as 1.6 again.
  const paint = icon.startsWith('filled/')
    ? `fill="${color}"`
    : `fill="none" stroke="${color}" stroke-width="${line / scale}"` +
      ' stroke-linecap="round" stroke-linejoin="round"'
  const shape = ground
    ? `<rect width="${size}" height="${size}" rx="${ground.radius}" fill="${ground.color}"/>`
    : ''
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">${shape}` +
    `<g transform="translate(${padding} ${padding}) scale(${scale})" ${paint}>` +
    `${paths(icon)}</g></svg>`
  )
}

/** The icon's own shapes, without the library's frame. */
function paths(icon: Icon['icon']): string {
  const svg = read(`node_modules/@tabler/icons/icons/${icon}.svg`)
  // Each match turns into its full text when joined; a capture group in the pattern would add its
  // own text after a comma.
  return [...svg.matchAll(/<path d="[^"]+" \/>/g)].join('')
}

function read(path: string): string {
  return readFileSync(path, 'utf8')
}
