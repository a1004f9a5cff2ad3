/*
 * Paints a sewing machine at work, with cloth running from right to left under its needle. Needle,
 * thread lever, handwheel and stitches all go by the same 40 beats in a loop, so each stroke
 * leaves one stitch. The printed flowers move at the speed of the stitches, while the hands and
 * the folds sway more slowly. The cloth is painted over the machine, which makes the needle seem
 * to enter it.
 */
import { circle, ellipse, gradient, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, vignette } from '../effects'
import { cycle, many, mix, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'
import { beat, hiss } from '../sound'

const plate = 330
const needleX = 372

/** Bolts of cloth on the shelves, out of focus. */
function room(loop: number): string {
  const bolts = many(22, 15, (random, index) => {
    // Eleven bolts go on each shelf; their 82 units of height bring them down to the boards at 104
    // and 208.
    const [x, y] = [(index % 11) * 76 + random(-4, 4), index < 11 ? 22 : 126]
    const color = ['#C4604A', '#E6B04A', '#4E7FA8', '#6B9080', '#E3CDB4', '#8E5A78', '#2F4F6F'][random(0, 6)]!
    return (
      rect(x, y, 62, 82, color, 10) +
      sheer(0.2, rect(x + 40, y, 22, 82, '#1A1028', 10)) +
      sheer(0.3, rect(x + 8, y + 6, 8, 70, '#FFFFFF', 4))
    )
  })
  return (
    rect(0, 0, 800, 450, 'url(#wall)') +
    bolts +
    rect(0, 104, 800, 12, '#7A5238') +
    rect(0, 208, 800, 12, '#7A5238') +
    sheer(0.4, rect(0, 0, 800, 240, '#4B342A')) +
    many(9, 60, (random) =>
      spot(
        'lamp',
        random(0, 800),
        random(10, 190),
        random(24, 56),
        0.3 + 0.15 * swing(loop, 2, random(0, 9) / 9),
      ),
    )
  )
}

function machine(loop: number): string {
  const beat = cycle(loop, 40)
  // Despite the name, a larger value puts the needle lower. At beat 0 it is 34 and the tip reaches
  // 324, below the cloth's edge at 320; at beat 0.5 it is 0 and the tip hangs at 290.
  const high = (1 + Math.cos(beat * 2 * Math.PI)) * 17
  const lever = swing(loop, 40, 0.1) * 13
  const turn = loop * 360 * 40
  // The thread follows both moving parts, so its points must use the same lever and high as the
  // lever's ring and the needle.
  const thread = `M430 26L404 60V${118 + lever}L382 150L${needleX} ${214 + high}V${276 + high}`
  return (
    path('M322 66Q322 40 350 40H740Q800 40 800 96V450H664V176Q664 152 640 152H430V212H322z', 'url(#body)') +
    sheer(0.5, path('M336 66Q336 52 352 52H740L744 64H350Q344 64 344 74V200H336z', '#FFFFFF')) +
    rect(470, 84, 150, 34, '#C9A15A', 4) +
    sheer(0.8, rect(478, 91, 134, 20, '#1E2E4E', 3)) +
    rect(500, 97, 90, 7, '#E6C88A', 3) +
    rect(418, 4, 26, 40, '#D9453F', 4) +
    rect(412, 0, 38, 7, '#F3E6CB', 2) +
    rect(412, 38, 38, 7, '#F3E6CB', 2) +
    rect(398, 84, 10, 72, '#101A30', 4) +
    circle(403, 118 + lever, 7, '#E3E9F2') +
    rect(364, 206, 16, 34 + high, '#D5DDE8', 3) +
    rect(360, 232 + high, 24, 14, '#8FA2B9', 3) +
    path(`M${needleX - 2.5} ${246 + high}h5l-1.6 44h-1.8z`, '#F4F8FC') +
    line(thread, '#E5484D', 2) +
    rect(392, 206, 10, 96, '#B9C5D4', 3) +
    `<g transform="translate(788 110) rotate(${turn})">` +
    circle(0, 0, 46, '#2B3A5C') +
    circle(0, 0, 34, '#C9A15A') +
    circle(0, -24, 7, '#2B3A5C') +
    '</g>'
  )
}

/** The cloth runs under the needle; its stitches stay behind. */
function cloth(loop: number): string {
  // Stitches lie 16 apart and run moves them by just 16 in a beat. When it falls back to 0, each
  // stitch takes its neighbour's place and a new one lies at the needle.
  const run = cycle(loop, 40) * 16
  const stitches = Array.from(
    { length: 26 },
    (_, index) => `M${needleX - 4 - index * 16 - run} ${plate - 9}h-9`,
  )
  const print = Array.from({ length: 15 }, (_, index) => {
    // Ten cycles of 64 make 640 in a loop, the same as 40 beats of 16, so print and seam move as
    // one cloth. Change one and the other must follow.
    const x = 900 - (cycle(loop, 10) + index) * 64
    return [0, 1]
      .map((row) => {
        const [left, y] = [x - row * 32, 366 + row * 44]
        return (
          [0, 72, 144, 216, 288]
            .map((angle) =>
              circle(left + Math.cos(angle / 57.3) * 9, y + Math.sin(angle / 57.3) * 6, 6, '#F2D9A6'),
            )
            .join('') + circle(left, y, 5, '#E5484D')
        )
      })
      .join('')
  })
  // Only the outer parts bend with the fold; between 230 and 640 the edge stays flat at 320, where
  // the needle works.
  const fold = swing(loop, 4) * 5
  return (
    path(`M-10 326Q120 ${308 - fold} 230 320H640Q720 ${322 + fold} 810 296V450H-10z`, 'url(#cloth)') +
    print.join('') +
    sheer(
      0.25,
      path(`M-10 326Q120 ${308 - fold} 230 320H640V334H230Q120 ${322 - fold} -10 340z`, '#FFFFFF'),
    ) +
    line(stitches.join(''), '#FFF3D6', 3.4)
  )
}

function hand(x: number, y: number, flip: 1 | -1): string {
  return move(
    x,
    y,
    `<g transform="scale(${flip} 1)">` +
      sheer(0.25, ellipse(10, 44, 92, 14, '#0B1E30')) +
      path('M64 8L290 92V172L50 62z', '#F4F1EC') +
      path('M64 8L92 18L76 76L50 62z', '#D9CFC2') +
      path('M-6 30Q6-16 54-6L84 18L66 66Q20 64-6 30z', '#EDB994') +
      line('M14 2Q-18 4-46 22M18 16Q-18 18-52 34M22 32Q-10 34-42 44M34 46Q10 52-16 54', '#EDB994', 15) +
      sheer(0.5, line('M10 10Q-16 12-40 28M14 25Q-14 27-42 39M20 39Q0 42-28 49', '#C08763', 2)) +
      '</g>',
  )
}

export const sewing: Scene = {
  about: '服装厂的缝纫机飞快走线，针上下跳动，花布从手下滑过',
  stage: landscape,
  seconds: 8,
  start: 0.06,
  sound: [
    hiss({ low: 90, high: 380, volume: 0.35 }),
    beat({ hits: 'x-'.repeat(40), pitch: 420, volume: 0.16, click: 0.9, length: 0.05 }),
  ],
  draw(loop) {
    // The hands get push with opposite signs, so they draw together and apart, between 310 and 330
    // units, in the rhythm of the folds.
    const push = mix(-5, 5, 0.5 + 0.5 * swing(loop, 4))
    // The presser foot and the hands come after the cloth because they rest on top of it.
    return (
      gradient('wall', ['#8A6248', '#5A3E30']) +
      gradient('body', ['#34507E', '#1A2A4A']) +
      gradient('cloth', ['#2F7A7E', '#1F565F']) +
      haze('lamp', '#FFD9A0') +
      room(loop) +
      rect(0, plate - 14, 800, 140, '#C9A27C') +
      machine(loop) +
      spot('lamp', needleX, 290, 170, 0.55) +
      rect(300, plate - 12, 180, 8, '#D5DDE8', 2) +
      cloth(loop) +
      path(`M344 ${plate - 26}h64v10l-8 7h-56q-12 0-14-10z`, '#E3E9F2') +
      hand(220 + push, 352, -1) +
      hand(540 - push, 356, 1) +
      vignette(800, 450, 0.4)
    )
  },
}
