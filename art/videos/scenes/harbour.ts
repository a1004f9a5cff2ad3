/*
 * Draws a container port at sunset: two cranes at work, a ship, glitter on the water, and lorries
 * on the quay. The crane is the heart of it: one number, its place in the round, decides where the
 * hook hangs, how long the rope is and whether a container is on it. The ship, the stacks and the
 * lorries share the same container drawing. In draw, the distant parts sway less than the near
 * ones, which gives the picture its depth.
 */
import { circle, fade, glow, gradient, line, move, path, rect } from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { birds } from '../effects'
import { between, cycle, many, mix, shade, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'
import { beat, hiss, pad } from '../sound'

const { light, near } = moods.dusk
const paints = ['#D9604C', '#3E77B6', '#E6A23C', '#4E9A86', '#8A97AB', '#C9D3E0', '#2F5F85']

function container(x: number, y: number, color: string): string {
  const ribs = [8, 16, 24, 32, 40, 48].map((at) => `M${x + at} ${y + 3}v16`).join('')
  return (
    rect(x, y, 55, 21, color) +
    sheer(0.18, line(ribs, '#000000', 1.6)) +
    sheer(0.4, rect(x, y, 55, 2, '#FFE2B0'))
  )
}

/**
 * Made once, when the module loads, so the stacks stay the same from frame to frame. Containers
 * are 55 by 21 and placed 57 and 22 apart, which leaves a thin gap between them.
 */
const cargo = many(8, 11, (random, column) =>
  Array.from({ length: random(3, 5) }, (_, level) =>
    container(column * 57, -22 * (level + 1), paints[random(0, 6)]!),
  ).join(''),
)

/** On the quay, next to the crane. */
const stored = [0, 1, 2]
  .map((at) => container(at * 57, 0, paints[at + 1]!) + container(at * 57 + 28, -22, paints[at + 3]!))
  .join('')

function ship(loop: number): string {
  // The cargo comes before the hull, whose upper edge at -34 covers the bottom 3 pixels of the
  // lowest containers, so that they seem to stand inside.
  return move(
    20,
    318 + swing(loop, 2) * 1.2,
    move(104, -30, cargo) +
      rect(24, -128, 62, 100, '#F0E4E2') +
      rect(16, -134, 78, 10, '#FFF3E4') +
      path('M30-116h50v9h-50zM30-98h50v9h-50zM30-80h50v9h-50z', '#5A5788') +
      path('M40-160h12v28h-12zM60-150h18v18h-18z', '#C4503F') +
      path('M-14-34H604L572 34H22Q0 34-6 12z', '#2C3158') +
      path('M-4 14H581L572 34H22Q2 34-4 14z', '#B5463C') +
      sheer(0.5, line('M-14-34H604', light, 2)),
  )
}

interface Crane {
  x: number
  size: number
  color: string
  offset: number
}

/** Takes a container off the ship, sets it down behind its legs and comes back for the next one. */
function crane(loop: number, { x, size, color, offset }: Crane): string {
  // Two rounds a loop. In each, the hook lifts at the ship, runs to the quay, lowers, lifts again,
  // runs back and lowers; the ranges below have to keep that order.
  const place = cycle(loop, 2, offset)
  // From -150 over the ship to 118, beyond the legs, which stand at 0 and 84. The second ramp
  // takes the first one back, so the round ends where it began.
  const hook = mix(-150, 118, between(place, 0.2, 0.46) - between(place, 0.68, 0.94))
  // 1 at both ends of the round: the first half falls from 1 as the hook lifts, the second climbs
  // back as it comes down again.
  const atShip = (1 - between(place, 0.04, 0.2)) + between(place, 0.92, 1)
  const atQuay = between(place, 0.46, 0.58) - between(place, 0.62, 0.74)
  // The rope is 26 long on the way, 78 at the ship and 176 on the quay, where the container ends
  // at 176 - 201 + 21 = -4, just above the ground.
  const rope = 26 + atShip * 52 + atQuay * 150
  // It appears and vanishes while the rope is fully down: the hook rests at the ship until 0.04,
  // and on the quay from 0.58 to 0.62.
  const carries = place > 0.02 && place < 0.6
  return move(
    x,
    378,
    line('M0 0V-238M84 0V-238M0-96H84M0-30L84-96M0-96L84-150', color, 8) +
      line('M-214-214H168M-214-214L34-302L168-214M34-302V-214', color, 6) +
      sheer(0.5, line('M-214-217H168M-4 0V-206', '#FFC79A', 1.6)) +
      rect(hook - 16, -214, 32, 11, '#F2B134', 2) +
      line(`M${hook - 11}-204V${rope - 204}M${hook + 11}-204V${rope - 204}`, shade(color, 0.3), 1.6) +
      rect(hook - 23, rope - 206, 46, 5, '#F2B134') +
      (carries ? container(hook - 27, rope - 201, paints[Math.round(offset * 10) % 7]!) : '') +
      circle(34, -306, 3, swing(loop, 12, offset) > 0 ? '#FF6B57' : '#7A3B4C'),
    size,
  )
}

function glitter(loop: number): string {
  return many(80, 300, (random) => {
    const depth = random(0, 100) / 100
    // Half of each swing is cut off, so a glint is out for a while before it flares again.
    const shine = Math.max(0, swing(loop, random(2, 5), random(0, 100) / 100))
    // The streak of light widens towards the lens, from 50 pixels either side of the sun at the
    // far shore to 290 at the front.
    const x = 612 + random(-100, 100) * (0.5 + depth * 2.4)
    const length = (8 + depth * 34) * (0.6 + shine * 0.4)
    return sheer(shine * 0.75, rect(x - length / 2, 306 + depth * 100, length, 1.5 + depth * 1.5, light, 1))
  })
}

/** Lorries on the quay, close to the lens. */
function lorry(loop: number, offset: number, color: string): string {
  // Runs from 980 to -280. The lorry reaches from 90 before this point, with its light, to about
  // 147 behind it, so both ends lie outside the 800 pixels and the jump back is not seen.
  const x = 980 - cycle(loop, 1, offset) * 1260
  const wheels = [16, 66, 118, 136].map((at) => circle(at, 20, 8, '#161A33') + circle(at, 20, 3, '#69709A'))
  return move(
    x,
    402,
    path('M0 12V-12Q2-18 10-18H34V12z', '#E9E2EA') +
      path('M4-1V-10Q5-13 10-13H20V-1z', '#3D4E8A') +
      rect(36, 8, 112, 6, '#20254A') +
      move(38, -13, container(0, 0, color) + container(54, 0, color)) +
      wheels.join('') +
      path('M0 6L-90 22V10z', 'rgba(255,226,166,.3)'),
  )
}

export const harbour: Scene = {
  about: '日落时的集装箱码头，岸桥把箱子从船上吊到岸边，海鸥飞过',
  stage: landscape,
  seconds: 14,
  start: 0.12,
  sound: [
    hiss({ low: 200, high: 1100, volume: 0.22, level: (loop) => 0.5 + 0.4 * swing(loop, 4) }),
    pad({ chords: ['0 7', '0 5', '0 7', '-2 5'], root: 165, volume: 0.05 }),
    beat({
      hits: '.......x.......................x........',
      pitch: 210,
      volume: 0.2,
      click: 0.5,
      length: 0.5,
    }),
  ],
  draw(loop) {
    // Ten pixels either way for the near crane, the ship and the stored containers, six for the
    // far crane and three for the skyline; the sun stays put. The skyline is drawn 40 pixels
    // beyond each edge, so the sway bares no gap.
    const sway = swing(loop) * 10
    // The water hides the feet of the far crane. The ship is drawn over the near crane, so a
    // container on the hook passes behind the cargo, and the quay then covers the glitter below
    // 378.
    return (
      gradient('sky', moods.dusk.sky) +
      gradient('water', moods.dusk.water) +
      rect(0, 0, 800, 450, 'url(#sky)') +
      glow(612, 246, 260, light, 0.95) +
      circle(612, 246, 25, '#FFF3D2') +
      move(
        sway * 0.3,
        0,
        sheer(
          0.6,
          path('M-40 306V268L90 246 190 266 330 236 470 268 620 250 740 272 860 252V306z', '#A9809F'),
        ),
      ) +
      move(sway * 0.6, 0, fade(0.4, crane(loop, { x: 300, size: 1.05, color: '#5A5788', offset: 0.3 }))) +
      rect(0, 304, 800, 150, 'url(#water)') +
      glitter(loop) +
      birds(loop, { count: 6, sky: [60, 130], color: near }) +
      move(sway, 0, crane(loop, { x: 650, size: 1.1, color: '#3A3B6B', offset: 0 }) + ship(loop)) +
      rect(0, 378, 800, 80, '#2A2D55') +
      rect(0, 378, 800, 4, '#F0A98F') +
      move(690 + sway, 357, stored) +
      lorry(loop, 0, '#E6A23C') +
      lorry(loop, 0.42, '#3E77B6')
    )
  },
}
