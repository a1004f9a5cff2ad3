/*
 * Composes a looping morning view of tea hills from back to front, with mist laid between the
 * layers. The bush rows are built once when the module loads and just shifted afterwards, while
 * pickers, mist and falling leaves are worked out anew from loop. Land and pickers share one sway,
 * multiplied by a larger number the nearer they are, which gives depth.
 */
import { circle, ellipse, glow, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { haze, spot } from '../effects'
import { cycle, many, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'

const { far, middle, near, light } = moods.spring

interface Colors {
  leaves: string
  shine: string
}

function plant(x: number, y: number, size: number, { leaves, shine }: Colors): string {
  return (
    circle(x, y, size, leaves) +
    sheer(0.55, ellipse(x - size * 0.2, y - size * 0.45, size * 0.62, size * 0.36, shine))
  )
}

/** Rows of bushes that follow the round of a hill. */
function terrace(top: number, rows: number, colors: Colors, seed: number): string {
  return Array.from({ length: rows }, (_, row) => {
    // Rows step down by 18, 24, 30 and 36 while the bushes grow, so for top 262 they sit at 262,
    // 280, 304, 334 and 370. Later rows partly cover earlier ones.
    const y = top + row * (15 + row * 3)
    const size = 9 + row * 2.6
    // The count follows from the spacing: bushes of size 9 stand 11.25 apart, so 88 of them reach
    // from -60 to 918.75, wide enough for the sideways sway.
    return many(Math.ceil(980 / (size * 1.25)), seed + row * 50, (random, index) => {
      const x = index * size * 1.25 - 60
      // A parabola with its top at x = 330; 420 to either side the first row hangs 46 lower.
      const bend = ((x - 330) / 420) ** 2 * (46 + row * 4)
      return plant(x, y + bend + random(-2, 2), size, colors)
    })
  }).join('')
}

const pale = { leaves: '#5E9F7C', shine: '#A6D6A6' }
const deep = { leaves: '#3A7D5C', shine: '#86C48A' }
const slope = terrace(262, 5, pale, 4)
const front = terrace(352, 4, deep, 90)

interface Picker {
  x: number
  y: number
  size: number
  coat: string
  offset: number
  /** The bushes before her. */
  bush: Colors
}

/** Stands among the bushes up to her hips. */
function picker(loop: number, { x, y, size, coat, offset, bush }: Picker): string {
  const pick = swing(loop, 7, offset)
  // Leans between 4 and 12 degrees; the minus sign in the rotate below tips her to the left,
  // towards the picking arm.
  const bow = 8 + swing(loop, 2, offset) * 4
  // The basket is painted first, behind the coat, and stays outside the turning group. Arm and
  // hand use the same pick terms, so the hand stays at the sleeve's end. The bushes come last to
  // hide the lower edge of the coat.
  return move(
    x + swing(loop, 1, offset) * 14,
    y,
    path('M16-30Q34-34 38-12L34 16H8z', '#B98552') +
      sheer(0.6, line('M14-18H36M12-4H36', '#7A4F2C', 2)) +
      ellipse(26, -31, 12, 4, '#7DBB4E') +
      group(
        path('M-17 18Q-20-38 0-40T17 18z', coat) +
          line(`M-10-26L-26 ${-8 + pick * 4}L${-40 - pick * 5} ${-2 - pick * 7}`, coat, 9) +
          circle(-41 - pick * 5, -3 - pick * 7, 4.5, '#F0C3A0') +
          circle(-3, -50, 11, '#F0C3A0') +
          path('M-32-52L-3-76L24-52Q-4-44-32-52z', '#EBCB8E') +
          sheer(0.5, path('M-3-76L24-52Q10-48-3-48z', '#B98D55')),
        `transform="rotate(${-bow})"`,
      ) +
      many(6, 8, (random, index) => plant(index * 17 - 42, 18 + random(-2, 3), 13, bush)),
    size,
  )
}

export const teahills: Scene = {
  about: '清晨的茶山，薄雾飘过一层层茶垄，采茶人戴着斗笠摘嫩芽',
  stage: landscape,
  seconds: 14,
  start: 0.4,
  draw(loop) {
    const sway = swing(loop)
    const mist = (y: number, strength: number, seed: number) =>
      many(9, seed, (random, index) => {
        const x = cycle(loop, 1, index / 9) * 1200 - 200
        // Fades a patch over 160 at both ends of its way: 0 at x = -200, 0.5 at -120, 1 from -40
        // to 840, and down to 0 at 1000, where it starts again.
        const shown = Math.min(1, (x + 200) / 160, (1000 - x) / 160)
        return group(
          spot('mist', 0, 0, 130, strength * shown),
          `transform="translate(${x} ${y + random(-14, 14)}) scale(1.5 .3)"`,
        )
      })
    const leaves = many(14, 61, (random) => {
      const fall = cycle(loop, 1, random(0, 100) / 100)
      // Falls from -30 to 470, both outside the 450 high picture, so the restart isn't seen; on
      // the way it drifts 160 to the left.
      const [x, y] = [random(0, 860) - fall * 160, fall * 500 - 30]
      return group(
        path('M-7 0Q0-6 8 0Q0 5-7 0z', '#BFE08A'),
        `transform="translate(${x} ${y}) rotate(${swing(loop, 5, fall) * 60})"`,
      )
    })
    const rays = [0, 1, 2, 3].map((ray) =>
      sheer(
        0.1 + 0.05 * swing(loop, 2, ray / 4),
        path(`M190 60L${330 + ray * 170} 460H${420 + ray * 170}z`, '#FFF6D0'),
      ),
    )
    return (
      gradient('sky', ['#8FC3E6', '#DCEBE4', '#FFEFC9']) +
      gradient('ridge', [far, '#E4EFDF']) +
      gradient('hill', [middle, near]) +
      haze('mist', '#FFFFFF') +
      rect(0, 0, 800, 450, 'url(#sky)') +
      glow(190, 120, 230, light, 1) +
      circle(190, 120, 26, '#FFFDF0') +
      move(
        sway * 3,
        0,
        path(
          'M-30 280L60 170 130 214 240 120 330 206 430 150 540 226 660 130 760 206 860 170V340H-30z',
          'url(#ridge)',
        ),
      ) +
      mist(226, 0.8, 3) +
      move(
        sway * 7,
        0,
        path('M-40 320C80 200 200 230 300 262S520 190 640 222S800 260 860 240V460H-40z', '#86BDA2'),
      ) +
      mist(262, 0.75, 20) +
      move(sway * 12, 0, path('M-40 290Q330 210 860 330V460H-40z', 'url(#hill)') + slope) +
      move(
        sway * 14,
        0,
        picker(loop, { x: 470, y: 318, size: 0.78, coat: '#C4604A', offset: 0.2, bush: pale }) +
          picker(loop, { x: 250, y: 300, size: 0.7, coat: '#4A6FA8', offset: 0.6, bush: pale }),
      ) +
      mist(330, 0.5, 41) +
      move(sway * 20, 0, front) +
      move(
        sway * 22,
        0,
        picker(loop, { x: 610, y: 392, size: 1.35, coat: '#E0A34E', offset: 0, bush: deep }) +
          picker(loop, { x: 190, y: 386, size: 1.2, coat: '#B5586E', offset: 0.45, bush: deep }),
      ) +
      move(sway * 26, 54, front) +
      rays.join('') +
      leaves +
      spot('mist', 190, 120, 300, 0.3)
    )
  },
}
