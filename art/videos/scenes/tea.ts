/*
 * Paints one moment of an endless tea-pouring loop as a string of SVG, later pieces covering
 * earlier ones. draw turns the loop position into a few numbers (place, shift, full, tilt, flow)
 * and hands them to the painters, which keep no state between calls. room also carries gradient
 * and haze definitions that later shapes use by name. flowAt drives both the stream and the
 * loudness of the hiss, which keeps sound and picture together.
 */
import { circle, ellipse, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, steam, vignette } from '../effects'
import { arc, between, cycle, many, mix, sheer, swing, zoom } from '../motion'
import { portrait, type Scene } from '../scene'
import { hiss, strings } from '../sound'

/**
 * Glasses and mat share this step. It equals ten slats of 25, so a shift by one glass lands the
 * slats on the old pattern.
 */
const spacing = 250
const table = 610
/**
 * y grows downwards, so the rim has the smaller number. With these values surface gives 596 for an
 * empty glass and 492.6 for one filled to 0.94.
 */
const glass = { top: 452, bottom: 604 }

/** How much tea comes out of the pot while a glass is filled. */
const flowAt = (place: number) => between(place, 0.08, 0.16) * (1 - between(place, 0.73, 0.77))

/** How full a glass gets, and where its tea ends. */
const surface = (full: number) => mix(glass.bottom - 8, glass.top + 34, full)

function room(loop: number): string {
  const lights = many(15, 40, (random, index) => {
    const x = random(-20, 470) + swing(loop, 1, index / 15) * 6
    return spot(index % 3 ? 'lamp' : 'window', x, random(20, 430), random(26, 80), random(20, 55) / 100)
  })
  return (
    gradient('room', ['#2A1D1B', '#5A3B2C', '#9A6A45']) +
    gradient('table', ['#7A4E31', '#3A2219']) +
    haze('lamp', '#FFC67A') +
    haze('window', '#FFE9C4') +
    haze('steam', '#FFF6E6') +
    rect(0, 0, 450, table, 'url(#room)') +
    lights
  )
}

function cup(x: number, full: number, loop: number, poured: boolean): string {
  const top = surface(full)
  // Half the inner width at height y, from 44 at the bottom to 56 at the rim. At 492.6 it is 44 +
  // 12 * 111.4 / 152, about 52.8, which keeps the tea against the slanting glass.
  const half = (y: number) => mix(44, 56, (glass.bottom - y) / (glass.bottom - glass.top))
  const ripple = poured ? swing(loop, 36) * 1.6 : 0
  // The surface ellipse has a height of its own and would show even in an empty glass, hence the
  // limit.
  const tea =
    full > 0.01
      ? path(
          `M${-half(top)} ${top}L-43 ${glass.bottom - 14}Q-42 ${glass.bottom - 6} -34 ${glass.bottom - 6}` +
            `H34Q42 ${glass.bottom - 6} 43 ${glass.bottom - 14}L${half(top)} ${top}z`,
          'url(#tea)',
        ) +
        ellipse(0, top, half(top), 8 + ripple, '#F0A24A') +
        sheer(0.6, ellipse(-8, top, half(top) * 0.6, 4 + ripple, '#FFD58F'))
      : ''
  return move(
    x,
    0,
    sheer(0.5, ellipse(0, glass.bottom + 8, 78, 13, '#1C0F0B')) +
      sheer(0.5 * full, ellipse(22, glass.bottom + 15, 70, 10, '#E88F35')) +
      sheer(
        0.16,
        path(
          `M-57 ${glass.top}L-46 ${glass.bottom}H46L57 ${glass.top}A57 9 0 0 1-57 ${glass.top}z`,
          '#FFFFFF',
        ),
      ) +
      tea +
      line(
        `M-57 ${glass.top}L-46 ${glass.bottom - 8}Q-45 ${glass.bottom} -36 ${glass.bottom}H36`,
        '#FFF3DF',
        2.5,
      ) +
      line(`M36 ${glass.bottom}Q45 ${glass.bottom} 46 ${glass.bottom - 8}L57 ${glass.top}`, '#FFF3DF', 2.5) +
      sheer(
        0.75,
        `<ellipse cy="${glass.top}" rx="57" ry="9" fill="none" stroke="#FFF7EA" stroke-width="2.5"/>`,
      ) +
      sheer(0.55, path(`M-44 ${glass.top + 20}l9 1 6 100-9-2z`, '#FFFFFF')) +
      steam(loop, { x: 0, y: top - 10, width: 44, height: 190, strength: 0.34 * full, times: 3, puffs: 9 }),
  )
}

function pot(tilt: number): string {
  const body =
    path('M-64-46C-30-84 90-92 150-40C196 6 184 92 130 112H-6C-62 96-84 18-64-46z', 'url(#clay)') +
    path('M-56 34C-104 34-112-16-150-34L-164-18C-136 10-130 74-34 84z', 'url(#clay)') +
    ellipse(46, -66, 74, 13, '#6B2F20') +
    ellipse(46, -72, 64, 11, '#A9573A') +
    circle(46, -92, 14, '#A9573A') +
    sheer(0.4, line('M-34-26C-52 10-44 56-22 78', '#FFC79A', 9)) +
    sheer(0.3, circle(42, -96, 5, '#FFE3C4')) +
    line('M164-12C250-50 262 66 168 82', '#7C3A28', 25)
  // Moves the pot between rest at (414, 232), turned by -6 degrees, and pouring at (394, 262),
  // turned by -30. At full tilt the spout's mouth comes to about (245, 318), where stream starts
  // its path, so a change here has to be made there too.
  return group(
    body,
    `transform="translate(${394 + (1 - tilt) * 20} ${262 - (1 - tilt) * 30}) rotate(${-6 - tilt * 24})"`,
  )
}

function stream(loop: number, flow: number, full: number): string {
  if (flow <= 0) return ''
  // The end runs down from 330 to the surface while flow climbs to 0.5, and draws back up as the
  // flow dries out.
  const end = mix(330, surface(full), between(flow, 0, 0.5))
  const sway = swing(loop, 24) * 1.2
  const width = 4.5 * Math.min(1, flow * 2)
  const drops = many(7, 90, (random, index) => {
    const leap = cycle(loop, 30, index / 7)
    const x = 225 + random(-34, 34) * leap
    return circle(x, surface(full) - arc(leap) * random(8, 26), 2.2, '#FFC576')
  })
  const d = `M246 319Q227 322 225 ${mix(330, end, 0.3)}L${225 + sway} ${end}`
  return (
    line(d, '#E8963F', width * 2) + sheer(0.8, line(d, '#FFE0AE', width * 0.6)) + (full > 0.02 ? drops : '')
  )
}

/** The bamboo mat under the glasses moves along with them. */
function tray(shift: number): string {
  // At shift 0 the 40 slats start from -250 to 725, at shift 1 from -500 to 475, so the 450 wide
  // picture stays covered.
  const slats = Array.from({ length: 40 }, (_, index) => `M${index * 25 - 250 - shift * spacing} 600l-8 46`)
  return (
    rect(0, 596, 450, 54, '#A8743F') +
    sheer(0.5, line(slats.join(''), '#6B4423', 3)) +
    rect(0, 646, 450, 8, '#4A2C18') +
    sheer(0.5, rect(0, 596, 450, 2, '#FFDFA8'))
  )
}

/** A twig close to the lens. */
function blossom(loop: number): string {
  const flowers = many(9, 12, (random, index) => {
    const [x, y, size] = [30 + index * 27, 742 - index * 9 + random(-26, 22), random(10, 17)]
    const petals = [0, 1, 2, 3, 4].map((petal) => {
      // 1.257 is a fifth of a full turn in radians; adding index turns the flowers differently.
      const angle = petal * 1.257 + index
      return circle(
        x + Math.cos(angle) * size * 0.7,
        y + Math.sin(angle) * size * 0.7,
        size * 0.62,
        '#F3B8B4',
      )
    })
    return petals.join('') + circle(x, y, size * 0.34, '#FFE3A6')
  })
  const sway = `rotate(${swing(loop, 2) * 1.6} 0 800)`
  return group(
    line('M-20 770Q120 730 268 664M90 742Q130 700 140 664', '#2B1713', 7) + flowers,
    `transform="${sway}"`,
  )
}

/** Three glasses a loop: each is filled, then the next one comes. */
export const tea: Scene = {
  about: '紫砂壶往玻璃杯里倒茶，一杯接一杯，热气往上飘',
  stage: portrait,
  seconds: 12,
  start: 0.2,
  sound: [
    hiss({ low: 500, high: 1600, volume: 0.3, level: (loop) => flowAt(cycle(loop, 3)) }),
    strings({
      notes: '0 . 7 9 . 12 . 7 4 . 9 7 . 4 2 . 0 . 4 7 . 2 . .',
      root: 220,
      volume: 0.14,
      ring: 2.4,
    }),
  ],
  draw(loop) {
    const place = cycle(loop, 3)
    const shift = between(place, 0.8, 1)
    // Filling waits until 0.12 although tea flows from 0.08, as the stream first has to reach the
    // glass.
    const full = between(place, 0.12, 0.76) * 0.94
    const tilt = between(place, 0.02, 0.12) * (1 - between(place, 0.74, 0.86))
    const flow = flowAt(place)
    // Glasses left of the middle hold 0.94, the level on which full ends. When place wraps from 1
    // to 0, the glass just filled stands at x = -25, exactly where the one with at = -1 is drawn
    // next, so nothing jumps.
    const glasses = [-2, -1, 0, 1, 2].map((at) => {
      const filled = at < 0 ? 0.94 : at === 0 ? full : 0
      return cup(225 + (at - shift) * spacing, filled, loop, at === 0 && flow > 0)
    })
    return (
      gradient('tea', ['#E8923A', '#B4561E']) +
      gradient('clay', ['#B5603F', '#6E2F20']) +
      room(loop) +
      rect(0, table - 40, 450, 240, 'url(#table)') +
      sheer(0.35, line('M0 571H450', '#FFD9A6', 2)) +
      zoom(225, 540, 1.25, tray(shift) + glasses.join('') + stream(loop, flow, full) + pot(tilt)) +
      blossom(loop) +
      vignette(450, 800)
    )
  },
}
