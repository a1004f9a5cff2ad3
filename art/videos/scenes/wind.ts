/*
 * Draws a windy hillside that slides past, with turbines and solar panels. Clouds, hills, shadows
 * and panels go through passing once per loop, so the width given there is also the speed: 760 for
 * the far hills, 1200 for the panels. Turbines are added to the hill strip they stand on and move
 * with it. The green slope in front and the sun stay still.
 */
import { circle, ellipse, glow, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot } from '../effects'
import { cycle, light, many, passing, shade, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'

function turbine(x: number, ground: number, size: number, turn: number, color: string): string {
  const blade = path('M-3 0C-9-20-8-44-1-112C6-60 7-20 3 0z', color)
  const edge = sheer(0.5, path('M0 0C5-20 4-60-1-112C6-60 7-20 3 0z', shade(color, 0.2)))
  // One blade pointing up is turned into three about the hub at (0, 0); the inner move below lifts
  // them to 193 above the foot. size scales from the foot, so the tower stays on its ground.
  const blades = [0, 120, 240].map((angle) => group(blade + edge, `transform="rotate(${angle + turn})"`))
  return move(
    x,
    ground,
    path('M-6 0L-3-190H3L6 0z', color) +
      sheer(0.4, path('M1 0L1-190H3L6 0z', '#5C7FA8')) +
      rect(-6, -198, 18, 11, color, 4) +
      move(0, -193, blades.join('') + circle(0, 0, 6, light(color, 0.5))),
    size,
  )
}

const cloud =
  circle(-40, -6, 22, '#FAFCFF') +
  circle(-8, -20, 34, '#FAFCFF') +
  circle(32, -10, 26, '#FAFCFF') +
  rect(-74, -12, 150, 28, '#FAFCFF', 14)
/**
 * Four steps of 225 make up the 900 at which the clouds repeat.
 */
const clouds = many(4, 4, (random, index) =>
  move(index * 225 + random(70, 150), random(50, 140), cloud, random(60, 110) / 100),
)

/**
 * Begins and ends at height 300, one unit past either side of a width of 760, so that copies join
 * without a gap; middle does so at 340 and 960.
 */
const back = path('M-1 300H0C90 240 170 250 260 286S430 230 540 262S690 360 760 300H761V460H-1z', '#8FC0C9')
const middle = path('M-1 340H0C120 290 220 300 330 330S560 280 680 314S860 390 960 340H961V470H-1z', '#6FAE91')

/** Rows of panels that catch the sun one after the other. */
function panels(loop: number): string {
  return Array.from({ length: 3 }, (_, row) =>
    Array.from({ length: 12 }, (_, column) => {
      const [x, y, size] = [column * 100 + row * 34, 372 + row * 30, 1 + row * 0.24]
      // The eighth power leaves a short flash: a swing of 0.9 gives 0.43, one of 0.5 just 0.004.
      // column / 12 adds up to one whole turn over the 1200 wide strip, so the wave of light runs
      // on into the next copy.
      const flash = Math.max(0, swing(loop, 2, column / 12 + row / 9)) ** 8
      return move(
        x,
        y,
        path('M12-14H84L72 20H-2z', '#23478C') +
          line('M36-14L23 20M60-14L47 20M8 3H78', '#7FA6E0', 1.6) +
          sheer(flash * 0.6, path('M12-14H84L72 20H-2z', '#DCEBFF')),
        size,
      )
    }).join(''),
  ).join('')
}

export const wind: Scene = {
  about: '山坡上的风力发电机慢慢转，光伏板一排排反着光，云影飘过',
  stage: landscape,
  seconds: 14,
  start: 0.2,
  draw(loop) {
    // Whole turns per loop bring the blades back to their start angle; different starts keep the
    // turbines out of step.
    const turn = (times: number, start: number) => start + cycle(loop, times) * 360
    const far =
      turbine(90, 292, 0.5, turn(3, 20), '#E3F0F4') +
      turbine(330, 288, 0.44, turn(3, 80), '#E3F0F4') +
      turbine(560, 270, 0.52, turn(3, 50), '#E3F0F4')
    const near =
      turbine(210, 362, 1.08, turn(4, 10), '#FFFFFF') + turbine(690, 358, 1.2, turn(4, 70), '#FFFFFF')
    const shadow = many(3, 8, (random, index) =>
      sheer(0.12, ellipse(index * 330 + 90, random(330, 390), 150, 20, '#12403A')),
    )
    return (
      gradient('sky', ['#3F8FDC', '#9CCFF2', '#F3F3DF']) +
      gradient('slope', ['#8CC37E', '#3F8A62']) +
      haze('sun', '#FFF6D0') +
      rect(0, 0, 800, 450, 'url(#sky)') +
      glow(470, 120, 210, '#FFFBE6', 0.95) +
      circle(470, 120, 24, '#FFFFFF') +
      passing(loop, 1, 900, clouds) +
      passing(loop, 1, 760, back + far) +
      passing(loop, 1, 960, middle + near) +
      path('M0 360C200 322 420 350 800 338V450H0z', 'url(#slope)') +
      passing(loop, 1, 990, shadow) +
      passing(loop, 1, 1200, panels(loop)) +
      spot('sun', 470, 120, 420, 0.35)
    )
  },
}
