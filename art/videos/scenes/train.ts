/*
 * Shows the view from a train window, where strips of landscape slide past behind a fixed cabin.
 * The strips are strings built once at load; draw gives them to passing with a whole number of
 * passes per loop and their width, and the product sets the speed: 600 for the hills, 3600 for the
 * fields, 19600 for the mast. The cabin is painted over them and leaves a hole for the window. The
 * beat repeats its pattern 14 times a loop, as often as the mast goes by.
 */
import { circle, ellipse, glow, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { haze, spot, steam } from '../effects'
import { many, passing, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss, pad } from '../sound'

const { sky, far, middle, near, light } = moods.spring

/**
 * Starts and ends at height 380 so that copies 600 apart join up; the extra unit at either side
 * overlaps the next copy and hides the seam. The slopes do the same at 430 and 700.
 */
const hills = path('M-1 380H0C60 300 130 290 190 350S300 270 380 300S540 460 600 380H601V520H-1z', far)
const slopes = path('M-1 430H0C90 370 180 400 260 410S430 350 520 390S610 490 700 430H701V560H-1z', middle)

const fields = Array.from({ length: 10 }, (_, row) => {
  // Ten strips of 90 fill the 900 that passing repeats. The last takes colour 9 % 4 = 1, which
  // differs from colour 0 at the start of the next copy.
  const color = ['#A9D08D', '#8CC37E', '#C9DE9A', '#E7DE9B'][row % 4]!
  return (
    path(`M${row * 90} 450h90l-30 200h-90z`, color) +
    sheer(0.6, line(`M${row * 90} 450l-30 200`, '#F6F3DF', 3))
  )
}).join('')

/**
 * The houses pass with the same width and pace as the fields, so they stay fixed to the ground.
 * The last one ends at 760 + 91 = 851, inside the 900.
 */
const village = [40, 110, 300, 350, 560, 760]
  .map((x, index) =>
    move(
      x,
      462 + (index % 3) * 8,
      rect(0, -26, 44, 30, '#FBF8F0') +
        path('M-6-24L22-46 50-24z', '#4D5C66') +
        rect(8, -16, 8, 9, near) +
        rect(26, -16, 8, 9, near) +
        circle(64, -12, 15, '#4F8A5B') +
        circle(80, -6, 11, '#5E9A74'),
    ),
  )
  .join('')

/**
 * Seven steps of 120 make the 840 of the strip.
 */
const grove = many(7, 31, (random, index) => {
  const [x, size] = [index * 120 + random(0, 60), random(26, 44)]
  return (
    rect(x - 3, 560, 6, 60, near) +
    circle(x, 550, size, '#3F7D5D') +
    sheer(0.5, circle(x + 9, 540, size * 0.6, '#7DB47C'))
  )
})

const mast = rect(0, 60, 12, 620, '#6D7F8C') + line('M6 130H120M6 170L96 130', '#6D7F8C', 6)

function cabin(loop: number): string {
  // Two outlines in one path: with evenodd the inner rounded one, x 28 to 422 and y 90 to 610,
  // stays unpainted and lets the landscape through.
  const frame = 'M0 0H450V800H0zM62 90Q28 90 28 124V576Q28 610 62 610H388Q422 610 422 576V124Q422 90 388 90z'
  return (
    `<path d="${frame}" fill="url(#cabin)" fill-rule="evenodd"/>` +
    '<rect x="28" y="90" width="394" height="520" rx="34" fill="none" stroke="#B9C2CC" stroke-width="9"/>' +
    '<rect x="34" y="96" width="382" height="508" rx="29" fill="none" stroke="#5F6B78" stroke-width="3"/>' +
    path('M46 90H404V116Q404 122 398 122H52Q46 122 46 116z', '#F3F1EA') +
    sheer(0.5, rect(46, 114, 358, 4, '#C9C6BC')) +
    rect(0, 676, 450, 124, 'url(#tray)') +
    rect(0, 668, 450, 12, '#FFFFFF') +
    laptop() +
    coffee(loop)
  )
}

function laptop(): string {
  return (
    sheer(0.2, ellipse(166, 752, 160, 12, '#1E2233')) +
    path('M38 546H270Q280 546 281 556L292 716H30L28 556Q28 546 38 546z', '#39465C') +
    path('M42 556H268L279 704H42z', '#F7FAFF') +
    rect(62, 576, 88, 12, '#1953A4', 6) +
    rect(62, 598, 60, 7, '#C7D3E6', 3) +
    path(
      'M66 684v-26h20v26zM96 684v-40h20v40zM126 684v-32h20v32zM156 684v-56h20v56zM186 684v-70h20v70z',
      '#537EE6',
    ) +
    line('M70 646l34-14 30 4 30-24 34-18 36-22', '#F0A95B', 5) +
    path('M22 716H300L318 744Q320 750 312 750H10Q2 750 4 744z', '#D3D9E2') +
    path('M120 728h84l5 14H114z', '#B5BDCA')
  )
}

function coffee(loop: number): string {
  // Forty shakes of half a unit in 10 seconds make four a second. Shadow, lid and steam sit inside
  // the move and shake along.
  const shiver = swing(loop, 40) * 0.5
  return move(
    366,
    shiver,
    sheer(0.22, ellipse(4, 748, 46, 8, '#1E2233')) +
      path('M-34 634H34L24 742Q23 748 16 748H-16Q-23 748-24 742z', '#FFFFFF') +
      path('M-31 664H31L26 716H-26z', '#B98A5E') +
      circle(0, 690, 12, '#FFF3DF') +
      path('M12 634H34L24 742Q23 748 16 748H2Q14 700 12 634z', 'rgba(40,50,70,.12)') +
      rect(-39, 622, 78, 14, '#2B364A', 6) +
      steam(loop, { x: 0, y: 620, width: 30, height: 130, strength: 0.4, times: 2, puffs: 8 }),
  )
}

export const train: Scene = {
  about: '高铁靠窗的座位，窗外田野和村庄飞快掠过，小桌板上是电脑和咖啡',
  stage: portrait,
  seconds: 10,
  start: 0.15,
  sound: [
    hiss({ low: 50, high: 260, volume: 0.6, level: (loop) => 0.85 + 0.15 * swing(loop, 12) }),
    beat({ hits: 'x.-.......'.repeat(14), pitch: 96, volume: 0.14, length: 0.08 }),
    pad({
      chords: ['0 7 11 16', '-3 4 7 12', '-5 2 7 11', '-7 0 4 9'],
      root: 262,
      volume: 0.03,
    }),
  ],
  draw(loop) {
    // Cutting off the negative half of the swing gives two gleams a loop, up to 0.22 strong, with
    // a quarter loop of none after each.
    const sun = Math.max(0, swing(loop, 2)) * 0.22
    return (
      gradient('sky', sky) +
      gradient('cabin', ['#EDEAE2', '#D5D6D6']) +
      gradient('tray', ['#E9EBEE', '#BFC5CE']) +
      haze('steam', '#FFFFFF') +
      haze('sun', light) +
      rect(0, 0, 450, 640, 'url(#sky)') +
      glow(300, 210, 200, light, 0.9) +
      passing(loop, 1, 600, hills, 450) +
      passing(loop, 2, 700, slopes, 450) +
      passing(loop, 4, 900, fields, 450) +
      passing(loop, 4, 900, village, 450) +
      passing(loop, 12, 840, grove, 450) +
      sheer(0.55, passing(loop, 14, 1400, mast, 450)) +
      group(path('M60 610L230 90H300L130 610zM180 610L350 90H370L200 610z', '#FFFFFF'), 'opacity=".12"') +
      cabin(loop) +
      spot('sun', 260, 600, 420, sun)
    )
  },
}
