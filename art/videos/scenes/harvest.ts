/*
 * Paints a rice harvest at dusk as one SVG string for a given place in the loop. Hills, woods and
 * stubble are built once as the module loads, while draw rebuilds ears, machines and chaff each
 * time. The harvester and trailer hardly move; the land slides past them, with higher counts in
 * passing for nearer layers. Turns and passes are whole numbers, so the end of the loop meets its
 * start.
 */
import {
  circle,
  glow,
  gradient,
  group,
  line,
  move,
  path,
  randomFrom,
  rect,
} from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { birds, haze, spot } from '../effects'
import { cycle, many, passing, shade, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'

const ground = 352

/**
 * The outline overhangs its 700 units by one on both sides and stands at 250 at both 0 and 700, so
 * neighbouring copies meet without a step or gap.
 */
const hills = path('M-1 250H0C80 200 150 210 230 236S380 190 470 214S640 260 700 250H701V360H-1z', '#C98F7A')
const woods =
  many(16, 12, (random, index) => circle(index * 40 + 20, 268 - random(0, 8), random(18, 30), '#9C6A5C')) +
  rect(0, 268, 640, 60, '#9C6A5C')

/** Standing rice whose heavy heads hang over. */
function ears(count: number, height: number, color: string, wind: number): string {
  const plants = Array.from({ length: count }, (_, index) => {
    // The seed comes from count and index alone, so a plant keeps its place and height from frame
    // to frame instead of flickering.
    const random = randomFrom(count + index * 7919)
    const [x, tall] = [(index / count) * 800 + random(-3, 3), height * (random(80, 112) / 100)]
    const lean = wind + random(2, 6)
    return {
      stalk: `M${x} 0Q${x} ${-tall * 0.7} ${x + lean} ${-tall}`,
      head: `M${x + lean} ${-tall}q${height * 0.12} 0 ${height * 0.16} ${height * 0.2}`,
    }
  })
  return (
    line(plants.map(({ stalk }) => stalk).join(''), shade(color, 0.25), height / 22) +
    line(plants.map(({ head }) => head).join(''), color, height / 9)
  )
}

/** What is left behind the blades. */
const stubble = many(150, 17, (random) => rect(random(0, 796), random(352, 420), 3, random(6, 12), '#B87A30'))

function wheel(x: number, radius: number, turn: number): string {
  const lugs = Array.from({ length: 12 }, (_, index) =>
    group(rect(-4, -radius - 4, 8, 9, '#1E2233', 2), `transform="rotate(${index * 30})"`),
  )
  // The turn is applied inside the move, so it goes around the hub. The hub sits one radius above
  // 0, which stands a wheel of any radius on the ground line.
  return move(
    x,
    -radius,
    group(
      lugs.join('') +
        circle(0, 0, radius, '#262B40') +
        circle(0, 0, radius * 0.56, '#F2C14E') +
        line(`M${-radius * 0.4} 0h${radius * 0.8}M0 ${-radius * 0.4}v${radius * 0.8}`, '#C98F2E', 5),
      `transform="rotate(${turn})"`,
    ),
  )
}

/** The header's reel bends the ears into the blades. */
function reel(turn: number): string {
  const bars = [0, 1, 2, 3, 4, 5].map((bar) => {
    const angle = ((bar * 60 + turn) * Math.PI) / 180
    // With turn at 30, bar 1 stands at 90 degrees and ends at (0, 44), straight below the hub. The
    // short l9 9 is added unturned, so it points the same way at every angle.
    return `M0 0L${Math.cos(angle) * 44} ${Math.sin(angle) * 44}l9 9`
  })
  return move(236, -58, line(bars.join(''), '#F2C14E', 5) + circle(0, 0, 9, '#7A2A22'))
}

function harvester(loop: number): string {
  // Radius times turns is nearly equal for the wheels: 42 by 9 gives 378, 28 by 14 gives 392 and
  // the trailer's 22 by 17 gives 374. Their rims thus roll at about one speed; a new radius needs
  // a new whole count.
  return (
    sheer(0.35, path('M-160 4H250L230 14H-140z', '#3A2436')) +
    path('M150-54L214-16H276L262 0H206L140-30z', '#9C2F26') +
    reel(loop * 360 * 8) +
    path('M-140-150H44L60-164H130L158-86V-44H-120Q-146-50-146-84z', '#D8432F') +
    path('M-140-150H44V-130H-144z', '#EE6A4E') +
    path('M-146-84H156V-44H-120Q-146-50-146-84z', '#A83226') +
    path('M50-158H126L150-92H50z', '#BFE0EE') +
    sheer(0.6, path('M64-158H84L66-92H50z', '#FFFFFF')) +
    circle(98, -122, 13, '#F0C3A0') +
    path('M84-124a14 14 0 0 1 28-2l8 2z', '#F2C14E') +
    path('M80-92q2-18 18-18t18 18z', '#3E77B6') +
    rect(-126, -118, 120, 9, '#FFE3B0', 3) +
    line('M-100-150L-136-196H-196', '#C43A2B', 15) +
    rect(44, -170, 96, 9, '#7A2A22', 4) +
    wheel(96, 42, loop * 360 * 9) +
    wheel(-92, 28, loop * 360 * 14)
  )
}

/** Grain runs from the spout into the trailer that drives along. */
function trailer(loop: number): string {
  const grains = many(70, 50, (random) => {
    // A grain drops from -188 at the spout to -92, spreading twice as wide on the way. The heap is
    // painted after the grains and hides where they end.
    const fall = cycle(loop, random(12, 16), random(0, 100) / 100)
    return circle(
      -194 - fall * 14 + random(-5, 5) * (1 + fall),
      -188 + fall * 96,
      random(14, 26) / 10,
      '#FFD772',
    )
  })
  return (
    grains +
    path('M-300-92Q-226-128-150-92z', '#F6C453') +
    path('M-316-94H-136L-146-30H-306z', '#3E77B6') +
    path('M-316-94H-136L-138-82H-314z', '#6D9FD6') +
    wheel(-266, 22, loop * 360 * 17) +
    wheel(-190, 22, loop * 360 * 17)
  )
}

export const harvest: Scene = {
  about: '夕阳下的稻田，收割机一路开过，金黄的谷粒倒进车斗',
  stage: landscape,
  seconds: 8,
  start: 0.3,
  draw(loop) {
    const wind = swing(loop, 2) * 4
    const chaff = many(70, 21, (random) => {
      const age = cycle(loop, random(3, 6), random(0, 100) / 100)
      return sheer(
        (1 - age) * 0.8,
        circle(
          236 - age * random(120, 420),
          320 - age * random(10, 120) + swing(loop, 4, age) * 8,
          random(12, 30) / 10,
          '#FFE3A0',
        ),
      )
    })
    // Later strings cover earlier ones. Trailer and harvester share one move, which keeps the
    // spout over the load. The clip sits on a group around the passing rice, so its edge stays at
    // 628 while the ears of that row slide up to it and vanish there.
    return (
      gradient('sky', ['#6F7FB8', '#E79A8A', '#FFCF8F', '#FFE7B8']) +
      gradient('field', ['#E8A84A', '#C97F35']) +
      haze('dust', '#FFDFA0') +
      '<clipPath id="standing"><path d="M628 0H800V450H628z"/></clipPath>' +
      rect(0, 0, 800, 450, 'url(#sky)') +
      glow(610, 208, 250, moods.dusk.light, 1) +
      circle(610, 208, 32, '#FFF6D8') +
      birds(loop, { count: 5, sky: [50, 110], color: '#6B4658', facing: -1 }) +
      passing(loop, 1, 700, hills) +
      passing(loop, 1, 640, woods) +
      rect(0, 286, 800, 170, 'url(#field)') +
      passing(loop, 2, 800, move(0, 318, ears(110, 30, '#F6CD74', wind))) +
      passing(loop, 2, 800, move(0, 346, ears(90, 42, '#F3BE58', wind))) +
      rect(0, 342, 800, 110, '#D9983F') +
      passing(loop, 3, 800, stubble) +
      spot('dust', 250, 340, 190, 0.7) +
      chaff +
      move(370 + swing(loop) * 6, ground + 18 + swing(loop, 15) * 0.8, trailer(loop) + harvester(loop)) +
      group(
        passing(loop, 3, 800, move(0, 384, ears(66, 74, '#F5BC52', wind))),
        'clip-path="url(#standing)"',
      ) +
      passing(loop, 3, 800, move(0, 424, ears(64, 62, '#E8A844', wind))) +
      passing(loop, 4, 800, move(0, 470, ears(46, 92, '#C9803A', wind * 1.6)))
    )
  },
}
