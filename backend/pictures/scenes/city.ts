/*
 * Draws two city views of 800 by 600 as strings of SVG, back to front: sky and glow, a faded far
 * skyline, the main buildings, then the ground and trees that hide their feet. Each view makes one
 * random source from its seed and hands it to its helpers in turn. The order of those calls is
 * therefore part of the picture: one draw more or less shifts what comes after it. The mood
 * supplies the colours.
 */
import { circle, ellipse, fade, glow, gradient, line, path, randomFrom, rect } from '../svg'
import type { Random } from '../svg'
import type { Mood } from './moods'

interface Skyline {
  /** Height above the ground line at the edges and in the middle. */
  height: [edge: number, middle: number]
  /**
   * The y on which the blocks stand; y grows downwards, so a roof has a smaller y than the ground.
   */
  ground: number
  color: string
  /** Colour of the lit windows, if any can be seen. */
  windows?: string
}

function skyline(random: Random, { height, ground, color, windows }: Skyline): string {
  let blocks = ''
  let lights = ''
  // Starts left of the picture and runs past 800, so that no gap shows at the edges. The step may
  // be up to 4 less than the width, which lets blocks overlap.
  for (let x = -10; x < 810;) {
    const width = random(34, 68)
    // Is 1 at x 400 and about 0.05 at x 0. Squared, it keeps the edges low: with heights of 90 and
    // 190, a block at x 200 gets 0.52 ** 2, so about 117 before the random cut.
    const middle = 1 - Math.abs(x + width / 2 - 400) / 420
    const tall = height[0] + (height[1] - height[0]) * middle ** 2
    const top = ground - Math.round(tall * (random(55, 100) / 100))
    blocks += `M${x} ${ground}V${top}h${width}V${ground}z`
    if (random(0, 3) === 0) blocks += `M${x + width / 2 - 1.5} ${top}v-${random(14, 34)}h3V${top}z`
    if (random(0, 2) === 0) blocks += `M${x + 8} ${top}v-9h${width - 16}v9z`
    lights += windows ? litWindows(random, x, top, width, ground) : ''
    x += width + random(-4, 5)
  }
  return path(blocks, color) + (windows ? fade(0.75, path(lights, windows)) : '')
}

function litWindows(random: Random, x: number, top: number, width: number, ground: number): string {
  let lights = ''
  for (let y = top + 10; y < ground - 12; y += 11) {
    // The limit keeps windows off the right wall: a block 34 wide has columns at 6, 15 and 24, and
    // the last window ends at 28.
    for (let column = x + 6; column < x + width - 8; column += 9) {
      if (random(0, 9) < 3) lights += `M${column} ${y}h4v5h-4z`
    }
  }
  return lights
}

/** The slim tower with the waist that stands at the river. */
function tower(x: number, ground: number, color: string, light: string): string {
  const top = ground - 330
  const outline =
    `M${x - 26} ${ground}C${x - 8} ${ground - 130} ${x - 8} ${ground - 190} ${x - 19} ${top}` +
    `H${x + 19}C${x + 8} ${ground - 190} ${x + 8} ${ground - 130} ${x + 26} ${ground}z`
  const rings = Array.from({ length: 15 }, (_, index) => {
    const y = ground - 14 - index * 22
    // The rings are narrowest halfway up, 165 above the ground, and widen with the square of the
    // distance: the lowest lies 151 away and gets 8 + 12 = 20 to either side.
    const half = 8 + Math.abs(y - (ground - 165)) ** 2 / 1900
    return `M${x - half} ${y}L${x + half} ${y - 9}`
  }).join('')
  return (
    path(outline, color) +
    fade(0.8, line(rings, light, 1.6)) +
    line(`M${x} ${top}V${top - 74}`, color, 4) +
    circle(x, top - 76, 3, light)
  )
}

function reflections(random: Random, shore: number, light: string): string {
  let streaks = ''
  for (let count = 0; count < 90; count++) {
    const y = shore + 4 + random(0, 110)
    const length = random(8, 46)
    streaks += `M${random(0, 800)} ${y}h${length}v2h-${length}z`
  }
  return fade(0.28, path(streaks, light))
}

export function riverside(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // Both skylines and the tower stand on this line, and the water starts at it.
  const shore = 430
  const sun = random(180, 620)
  return (
    gradient('sky', mood.sky) +
    gradient('water', mood.water) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(sun, 360, 260, mood.light) +
    fade(0.55, skyline(random, { height: [90, 190], ground: shore, color: mood.far })) +
    tower(random(0, 1) ? 250 : 560, shore, mood.middle, mood.light) +
    skyline(random, {
      height: [70, 170],
      ground: shore,
      color: mood.middle,
      windows: mood.light,
    }) +
    rect(0, shore, 800, 170, 'url(#water)') +
    reflections(random, shore, mood.light) +
    path(`M0 600V556C180 536 330 552 480 566S720 572 800 560V600z`, mood.near) +
    trees(random, mood.near)
  )
}

function trees(random: Random, color: string): string {
  let crowns = ''
  for (let x = random(10, 40); x < 330; x += random(34, 60)) {
    crowns += circle(x, 540 - random(0, 16), random(20, 32), color) + rect(x - 2, 540, 4, 30, color)
  }
  return crowns
}

/** A business district seen from the street, with glass towers that rise out of the picture. */
export function glassTowers(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // At most 90, so this tower ends by 260, clear of the one at 330. All three towers reach down to
  // 530, where the street, painted later from 520, covers their feet.
  const left = random(40, 90)
  return (
    gradient('sky', mood.sky) +
    gradient('glass', [mood.far, mood.middle]) +
    gradient('shade', [mood.middle, mood.near]) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(430, 130, 240, mood.light) +
    fade(0.5, skyline(random, { height: [200, 260], ground: 520, color: mood.far })) +
    facade(left, 60, 170, 470) +
    facade(560, 0, 190, 530) +
    facade(330, 210, 150, 320) +
    rect(0, 520, 800, 80, mood.near) +
    ellipse(400, 524, 420, 16, mood.near) +
    trees(random, mood.near)
  )
}

/**
 * Fills with the gradients "glass" and "shade", which the caller has to define in the same
 * picture. A width of 170 gives a shaded side of 51 and five column lines on the remaining 119.
 */
function facade(x: number, y: number, width: number, height: number): string {
  const side = Math.round(width * 0.3)
  const floors = Array.from(
    { length: Math.floor(height / 18) },
    (_, index) => `M${x} ${y + 18 * (index + 1)}h${width}`,
  ).join('')
  const columns = Array.from(
    { length: Math.floor((width - side) / 22) },
    (_, index) => `M${x + side + 22 * (index + 1)} ${y}v${height}`,
  ).join('')
  return (
    rect(x, y, width, height, 'url(#glass)') +
    rect(x, y, side, height, 'url(#shade)') +
    fade(0.35, line(floors + columns, '#FFFFFF', 1.4)) +
    fade(
      0.22,
      path(`M${x + side} ${y + 40}L${x + width} ${y}v90L${x + side} ${y + 170}z`, '#FFFFFF'),
    )
  )
}
