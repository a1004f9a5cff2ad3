/** Small words of which the pictures are made; each gives SVG text. */

export function rect(
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  radius = 0,
) {
  const corner = radius ? ` rx="${radius}"` : ''
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}"${corner} fill="${fill}"/>`
}

export function circle(x: number, y: number, radius: number, fill: string) {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`
}

export function ellipse(x: number, y: number, rx: number, ry: number, fill: string) {
  return `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"/>`
}

export function path(d: string, fill: string) {
  return `<path d="${d}" fill="${fill}"/>`
}

export function line(d: string, stroke: string, width = 2) {
  return (
    `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}"` +
    ' stroke-linecap="round" stroke-linejoin="round"/>'
  )
}

export function group(body: string, attributes: string) {
  return `<g ${attributes}>${body}</g>`
}

/**
 * SVG applies the scale first, so `x` and `y` stay unscaled while the body's lengths and stroke
 * widths grow: at (590, 560) with 1.2 the point (90, -210) lands on (698, 308).
 */
export function move(x: number, y: number, body: string, scale = 1) {
  const size = scale === 1 ? '' : ` scale(${scale})`
  return group(body, `transform="translate(${x} ${y})${size}"`)
}

/**
 * Opacity on the group blends the body as one image, so overlapping shapes in it do not show
 * through each other.
 */
export function fade(opacity: number, body: string) {
  return group(body, `opacity="${opacity}"`)
}

/**
 * Needs two colours or more, since one would divide 0 by 0; three give the offsets 0, 0.5 and 1.
 */
function stops(colors: string[]) {
  const last = colors.length - 1
  return colors
    .map((color, index) => `<stop offset="${index / last}" stop-color="${color}"/>`)
    .join('')
}

/** Evenly spaced colours from top to bottom, or from left to right; use it as `url(#id)`. */
export function gradient(id: string, colors: string[], direction: 'down' | 'right' = 'down') {
  const end = direction === 'down' ? 'x2="0" y2="1"' : 'x2="1" y2="0"'
  return `<linearGradient id="${id}" x1="0" y1="0" ${end}>${stops(colors)}</linearGradient>`
}

/** A light that fades out around its middle. */
export function glow(x: number, y: number, radius: number, color: string, strength = 0.8) {
  // The id leaves out colour and strength, so glows in one picture must differ in centre or radius
  // to keep their own gradients.
  const id = `glow${x}-${y}-${radius}`
  return (
    `<radialGradient id="${id}"><stop stop-color="${color}" stop-opacity="${strength}"/>` +
    `<stop offset=".35" stop-color="${color}" stop-opacity="${strength * 0.48}"/>` +
    `<stop offset=".7" stop-color="${color}" stop-opacity="${strength * 0.12}"/>` +
    `<stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>` +
    circle(x, y, radius, `url(#${id})`)
  )
}

interface Text {
  x: number
  y: number
  size: number
  color: string
  bold?: boolean
  centered?: boolean
}

/** Fonts that hold Chinese characters on the systems that show these pictures. */
const fonts = 'Noto Sans CJK SC,PingFang SC,HarmonyOS Sans SC,Microsoft YaHei,sans-serif'

/**
 * `y` is the baseline, and `centered` makes `x` the middle of the words instead of their start.
 */
export function text(words: string, { x, y, size, color, bold, centered }: Text) {
  return (
    `<text x="${x}" y="${y}" font-family="${fonts}" font-size="${size}" fill="${color}"` +
    `${bold ? ' font-weight="700"' : ''}${centered ? ' text-anchor="middle"' : ''}>${words}</text>`
  )
}

/**
 * Both ends are included.
 */
export type Random = (from: number, to: number) => number

/** The same seed gives the same whole numbers, so that a picture never changes. */
export function randomFrom(seed: number): Random {
  // Kept in the closure, so each call moves the sequence on.
  let state = seed * 2654435761
  return (from, to) => {
    // `Math.imul` keeps the product to 32 bits; the added constant takes the state away from 0, so
    // seed 0 works too.
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9) >>> 0
    // The `>>> 0` is needed because `^` gives a signed number, whose remainder could be negative.
    // For 3 to 5 the remainder by 3 is 0 to 2, which gives 3, 4 or 5.
    return from + (((state ^ (state >>> 13)) >>> 0) % (to - from + 1))
  }
}

/**
 * Takes one draw from `random`; the list must not be empty.
 */
export function pick<One>(random: Random, list: readonly One[]): One {
  return list[random(0, list.length - 1)]!
}
