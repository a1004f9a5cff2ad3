/*
 * Draws fireworks over a river with a crowd on the quay, and makes their sound from the same
 * table. For each rocket, wayOf turns the place in the loop into its own progress, and burst,
 * crackle and reflections read that, so streak, sparks, hiss and shine on the water stay together.
 * The times of the bangs come from the same at, rising and life, so a change to one of these moves
 * picture and sound alike.
 */
import { circle, gradient, line, rect } from '../../../backend/pictures/svg'
import { listener } from '../../../backend/pictures/scenes/people'
import { moods } from '../../../backend/pictures/scenes/moods'
import { haze, ripples, spot, vignette } from '../effects'
import { between, cycle, many, mix, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss } from '../sound'

const { night } = moods
const shore = 560

interface Rocket {
  /** When it leaves, as a place in the loop. */
  at: number
  /**
   * The point where it bursts; it climbs straight up to there from the shore.
   */
  x: number
  y: number
  size: number
  color: 'gold' | 'rose' | 'ice' | 'jade'
}

/**
 * The keys serve as the names of the hazes too: draw defines one for each, and spot asks for it by
 * the colour of the rocket.
 */
const colors = { gold: '#FFC95C', rose: '#FF6F91', ice: '#8FD0FF', jade: '#86F2B8' }

const rockets: Rocket[] = [
  { at: 0.02, x: 150, y: 210, size: 150, color: 'gold' },
  { at: 0.12, x: 330, y: 150, size: 128, color: 'rose' },
  { at: 0.25, x: 90, y: 130, size: 104, color: 'ice' },
  { at: 0.33, x: 250, y: 240, size: 168, color: 'gold' },
  { at: 0.45, x: 370, y: 260, size: 110, color: 'jade' },
  { at: 0.54, x: 130, y: 170, size: 140, color: 'rose' },
  { at: 0.63, x: 290, y: 120, size: 120, color: 'ice' },
  { at: 0.72, x: 210, y: 220, size: 186, color: 'gold' },
  { at: 0.8, x: 360, y: 180, size: 130, color: 'rose' },
  { at: 0.9, x: 70, y: 250, size: 110, color: 'jade' },
]

/**
 * As a share of the loop: 3.6 of the 12 seconds.
 */
const life = 0.3
/**
 * As a share of a rocket's life, not of the loop: the burst comes 0.22 * 0.3 = 0.066 of the loop
 * after the start.
 */
const rising = 0.22

/** How far a rocket is on its way: from 0 at the start to 1 when the last spark is gone. */
function wayOf(rocket: Rocket, loop: number): number {
  // Counting round the loop lets a late rocket burn on across the seam: one that leaves at 0.9 is
  // at (0.05 + 0.1) / 0.3 = 0.5 when the loop is at 0.05. Past 1 the value goes on to about 3.3,
  // so callers have to check for that.
  return cycle(loop, 1, 1 - rocket.at) / life
}

function burst(rocket: Rocket, loop: number, index: number): string {
  const way = wayOf(rocket, loop)
  // Needed for more than speed: beyond 1, open would pass 1 as well, and a negative number to the
  // power of 0.8 is NaN.
  if (way > 1) return ''
  const { x, y, size, color } = rocket
  if (way < rising) {
    // Fast at first, then slowing: halfway through the climb the rocket has done 1 - 0.25 = 0.75
    // of the height.
    const high = mix(shore, y, 1 - (1 - way / rising) ** 2)
    return sheer(0.7, line(`M${x} ${high}V${high + 34}`, '#FFE3B0', 2.5)) + circle(x, high, 3, '#FFFFFF')
  }
  const open = (way - rising) / (1 - rising)
  // The sparks shoot out and then brake: at half time they have done 0.875 of their way. The floor
  // of 0 holds the tail of a young streak at the centre, as its time would be negative.
  const reach = (time: number) => size * 1.15 * (1 - (1 - Math.max(0, time)) ** 3)
  const rays = many(120, index * 100, (random, ray) => {
    const angle = ray * 2.39996
    // The root spreads the sparks evenly over the disc: ray 29 has speed 0.5, so a quarter of them
    // fill the inner half, which is a quarter of the area.
    const speed = Math.sqrt((ray + 1) / 120)
    const point = (time: number) => {
      // The fall grows with the square of the time and is the same for all rays, so the whole ball
      // sinks, by 74 pixels at the end.
      const [far, fallen] = [reach(time) * speed, 74 * Math.max(0, time) ** 2]
      return `${x + Math.cos(angle) * far} ${y + Math.sin(angle) * far + fallen}`
    }
    const twinkle = open > 0.5 ? 0.6 + 0.4 * swing(loop, random(60, 90), random(0, 9) / 9) : 1
    return (
      sheer(
        (1 - open) ** 0.8 * 0.7 * twinkle,
        line(`M${point(open - 0.2)}L${point(open)}`, colors[color], 2.2),
      ) +
      (open < 0.7
        ? sheer((1 - open) * twinkle, line(`M${point(open - 0.015)}L${point(open)}`, '#FFFFFF', 2.6))
        : '')
    )
  })
  return spot(color, x, y, size * 1.5, 0.6 * (1 - open) ** 3) + rays
}

/** The sparks hiss while they fall. */
function crackle(rocket: Rocket, loop: number): number {
  const way = wayOf(rocket, loop)
  // Silent during the climb, loudest at the burst with 0.78 squared, about 0.61, and back to
  // nothing at the end.
  return way < rising || way > 1 ? 0 : (1 - way) ** 2
}

/** When each rocket bursts, in hundredths of the loop. */
const bangs = Array.from({ length: 100 }, (_, place) =>
  rockets.some(({ at }) => Math.round((at + rising * life) * 100) % 100 === place) ? 'x' : '.',
).join('')

/**
 * Built once, when the module loads, since nothing in it moves. The last house starts at 430 and
 * is at least 30 wide, which closes the row at the right edge.
 */
const skyline = many(13, 90, (random, index) => {
  const [x, width, height] = [index * 37 - 14, random(30, 40), random(70, 210)]
  const windows = many(Math.floor(height / 12) - 1, index * 40, (chance, floor) =>
    [5, 13, 21]
      .map((left) =>
        chance(0, 9) < 5 ? rect(x + left, shore - height + 10 + floor * 12, 4, 6, '#FFD88A') : '',
      )
      .join(''),
  )
  return rect(x, shore - height, width, height, index % 2 ? '#16244E' : '#1D2D60') + sheer(0.75, windows)
})

/** People on the quay, some of whom hold their phones up. */
function crowd(loop: number): string {
  return many(14, 62, (random, index) => {
    // Seven stand behind, smaller and paler; the other seven come later in the order and so are
    // drawn over them.
    const isFront = index > 6
    const [x, size] = [isFront ? (index - 7) * 76 : index * 72 + 30, isFront ? 22 : 16]
    const color = isFront ? '#080D22' : '#16214A'
    const y = (isFront ? 732 : 700) + random(-10, 10) + swing(loop, 3, index / 5) * 2
    const [hand, high] = [x + size * 1.2, y - size * 1.4]
    const phone =
      index % 3 === 1
        ? line(`M${x + size * 1.7} ${y + size * 2.6}L${hand} ${high}`, color, size * 0.5) +
          rect(hand - 13, high - 40, 26, 44, '#080D22', 4) +
          rect(hand - 11, high - 37, 22, 38, '#4C6BB5', 2) +
          spot('gold', hand, high - 20, 13, 0.9)
        : ''
    return phone + listener(x, y, size, color)
  })
}

function reflections(loop: number): string {
  const shine = rockets.map((rocket) => {
    // The water lights up within 0.06 of the burst and then fades with the rocket. The floor of 0
    // matters because the way is beyond 1 for most of the loop.
    const open = between(wayOf(rocket, loop), rising, rising + 0.06) * Math.max(0, 1 - wayOf(rocket, loop))
    return spot(rocket.color, rocket.x, shore + 80, 150, open * 0.7)
  })
  return shine.join('') + ripples(loop, 80, 0.5, { x: -10, y: shore + 6, width: 450, height: 184 })
}

export const fireworks: Scene = {
  about: '公司年会晚上，江边放起烟花，大家举着手机拍',
  stage: portrait,
  seconds: 12,
  start: 0.455,
  sound: [
    hiss({ low: 300, high: 900, volume: 0.14, level: (loop) => 0.6 + 0.3 * swing(loop, 4) }),
    ...rockets.map((rocket) =>
      hiss({ low: 2000, high: 6000, volume: rocket.size / 700, level: (loop) => crackle(rocket, loop) }),
    ),
    beat({ hits: bangs, pitch: 48, volume: 0.7, click: 0.6, length: 0.9 }),
  ],
  // The houses come after the bursts, so sparks fall behind them, and the water covers whatever
  // drops below the shore.
  draw(loop) {
    return (
      gradient('sky', [...night.sky, '#6F6A9E']) +
      gradient('water', night.water) +
      Object.entries(colors)
        .map(([id, color]) => haze(id, color))
        .join('') +
      rect(0, 0, 450, shore, 'url(#sky)') +
      rockets.map((rocket, index) => burst(rocket, loop, index)).join('') +
      skyline +
      rect(0, shore, 450, 240, 'url(#water)') +
      reflections(loop) +
      rect(0, 700, 450, 6, '#0A1027') +
      line('M0 676H450', '#0A1027', 5) +
      crowd(loop) +
      vignette(450, 800, 0.4)
    )
  },
}
