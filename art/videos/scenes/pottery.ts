/*
 * Paints a potter's wheel on which clay grows from bowl to vase to tall jar and is pressed down
 * again. The function clay turns loop into a height and a width profile, and both vessel and hands
 * ask it, so the fingers stay on the wall as the shape changes. The turning itself is only
 * suggested, by smears and splashes that circle 24 times and by a slight sway of the rim.
 */
import { ellipse, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, motes, spot, vignette } from '../effects'
import { arc, between, cycle, many, mix, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { hiss, strings } from '../sound'

const wheel = 604
const axis = 225

/** Half the width of the clay from its foot (0) to its rim (1): a bowl, a vase and a tall jar. */
const shapes: ((up: number) => number)[] = [
  (up) => 58 + 62 * Math.sin(up * 1.5),
  (up) => 62 + 46 * Math.sin(up * 2.7) - 34 * up ** 3,
  (up) => 58 + 30 * Math.sin(up * 3.3) + 22 * up ** 6,
]
const heights = [118, 190, 262]

/** How the clay stands at a place in the loop: it is drawn up, and pressed down again. */
function clay(loop: number) {
  const up = between(loop, 0.06, 0.3) + between(loop, 0.38, 0.62) - 2 * between(loop, 0.82, 0.99)
  // up runs from 0 to 2. At exactly 2 floor would point past the last shape, so from stops at 1
  // and part becomes 1. With up at 1.5 the height lies midway between 190 and 262, at 226.
  const from = Math.min(1, Math.floor(up))
  const part = up - from
  return {
    height: mix(heights[from]!, heights[from + 1]!, part),
    half: (place: number) => mix(shapes[from]!(place), shapes[from + 1]!(place), part),
  }
}

/** Ten wide from its middle to its side, and ten high. */
const jar = 'M-4-10H4C5-7 10-6 10-3.6Q10 0 5 0H-5Q-10 0-10-3.6C-10-6-5-7-4-10z'

function room(): string {
  const jars = many(8, 40, (random, index) => {
    // Four jars stand on each shelf, and the jar path has its foot at 0, so the shelf's y can be
    // used as it is.
    const [x, shelf] = [54 + (index % 4) * 112 + random(-8, 8), [176, 318, 460][Math.floor(index / 4)]!]
    const [size, color] = [random(22, 32), ['#9C6A4A', '#6F7F86', '#C9A27C', '#54636B'][random(0, 3)]!]
    const tall = size * (random(14, 24) / 10)
    return (
      group(path(jar, color), `transform="translate(${x} ${shelf}) scale(${size / 10} ${tall / 10})"`) +
      sheer(0.25, ellipse(x - size * 0.45, shelf - tall * 0.4, size * 0.16, tall * 0.2, '#FFF0D6'))
    )
  })
  return (
    rect(0, 0, 450, 800, 'url(#wall)') +
    rect(0, 176, 450, 9, '#5A3E30') +
    rect(0, 318, 450, 9, '#5A3E30') +
    jars +
    spot('sun', 90, 130, 400, 0.55) +
    sheer(0.09, path('M-20-20H120L470 560V760L-20 210z', '#FFE9C0'))
  )
}

function vessel(loop: number): string {
  const { height, half } = clay(loop)
  const steps = Array.from({ length: 25 }, (_, step) => step / 24)
  // The sway is 0 at the foot and at most 1.2 at the rim. Both sides add it with the same sign, so
  // the clay leans without getting wider.
  const wobble = (up: number) => swing(loop, 40, up * 0.2) * up * 1.2
  const right = steps.map((up) => `${axis + half(up) + wobble(up)} ${wheel - up * height}`)
  // Reversed, so that the outline climbs the right side and comes down the left; otherwise the two
  // sides would cross.
  const left = steps.toReversed().map((up) => `${axis - half(up) + wobble(up)} ${wheel - up * height}`)
  const rim = half(1)
  const grooves = many(15, 7, (random, index) => {
    const up = (index + 1) / 17
    const [wide, y] = [half(up) - 2, wheel - up * height]
    return sheer(
      random(8, 26) / 100,
      line(`M${axis - wide} ${y}Q${axis} ${y + wide * 0.2} ${axis + wide} ${y}`, '#5B2F1D', 2.4),
    )
  })
  const smears = many(12, 19, (random) => {
    const [up, turn] = [random(6, 92) / 100, cycle(loop, 24, random(0, 100) / 100)]
    // The second half of a turn is behind the clay and is not drawn. In front, turn 0 is the left
    // edge, 0.25 the middle and 0.5 the right edge; arc makes the smear narrow and faint at both
    // edges, so it comes and goes unseen.
    if (turn > 0.5) return ''
    const x = axis - Math.cos(turn * 2 * Math.PI) * half(up) * 0.95
    return sheer(
      arc(turn * 2) * 0.35,
      ellipse(x, wheel - up * height + 9, arc(turn * 2) * 20 + 1, 2.6, '#FFE0BF'),
    )
  })
  return (
    path(`M${right.join('L')}L${left.join('L')}z`, 'url(#clay)') +
    ellipse(axis, wheel, half(0), half(0) * 0.14, '#8A5136') +
    grooves +
    smears +
    ellipse(axis + wobble(1), wheel - height, rim, rim * 0.2, '#D59A70') +
    ellipse(axis + wobble(1), wheel - height + 3, rim * 0.86, rim * 0.15, '#6A3B28')
  )
}

/** Two hands follow the wall of the clay. */
function hands(loop: number): string {
  const { height, half } = clay(loop)
  // The hands travel between 0.22 and 0.78 of the current height, three times a loop, and so never
  // reach the rim or the foot.
  const place = 0.5 + 0.28 * swing(loop, 3)
  const y = wheel - height * place
  // One drawing serves for both hands: a side of -1 mirrors it, and the 5 units keep it just off
  // the wall.
  const hand = (side: 1 | -1) =>
    `<g transform="translate(${axis + side * (half(place) + 5)} ${y}) scale(${side} 1)">` +
    path('M60 4L250 150V290L44 66z', '#3F5B78') +
    path('M60 4L96 32L76 100L44 66z', '#D9E0E6') +
    path('M6 34Q20-34 64-10L92 26L66 82Q34 78 6 34z', '#DDA27C') +
    line('M22-8Q2-34-6-58M30 2Q6-16-4-36M30 16Q10 6-5-12M30 30Q12 26-3 12', '#E6AF8A', 14) +
    sheer(0.5, line('M24 4Q8-10 0-26M24 20Q12 12 0 0', '#B97B57', 2)) +
    sheer(0.5, path('M4 20Q20 10 40 44Q20 50 4 20z', '#A9694A')) +
    '</g>'
  return hand(-1) + hand(1)
}

export const pottery: Scene = {
  about: '陶艺师傅在转盘上拉坯，泥从碗拉成花瓶，又收回一团泥',
  stage: portrait,
  seconds: 14,
  start: 0.7,
  sound: [
    hiss({ low: 70, high: 240, volume: 0.5, level: (loop) => 0.8 + 0.2 * swing(loop, 24) }),
    strings({
      notes: '0 . 7 . 12 9 . 7 . 4 . 2 4 . . .',
      root: 196,
      volume: 0.13,
      ring: 3,
    }),
  ],
  draw(loop) {
    // Nine spots share the ring evenly, and their 24 turns match those of the smears and the swell
    // of the hiss. Change the three together.
    const splash = Array.from({ length: 9 }, (_, ring) => {
      const turn = cycle(loop, 24, ring / 9) * 2 * Math.PI
      return ellipse(axis + Math.cos(turn) * 150, wheel + 12 + Math.sin(turn) * 20, 13, 3, '#B9825E')
    })
    return (
      gradient('wall', ['#6B5141', '#4A372F', '#2C211F']) +
      gradient('clay', ['#7A452F', '#C98A62', '#E2AD84', '#B06F4B', '#6E3C29'], 'right') +
      gradient('bench', ['#4B342A', '#1E1514']) +
      haze('sun', '#FFD9A0') +
      room() +
      path('M0 690H450V800H0z', 'url(#bench)') +
      ellipse(axis, 690, 240, 44, '#33241F') +
      rect(axis - 26, 620, 52, 70, '#3A3235') +
      ellipse(axis, wheel + 22, 186, 31, '#241B1D') +
      ellipse(axis, wheel + 12, 186, 31, '#6C6366') +
      sheer(0.6, ellipse(axis, wheel + 12, 150, 24, '#8B8082')) +
      splash.join('') +
      vessel(loop) +
      hands(loop) +
      move(38, 700, path('M-10 0H74L64 62H0z', '#54636B') + ellipse(32, 0, 42, 9, '#8FA6A9')) +
      motes(loop, 30, { x: 0, y: 80, width: 450, height: 540 }) +
      vignette(450, 800)
    )
  },
}
