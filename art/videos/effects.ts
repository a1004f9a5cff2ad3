/*
 * Builds pieces of SVG text for one moment of a film, given by loop. The effects made of many
 * parts give each part its own seed, so a part keeps its place and pace from picture to picture
 * while cycle and swing move it. Whole numbers of rounds make the end join the start. A spot only
 * refers to a gradient by id, so the matching haze has to be in the same picture.
 */
import { circle, line, move, path, rect } from '../../backend/pictures/svg'
import { arc, cycle, many, sheer, swing } from './motion'

/** Light, steam, dust, water and birds. */

/** A spot that fades out to its edge; draw it with `spot`. */
export function haze(id: string, color: string): string {
  return (
    `<radialGradient id="${id}"><stop stop-color="${color}"/><stop offset=".5" stop-color="${color}"` +
    ` stop-opacity=".42"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`
  )
}

export function spot(id: string, x: number, y: number, radius: number, strength: number): string {
  // A spot too faint to see is left out, which keeps the picture smaller.
  return strength < 0.01 ? '' : sheer(strength, circle(x, y, radius, `url(#${id})`))
}

interface Steam {
  x: number
  y: number
  width: number
  height: number
  strength?: number
  times?: number
  puffs?: number
}

/** Clouds that rise, grow and vanish; needs a haze called "steam". */
export function steam(loop: number, { x, y, width, height, strength = 0.3, times = 2, puffs = 12 }: Steam) {
  return many(puffs, width + height, (random, index) => {
    // Spreads the puffs evenly over a round: of 12, the one with index 3 starts at 0.25. When a
    // puff jumps from the top back to the bottom, arc is at 0 there, so the jump can't be seen.
    const rise = cycle(loop, times, index / puffs)
    const drift = swing(loop, times, random(0, 100) / 100) * width * 0.2 * rise
    const start = random(-50, 50) / 100
    return spot(
      'steam',
      x + start * width * (1 + rise) + drift,
      y - rise * height,
      width * (0.3 + rise * 0.6),
      strength * arc(rise ** 0.7) * (1 - rise * 0.4),
    )
  })
}

interface Area {
  x: number
  y: number
  width: number
  height: number
}

/** Dust that floats in the light. */
export function motes(loop: number, count: number, { x, y, width, height }: Area): string {
  return many(count, 81, (random) => {
    const left = x + random(0, width) + swing(loop, 1, random(0, 100) / 100) * 22
    const top = y + random(0, height) + swing(loop, 1, random(0, 100) / 100) * 18
    // Swings between 0.05 and 0.45, so a mote dims but never goes out.
    const shine = 0.25 + 0.2 * swing(loop, 2, random(0, 100) / 100)
    return sheer(shine, circle(left, top, random(8, 20) / 10, '#FFE9C0'))
  })
}

/** Lights that glint on the water. */
export function ripples(
  loop: number,
  count: number,
  strength: number,
  { x, y, width, height }: Area,
): string {
  return many(count, 700, (random) => {
    // The negative half of the swing is cut to 0, so a light stays dark for half of each round.
    const glint = Math.max(0, swing(loop, random(3, 7), random(0, 100) / 100))
    const left = x + random(0, width) + swing(loop, 2, random(0, 100) / 100) * 6
    return sheer(glint * strength, rect(left, y + random(0, height), random(14, 50), 2, '#FFD9A0', 1))
  })
}

/** The darker corners of a lens. */
export function vignette(width: number, height: number, strength = 0.45): string {
  // The id is fixed, so a second vignette in the same picture would clash with the first. It
  // covers whatever was drawn before it.
  return (
    '<radialGradient id="lens" r=".78"><stop offset=".55" stop-opacity="0"/>' +
    `<stop offset="1" stop-opacity="${strength}"/></radialGradient>` +
    path(`M0 0H${width}V${height}H0z`, 'url(#lens)')
  )
}

interface Flock {
  count: number
  /** Between which heights they fly. */
  sky: [top: number, bottom: number]
  color: string
  facing?: 1 | -1
}

/** Birds that cross a landscape once a loop. */
export function birds(loop: number, { count, sky, color, facing = 1 }: Flock): string {
  return many(count, 5, (random, index) => {
    // Runs from -80 to 880 across a landscape 800 wide, so a bird jumps back while out of view. At
    // loop 0 the first is at 0.1 * 960 - 80 = 16 and the next at 68.8.
    const way = cycle(loop, 1, index * 0.055 + 0.1) * 960 - 80
    const y = random(...sky) + swing(loop, 2, index / count) * 12
    // Goes from -1 to 9: the wing tips rise well above the body and dip just below it.
    const wing = 4 + swing(loop, 14, index / 5) * 5
    const side = (to: 1 | -1) => `M0 0Q${5 * to} ${-wing - 2} ${11 * to} ${-wing}`
    return move(facing > 0 ? way : 800 - way, y, line(side(-1) + side(1), color, 2.2))
  })
}
