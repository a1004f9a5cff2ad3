/*
 * Paints a hand loom seen from the front, weaving sixteen threads in one loop. Cloth, shuttle and
 * reed work out their state from loop alone, and their timings interlock: the shuttle crosses,
 * then the reed swings down, and the new row appears beneath it. The pattern has as many rows as
 * there are picks, so the cloth ends the loop as it began.
 */
import { gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, motes, spot, vignette } from '../effects'
import { arc, between, cycle, mix, sheer } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss } from '../sound'

const picks = 16
const thread = 9
const fell = 470
/**
 * The digits in pattern are indexes into this list, so a digit above 4 would find no color.
 */
const colors = ['#8E1F2B', '#E3B04B', '#1F4E5F', '#F3E6CB', '#C4483B']

/** The pattern comes again after as many threads as are woven in a loop. */
const pattern = [
  '0000000000000000',
  '0111111001111110',
  '0100001001000010',
  '0102201001022010',
  '0102201441022010',
  '0100004334000010',
  '0111143223411110',
  '0000432112340000',
  '0000432112340000',
  '0111143223411110',
  '0100004334000010',
  '0102201441022010',
  '0102201001022010',
  '0100001001000010',
  '0111111001111110',
  '0000000000000000',
]

function cloth(loop: number): string {
  // A new thread comes to lie while the comb covers it.
  const woven = Math.floor(loop * picks + 0.16)
  // The cloth sinks by one thread, 9 units, just before woven steps up. At the step slide falls
  // back to 0 while each pattern row moves one place down, so the two cancel and no jump shows.
  const slide = between(cycle(loop, picks, 0.16), 0.84, 1) * thread
  const cell = 360 / 32
  return Array.from({ length: 34 }, (_, row) => {
    // JavaScript's % keeps the minus sign, hence the second round: with woven 0, row 20 gives -4,
    // then 12.
    const index = (((woven - row) % picks) + picks) % picks
    const y = fell + row * thread + slide
    let stripes = ''
    for (let column = 0; column < 32; column++) {
      const color = colors[Number(pattern[index]![column % 16])]!
      stripes += rect(45 + column * cell, y, cell + 0.4, thread + 0.4, color)
    }
    return stripes + sheer(0.28, rect(45, y, 360, 1.4, '#1A0C0C'))
  }).join('')
}

/** Half of the threads rises, half sinks, and they change with every pick. */
function warp(loop: number): string {
  const place = cycle(loop, picks / 2)
  const open = between(place, 0, 0.12) - between(place, 0.38, 0.62) + between(place, 0.88, 1)
  const sets = [1, -1].map((side) => {
    const lift = side * mix(-1, 1, open) * 16
    // The second set is shifted by 7.5, half the spacing, so its threads lie between those of the
    // first.
    const threads = Array.from({ length: 24 }, (_, index) => 49 + index * 15 + (side > 0 ? 0 : 7.5))
    const d = threads
      .map((x) => `M${x} ${fell}L${x + (x - 225) * -0.04} ${296 - lift}L${x + (x - 225) * -0.14} 120`)
      .join('')
    const heddles = threads.map((x) => `M${x + (x - 225) * -0.04} ${246 - lift}v100`).join('')
    return (
      line(d, side > 0 ? '#F7E9CC' : '#C9A878', 3) +
      sheer(0.4, line(heddles, '#FFFFFF', 1.2)) +
      rect(36, 236 - lift, 378, 10, '#A8743F', 4) +
      rect(36, 346 - lift, 378, 10, '#8B5A2E', 4)
    )
  })
  return sets.join('')
}

function shuttle(loop: number): string {
  const round = cycle(loop, picks / 2)
  // One round is two picks: across in the first, back in the second. In terms of a single pick the
  // flight lasts from 0.2 to 0.68, and the reed starts at 0.68, so the two do not collide.
  const flight = between(round, 0.1, 0.34) - between(round, 0.6, 0.84)
  const x = mix(-40, 490, flight)
  const thrown =
    flight > 0.01 && flight < 0.99
      ? line(`M${round < 0.5 ? 45 : 405} ${fell - 3}L${x} 424`, '#E3B04B', 2.4)
      : ''
  return (
    thrown +
    move(
      x,
      422,
      path('M-58 0Q-30-16 0-16T58 0Q30 16 0 16T-58 0z', '#7A4526') +
        path('M-30-3Q0-12 30-3V5Q0 12-30 5z', '#2D1812') +
        rect(-24, -5, 48, 10, '#E3B04B', 5) +
        sheer(0.6, line('M-46-3Q0-18 46-3', '#F2C08A', 2)),
    )
  )
}

/** The comb that beats each thread home. */
function reed(loop: number): string {
  // The stroke is deepest at 0.84 of a pick, the very moment cloth adds its row. Here beat is a
  // number and hides the imported sound helper.
  const beat = arc(between(cycle(loop, picks), 0.68, 1))
  const teeth = Array.from({ length: 31 }, (_, index) => `M${45 + index * 12} 0v50`).join('')
  return move(
    0,
    mix(336, 424, beat),
    sheer(0.8, line(teeth, '#8B5A2E', 2)) +
      rect(24, -12, 402, 16, '#8B5A2E', 6) +
      rect(24, 46, 402, 13, '#A8743F', 6) +
      sheer(0.5, rect(30, -10, 390, 3, '#F2C08A', 2)),
  )
}

export const loom: Scene = {
  about: '木织机上梭子来回穿，红底金花的锦缎一寸寸织出来',
  stage: portrait,
  seconds: 12,
  start: 0.0275,
  sound: [
    hiss({ low: 150, high: 900, volume: 0.06 }),
    beat({ hits: '.x..-..-'.repeat(16), pitch: 320, volume: 0.16, click: 0.6, length: 0.09 }),
    beat({ hits: '......x.'.repeat(16), pitch: 130, volume: 0.4, click: 0.5, length: 0.16 }),
  ],
  draw(loop) {
    const beam = (y: number, height: number) =>
      rect(0, y, 450, height, 'url(#wood)') + sheer(0.5, rect(0, y + 3, 450, 3, '#F2C08A'))
    // The beams come after warp and cloth because they cover the upper thread ends at 120 and the
    // last rows of cloth. The side posts likewise hide the resting shuttle.
    return (
      gradient('room', ['#4B342A', '#2A1B18']) +
      gradient('wood', ['#B07A45', '#5F3A20']) +
      haze('sun', '#FFD08A') +
      rect(0, 0, 450, 800, 'url(#room)') +
      spot('sun', 360, 60, 380, 0.7) +
      warp(loop) +
      cloth(loop) +
      shuttle(loop) +
      reed(loop) +
      beam(92, 42) +
      beam(742, 64) +
      rect(0, 0, 30, 800, '#6B4226') +
      rect(420, 0, 30, 800, '#5A3620') +
      sheer(0.4, rect(26, 0, 3, 800, '#E0A468')) +
      group(path('M300-20H420L160 820H-40z', '#FFE2AE'), 'opacity=".09"') +
      motes(loop, 26, { x: 0, y: 30, width: 450, height: 730 }) +
      vignette(450, 800)
    )
  },
}
