/*
 * Paints a rainy night seen from an office desk, in layers from far to near: blurred city lights,
 * falling streaks, drops on the glass, then the window bar and the desk. Towers, drops and streaks
 * take their places from fixed seeds, so only loop moves them. What travels is either outside the
 * picture, covered by the desk or faded out when it starts over.
 */
import { circle, ellipse, fade, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, steam, vignette } from '../effects'
import { between, cycle, many, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss, pad } from '../sound'

/**
 * These names are also the ids that draw hands to haze; a light added here needs its haze there.
 */
const lights = ['amber', 'rose', 'blue', 'mint'] as const

/** The city behind the wet glass: no shapes, only its lights. */
function city(loop: number): string {
  const towers = many(7, 7, (_, index) => {
    const [x, top] = [index * 68 - 12, 190 + ((index * 83) % 210)]
    const windows = many(Math.floor((620 - top) / 30) * 3, index * 500, (random, window) => {
      if (random(0, 9) < 4) return ''
      const wink = 0.7 + 0.3 * swing(loop, random(1, 3), random(0, 100) / 100)
      const [left, y] = [x + 12 + (window % 3) * 18, top + 24 + Math.floor(window / 3) * 30]
      // Only 0 to 3 name a light and the other draws fall back to amber, so 10 of 13 windows are
      // amber on average. In the lower row below, it is 4 of 7.
      return spot(lights[random(0, 12)] ?? 'amber', left, y, random(10, 17), wink * 0.75)
    })
    return rect(x, top, 60, 620, index % 2 ? '#26376F' : '#1D2B5A', 14) + windows
  })
  const windows = many(16, 70, (random) =>
    spot(lights[random(0, 6)] ?? 'amber', random(0, 450), random(440, 610), random(24, 38), 0.6),
  )
  const cars = many(9, 900, (random, index) => {
    const leaves = index % 2 > 0
    const place = cycle(loop, 1, random(0, 100) / 100)
    // Cars start and end beyond the edges, for example from 520 to -80, far enough for a glow of
    // radius 30 to jump back unseen.
    const x = leaves ? 520 - place * 600 : place * 600 - 70
    return spot(leaves ? 'rose' : 'amber', x, leaves ? 622 : 596, 30, 0.95)
  })
  return towers + windows + cars
}

function drop(x: number, y: number, size: number): string {
  return (
    ellipse(x, y, size, size * 1.2, 'url(#drop)') +
    sheer(0.9, circle(x - size * 0.3, y - size * 0.45, size * 0.24, '#FFFFFF'))
  )
}

/**
 * The fourth power keeps big drops rare: a draw of 10 adds 0.2 to the size, a draw of 20 adds 3.2.
 * The drops are built once, as they never move.
 */
const resting = many(230, 3000, (random) =>
  drop(random(0, 450), random(0, 640), random(10, 30) / 10 + random(0, 20) ** 4 / 50_000),
)

/** Waits, runs a little, waits again, and is gone at the bottom. */
function running(loop: number): string {
  return many(17, 6000, (random, index) => {
    const place = cycle(loop, 1 + (index % 2), random(0, 100) / 100)
    const stops = [random(5, 20) / 100, random(30, 45) / 100, random(55, 70) / 100]
    // Each of the three runs adds a third of the way within 0.14 of the cycle. The last one ends
    // at 0.84 at the latest, so fall always reaches 1 before the drop fades.
    const fall = stops.reduce((sum, stop) => sum + between(place, stop, stop + 0.14) / 3, 0)
    const start = random(-30, 200)
    const x = random(10, 440)
    const y = start + fall * (700 - start) + place * 12
    const size = random(48, 72) / 10
    // The sway depends on y, not on time, so a waiting drop hardly moves sideways.
    const wobble = Math.sin(y / 26 + index) * 3
    // The trail is at most 210 long and never reaches above the place where the drop began.
    const trail = `M${x} ${Math.max(start, y - 210)}Q${x - 2} ${y - 90} ${x + wobble} ${y}`
    // The drop fades in over the first twelfth and out over the last, which hides its return to
    // the top.
    const shown = Math.min(1, place * 12, (1 - place) * 12)
    return fade(shown, sheer(0.16, line(trail, '#DCEBFF', size * 1.2)) + drop(x + wobble, y, size))
  })
}

function streaks(loop: number): string {
  return many(60, 800, (random) => {
    const y = cycle(loop, random(14, 20), random(0, 100) / 100) * 800 - 100
    const x = random(0, 520) - y * 0.08
    return sheer(0.16, line(`M${x} ${y}l-4 ${random(30, 60)}`, '#CFE0FF', 1.4))
  })
}

function desk(loop: number): string {
  return (
    rect(0, 640, 450, 160, 'url(#desk)') +
    rect(0, 636, 450, 7, '#B98A5E') +
    spot('amber', 330, 690, 210, 0.5) +
    line('M396 688V580L336 506', '#C9A15A', 7) +
    ellipse(396, 690, 40, 8, '#C9A15A') +
    spot('amber', 300, 560, 120, 0.9) +
    group(
      path('M-50 30Q-46-26 0-28T50 30z', '#2F6B55') + ellipse(0, 30, 50, 8, '#FFF3D1'),
      'transform="translate(318 506) rotate(14)"',
    ) +
    sheer(0.35, ellipse(120, 716, 64, 10, '#0B0F1E')) +
    path('M76 628H160Q160 706 138 712H98Q76 706 76 628z', '#F2EFE9') +
    path('M136 628H160Q160 706 138 712H120Q136 690 136 628z', '#CFCBD0') +
    line('M160 646q26 0 22 24q-4 18-28 18', '#E4E0DC', 8) +
    ellipse(118, 628, 42, 8, '#FFFFFF') +
    ellipse(118, 630, 35, 5.5, '#6B4128') +
    steam(loop, { x: 118, y: 624, width: 46, height: 230, strength: 0.6, times: 2, puffs: 14 }) +
    move(
      206,
      700,
      rect(0, 0, 96, 12, '#3E6FB0', 2) +
        rect(5, -11, 88, 11, '#E9E4DA', 2) +
        rect(2, -22, 92, 11, '#C4604A', 2),
    )
  )
}

export const rain: Scene = {
  about: '雨夜的办公室，雨珠顺着玻璃往下滑，窗外灯火模糊，桌上一杯热咖啡',
  stage: portrait,
  seconds: 14,
  start: 0.4,
  sound: [
    hiss({ low: 900, high: 5000, volume: 0.13 }),
    hiss({ low: 100, high: 500, volume: 0.22, level: (loop) => 0.7 + 0.3 * swing(loop, 2) }),
    pad({
      chords: ['0 7 12 16', '-3 4 9 12', '-7 0 9 12', '-5 2 7 11'],
      root: 196,
      volume: 0.035,
    }),
    beat({ hits: 'x.....-.x...-...x.....-.x...-...', pitch: 62, volume: 0.22, length: 0.3 }),
  ],
  draw(loop) {
    // The gradient for the drops is written out because its stops carry opacities, which let the
    // city shine through. The desk is painted after the rain and covers the lower ends of streaks
    // and running drops.
    return (
      gradient('sky', ['#0E1734', '#22315F', '#3C4A7E']) +
      gradient('desk', ['#6E4A34', '#2E2022']) +
      '<linearGradient id="drop" x2="0" y2="1"><stop stop-color="#0E1734" stop-opacity=".55"/>' +
      '<stop offset="1" stop-color="#DCE9FF" stop-opacity=".75"/></linearGradient>' +
      haze('amber', '#FFC36B') +
      haze('rose', '#FF6A6A') +
      haze('blue', '#6FB2FF') +
      haze('mint', '#7FF0CF') +
      haze('steam', '#F3F0FF') +
      rect(0, 0, 450, 800, 'url(#sky)') +
      city(loop) +
      streaks(loop) +
      resting +
      running(loop) +
      rect(218, 0, 14, 640, '#1B2236') +
      sheer(0.35, rect(218, 0, 2, 640, '#8FA5D6')) +
      desk(loop) +
      vignette(450, 800)
    )
  },
}
