/*
 * Paints a welder at work, with the light of the scene hanging on one number. draw asks burning
 * for the glare at this moment and passes it to the hall, the welder, the smoke and the glows, so
 * they flare and darken together. sparks asks burning on its own, for the past moment at which a
 * spark left. Nothing is stored between calls, so a loop position can be drawn by itself.
 */
import { circle, ellipse, gradient, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, steam, vignette } from '../effects'
import { between, cycle, many, mix, sheer, swing, zoom } from '../motion'
import { portrait, type Scene } from '../scene'

const floor = 690

/** The arc burns brighter and weaker, and goes out for a moment while the torch is set anew. */
function burning(loop: number): number {
  const place = cycle(loop, 3)
  // Lights up in the first 0.04 of a round and dies between 0.82 and 0.88. In between, the two
  // quick swings below keep the result from 0.75 to 0.97.
  const strength = between(place, 0, 0.04) - between(place, 0.82, 0.88)
  return strength * (0.86 + 0.06 * swing(loop, 41) + 0.05 * swing(loop, 67))
}

/** Sparks fly off, fall, and jump once from the floor. */
function sparks(loop: number, x: number, y: number): string {
  return many(170, 5, (random, index) => {
    // A whole number of flights per loop brings a spark back to its starting phase at the end,
    // without a jump.
    const times = random(12, 20)
    const place = cycle(loop, times, index / 170)
    // The loop position at which this flight began. At loop 0.01 with 20 flights and place 0.5 it
    // is -0.015, which counts as 0.985 near the end of the loop; the arc was out then, so there is
    // no spark. Sparks born while it burned fly on after it goes out.
    const born = loop - place / times
    if (burning(born < 0 ? born + 1 : born) < 0.4) return ''
    const [across, up] = [random(-230, 170), random(60, 800)]
    // high is a y value, so larger is lower. With y 574 and up 60, time 0.5 gives 759, below the
    // floor at 690; the 69 too many are folded upwards at 0.3, to 669.3.
    const at = (time: number) => {
      const high = y - up * time + 860 * time * time
      return [x + across * time * 1.5, high < floor ? high : floor - (high - floor) * 0.3] as const
    }
    // The streak reaches back 0.05 of a flight, cut at 0 so that it doesn't begin before the spark
    // leaves the arc.
    const [from, to] = [at(Math.max(0, place - 0.05)), at(place)]
    const color = place < 0.3 ? '#FFF6D8' : place < 0.65 ? '#FFC95C' : '#FF8A3A'
    return sheer(1 - place ** 2, line(`M${from.join(' ')}L${to.join(' ')}`, color, random(14, 32) / 10))
  })
}

function hall(glare: number): string {
  const beams = [70, 200, 330].map(
    (x) => rect(x, 0, 15, 560, '#1B2740') + sheer(glare * 0.3, rect(x + 12, 0, 3, 560, '#9CC7FF')),
  )
  const windows = [0, 1, 2].map(
    (pane) =>
      rect(96 + pane * 130, 116, 92, 120, '#2A3F68') +
      line(`M${142 + pane * 130} 116v120M${96 + pane * 130} 176h92`, '#1B2740', 5),
  )
  return (
    rect(0, 0, 450, 800, 'url(#hall)') +
    windows.join('') +
    beams.join('') +
    rect(0, 60, 450, 20, '#1B2740') +
    path('M0 560H450V800H0z', 'url(#floor)')
  )
}

/** Kneels before the beam; the side towards the arc is lit. */
function welder(glare: number, loop: number): string {
  const breath = swing(loop, 3) * 1.4
  // The opacity is the glare itself, so these lit edges vanish when the arc goes out.
  const rim = (d: string, width = 5) => sheer(glare, line(d, '#BFE0FF', width))
  return move(
    0,
    breath,
    path('M286 690L292 588Q300 548 352 548L424 570Q446 600 430 690z', '#22304C') +
      path('M226 690q4-24 30-26l74-6-4-64 66 4 6 92z', '#2C3E60') +
      path('M268 470Q288 392 356 394Q440 402 438 520L424 596H292Q258 540 268 470z', '#B8683A') +
      path('M356 394Q440 402 438 520L424 596H366Q410 500 356 394z', '#7E4229') +
      rim('M266 480Q284 402 340 394') +
      path('M330 430L366 470 270 556 206 566 200 538 250 522z', '#9E5631') +
      rim('M328 434L250 522 202 538') +
      path('M214 532q-28-6-42 10l-4 22q24 18 48 4z', '#D9A55B') +
      path('M262 300Q268 262 316 262Q376 264 374 330Q374 384 340 398L280 402Q250 380 252 340z', '#2B3448') +
      path('M262 300Q268 262 316 262Q336 262 348 272Q286 282 282 402L280 402Q250 380 252 340z', '#46546F') +
      rect(254, 318, 30, 26, '#0E1526', 4) +
      sheer(glare, rect(257, 321, 20, 18, '#8CFFD9', 3)) +
      rim('M262 300Q268 264 312 262M252 344Q252 380 278 400', 4),
  )
}

export const welding: Scene = {
  about: '车间里的焊工正在焊钢梁，电弧一闪一闪，火花四溅',
  stage: portrait,
  seconds: 9,
  start: 0.2,
  draw(loop) {
    const glare = burning(loop)
    // Creeps left and jumps from 122 back to 140 at the end of a round. That falls into the dark
    // pause of burning, so the arc isn't seen to leap; both have to keep to three rounds.
    const x = mix(140, 122, cycle(loop, 3))
    const y = 574
    // Reaches from the arc to 172 and so grows from 32 to 50 units in a round.
    const seam = line(`M${x} ${y + 6}H172`, '#FF7A3A', 5)
    const work =
      sheer(0.5, ellipse(330, 694, 130, 15, '#080C18')) +
      welder(glare, loop) +
      path('M-10 580H236V604H-10zM-10 648H236V670H-10z', 'url(#steel)') +
      rect(-10, 604, 246, 44, '#33415C') +
      rect(30, 670, 18, 40, '#26334F') +
      rect(186, 670, 18, 40, '#26334F') +
      sheer(glare * 0.8, rect(-10, 580, 246, 3, '#E3F2FF')) +
      seam +
      line(`M178 548L${x + 5} ${y}`, '#D9E2F0', 5) +
      sparks(loop, x, y) +
      spot('warm', x, y, 130, glare * 0.9) +
      spot('arc', x, y, 70, glare) +
      circle(x, y, 11 * glare, '#FFFFFF') +
      sheer(glare * 0.5, ellipse(x, 730, 130, 16, '#86B4E8'))
    return (
      gradient('hall', ['#101A30', '#1F2E4E', '#2D3E5E']) +
      gradient('floor', ['#26334F', '#121A2C']) +
      gradient('steel', ['#7688A6', '#3B4A66']) +
      haze('arc', '#A9D6FF') +
      haze('warm', '#FF9A4A') +
      haze('steam', '#C9DDF5') +
      hall(glare) +
      spot('arc', x, y, 430, glare * 0.62) +
      steam(loop, {
        x: x + 8,
        y: 560,
        width: 70,
        height: 430,
        strength: 0.1 + glare * 0.18,
        times: 2,
        puffs: 14,
      }) +
      zoom(190, 640, 1.16, work) +
      vignette(450, 800, 0.55)
    )
  },
}
