/*
 * Draws a riverside where seven towers grow like the bars of a chart while dusk turns to night.
 * The height of a tower comes from heightOf, which the tower, its reflection and the curve above
 * all ask, so they cannot drift apart. A second value, dark, is worked out once in draw and handed
 * on to colour the sky, the water, the windows and the far houses. Before the loop ends the towers
 * sink and the dusk returns, which is how the last picture meets the first.
 */
import { circle, gradient, line, path, rect, text } from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { haze, ripples, spot, vignette } from '../effects'
import { between, blend, many, mix, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, pad, strings } from '../sound'

const { dusk, night } = moods
const shore = 590
const quarters = [96, 138, 122, 186, 214, 262, 330]

/** The towers stand for the quarters: they rise one after the other, and sink together. */
function heightOf(index: number, loop: number): number {
  // Each takes 0.14 of the loop and starts 0.075 after the one before, so neighbours grow together
  // for a while. The last runs from 0.51 to 0.65.
  const rise = between(loop, 0.06 + index * 0.075, 0.2 + index * 0.075)
  // Adds up to 0.05 midway and nothing at either end: at a rise of 0.5 the tower has 0.55 of its
  // height. The sum does not go above full height.
  const overshoot = Math.sin(Math.min(1, rise) * Math.PI) * 0.05
  // The last factor is shared by all the towers and reaches zero at 0.99, ahead of the seam.
  return quarters[index]! * (rise + overshoot) * (1 - between(loop, 0.9, 0.99))
}

function tower(index: number, loop: number, dark: number): string {
  const height = heightOf(index, loop)
  const [x, top] = [28 + index * 58, shore - height]
  // The rows count up from the shore, so a growing tower gains rows at the top while the lower
  // ones stay where they are.
  const windows = many(Math.floor((height - 8) / 15), 400 + index, (_, floor) =>
    [7, 18, 29]
      .map((left, column) => {
        // The remainder runs from 0 to 7, so no window is lit at dark 0, half are at 0.5, and at 1
        // just those with remainder 7 stay unlit. A window once lit stays so until dark falls
        // again.
        const isLit = (floor * 5 + column * 3 + index * 7) % 8 < dark * 7
        return rect(x + left, shore - 14 - floor * 15, 7, 8, isLit ? '#FFDD94' : '#5D6FA8', 1)
      })
      .join(''),
  )
  const roof =
    index % 2 ? path(`M${x + 19} ${top - 26}h4v26h-4z`, '#8FA5E6') : rect(x + 9, top - 8, 24, 8, '#34509C')
  // Without this, the roof and the bright edge would lie on the shore before the tower has risen.
  return height < 2
    ? ''
    : roof + rect(x, top, 42, height, 'url(#tower)', 3) + windows + rect(x, top, 42, 4, '#BFD4FF', 2)
}

/** The river shows each tower upside down. */
function reflection(index: number, loop: number): string {
  const height = heightOf(index, loop) * 0.55
  const x = 28 + index * 58 + swing(loop, 4, index / 7) * 1.5
  return height < 2 ? '' : rect(x, shore, 42, height, 'url(#mirror)')
}

function curve(loop: number): string {
  // Over the middle of each tower, 21 in from its side, and 44 above its top. The points rise and
  // sink with the towers, even where the curve is already drawn.
  const points = quarters.map((_, index) => [49 + index * 58, shore - heightOf(index, loop) - 44] as const)
  const drawn = between(loop, 0.1, 0.68) * (quarters.length - 1)
  // At 2.5 the line goes through points 0, 1 and 2 and ends halfway to point 3. At 6 there is no
  // next point, so the index is held at the last one.
  const whole = Math.floor(drawn)
  const [from, to] = [points[whole]!, points[Math.min(whole + 1, points.length - 1)]!]
  const tip = [mix(from[0], to[0], drawn - whole), mix(from[1], to[1], drawn - whole)] as const
  // Fades out between 0.86 and 0.92, so the curve is gone before the towers have sunk far.
  const shown = between(loop, 0.08, 0.12) * (1 - between(loop, 0.86, 0.92))
  const trail = [...points.slice(0, whole + 1), tip].map((point) => point.join(' ')).join('L')
  const dots = points
    .slice(0, whole + 1)
    .map(([x, y]) => circle(x, y, 5, '#FFFFFF'))
    .join('')
  return (
    sheer(shown * 0.3, line(`M${trail}`, '#FFB45E', 15)) +
    sheer(shown, line(`M${trail}`, '#FFC978', 5) + dots + circle(...tip, 8, '#FFFFFF')) +
    spot('amber', ...tip, 50 + swing(loop, 12) * 5, shown * 0.9)
  )
}

function far(loop: number, dark: number): string {
  // The houses drift by 4 pixels while the towers stand still, which sets them apart in depth.
  // Their lights come on one by one as dark grows, and at dark 0 none passes the test.
  return many(20, 77, (random, index) => {
    const [x, height] = [index * 26 - 20 + swing(loop) * 4, random(50, 170)]
    const lights = many(Math.floor(height / 14), index * 31, (chance, floor) =>
      chance(0, 9) < dark * 6 ? rect(x + chance(3, 20), shore - 8 - floor * 14, 4, 5, '#FFCF8A') : '',
    )
    return (
      rect(x, shore - height, random(20, 28), height, blend(dusk.far, night.far, dark)) + sheer(0.7, lights)
    )
  })
}

export const growth: Scene = {
  about: '江边的高楼像柱状图一样一座座升起，灯光亮起来，营收曲线一路向上',
  stage: portrait,
  seconds: 12,
  start: 0.78,
  sound: [
    pad({
      chords: ['0 4 7 12', '-3 0 4 9', '-7 -3 0 9', '-5 -1 2 7'],
      root: 262,
      volume: 0.035,
    }),
    strings({
      notes: '0 4 7 12 4 7 12 16 0 5 9 12 2 7 11 14',
      root: 523,
      volume: 0.07,
      ring: 1,
    }),
    beat({ hits: 'x...x...x...x...x...x...x...x.-.', pitch: 56, volume: 0.3, length: 0.26 }),
  ],
  draw(loop) {
    // Night has come by 0.66, about when the last tower is up, and gives way again from 0.88 to
    // the end.
    const dark = between(loop, 0.1, 0.66) * (1 - between(loop, 0.88, 1))
    // Blended stop by stop, so both lists have to offer a colour at 0 to 3; the added one closes
    // the night sky at the horizon.
    const sky = [0, 1, 2, 3].map((stop) => blend(dusk.sky[stop]!, [...night.sky, '#6F6FA8'][stop]!, dark))
    // A count of its own, up to 3680: the quarters are heights in pixels and add up to 1348. It
    // falls to zero over the same stretch in which the towers sink.
    const sum = Math.round(3680 * between(loop, 0.1, 0.72) * (1 - between(loop, 0.9, 0.99)))
    const stars = many(46, 5, (random) =>
      sheer(
        dark * (0.5 + 0.4 * swing(loop, random(2, 5), random(0, 100) / 100)),
        circle(random(0, 450), random(0, 300), random(6, 14) / 10, '#FFFFFF'),
      ),
    )
    // The towers come before the water and the reflections after it, or the river would hide them.
    // The curve and the figures are laid over the whole scene, under the vignette alone.
    return (
      gradient('sky', sky) +
      gradient('tower', ['#6F92E6', '#28438C']) +
      gradient('water', [
        blend(dusk.water[0]!, night.water[0]!, dark),
        blend(dusk.water[2]!, night.water[2]!, dark),
      ]) +
      '<linearGradient id="mirror" x2="0" y2="1"><stop stop-color="#8FA9EE" stop-opacity=".6"/>' +
      '<stop offset="1" stop-color="#8FA9EE" stop-opacity="0"/></linearGradient>' +
      haze('amber', '#FFC36B') +
      rect(0, 0, 450, shore, 'url(#sky)') +
      stars +
      spot('amber', 225, shore, 300, 0.75 - dark * 0.35) +
      far(loop, dark) +
      quarters.map((_, index) => tower(index, loop, dark)).join('') +
      rect(0, shore, 450, 210, 'url(#water)') +
      quarters.map((_, index) => reflection(index, loop)).join('') +
      rect(0, shore, 450, 4, '#1C2D5C') +
      ripples(loop, 110, 0.2 + dark * 0.4, { x: -10, y: shore + 6, width: 450, height: 200 }) +
      curve(loop) +
      text('全年营收（万元）', { x: 225, y: 112, size: 23, color: '#F3F0FF', centered: true }) +
      text(sum.toLocaleString('en'), {
        x: 225,
        y: 182,
        size: 70,
        color: '#FFFFFF',
        bold: true,
        centered: true,
      }) +
      vignette(450, 800, 0.35)
    )
  },
}
