/*
 * Paints a courier on a scooter riding through an old street at dusk. The rider stays near the
 * middle while clouds, skyline, shops, trees, kerb and road marks pass behind, each as a strip
 * with its own width and number of passes. The strips are built from fixed seeds, most of them
 * once as the module loads, and draw only shifts them. Whole numbers of passes, wheel turns and
 * swings close the loop.
 */
import { circle, ellipse, gradient, group, line, move, path, rect, text } from '../../../backend/pictures/svg'
import { moods } from '../../../backend/pictures/scenes/moods'
import { haze, spot } from '../effects'
import { light, many, passing, shade, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'

const shops = [
  { name: '老街面馆', wall: '#E8B98A', sign: '#B5322F' },
  { name: '鲜花', wall: '#D9C7B4', sign: '#3F7D5D' },
  { name: '阿珍烘焙', wall: '#C9D6DE', sign: '#8C5A34' },
  { name: '手机维修', wall: '#EBD3B0', sign: '#2F5FA8' },
  { name: '茶叶铺', wall: '#D6B8A0', sign: '#2C6A4F' },
]

function shop({ name, wall, sign }: (typeof shops)[number], x: number, index: number): string {
  // Even shops get two floors and odd ones three, which puts the roof at 212 or 120, as y grows
  // downwards.
  const floors = 2 + (index % 2)
  const roof = 396 - floors * 92
  const windows = Array.from({ length: floors }, (_, floor) => floor).flatMap((floor) =>
    [18, 82, 146].map((left, column) => {
      const y = 350 - floor * 92
      // The remainder spreads lit windows in a diagonal pattern without chance, so a third of them
      // glow. The test on 4 below places the grey boxes in the same way.
      const isLit = (floor + column + index) % 3 === 0
      return (
        rect(left, y, 44, 54, isLit ? '#FFE2A0' : shade(wall, 0.55), 3) +
        rect(left - 4, y + 54, 52, 5, light(wall, 0.4)) +
        ((floor * 2 + column + index) % 4
          ? ''
          : rect(left + 4, y + 60, 34, 20, '#E8ECF2', 3) + circle(left + 21, y + 70, 7, '#AEB7C5'))
      )
    }),
  )
  const stripes = Array.from({ length: 10 }, (_, stripe) =>
    rect(4 + stripe * 20, 470, 20, 26, stripe % 2 ? '#FFF7EA' : sign),
  )
  // Shops are 206 wide, so the sign's text is centred on 103. The awning stripes come last to hang
  // over the shop window and the door.
  return move(
    x,
    0,
    rect(0, roof, 206, 600 - roof, wall) +
      rect(-4, roof - 10, 214, 14, light(wall, 0.35)) +
      (index % 2
        ? rect(30, roof - 52, 46, 42, '#8A97AB', 4) + rect(24, roof - 58, 58, 8, '#6F7D92')
        : line(`M150 ${roof - 10}v-54m-16 10h32m-26 14h20`, '#5A5788', 4)) +
      sheer(0.12, rect(196, roof, 10, 600 - roof, '#000000')) +
      windows.join('') +
      rect(4, 424, 198, 44, sign, 3) +
      text(name, { x: 103, y: 456, size: 27, color: '#FFF3D6', bold: true, centered: true }) +
      rect(10, 496, 186, 100, '#FFE7B3') +
      rect(18, 504, 104, 70, shade(sign, 0.1)) +
      sheer(0.85, rect(22, 508, 96, 62, '#FFF1CE')) +
      many(6, index * 50 + 9, (random, thing) =>
        rect(26 + thing * 15, 570 - random(14, 40), 12, 42, blendGoods[random(0, 4)]!, 3),
      ) +
      rect(132, 504, 54, 92, shade(wall, 0.45)) +
      stripes.join(''),
  )
}

/**
 * Must stay above street: building street calls shop at once, and shop reads this list, which
 * cannot be used before its own line has run.
 */
const blendGoods = ['#D9604C', '#E6A23C', '#4E9A86', '#F6F4EF', '#3E77B6']
/**
 * Five shops of 206 make 1030, the strip width given to passing in draw; another shop needs a new
 * width there.
 */
const street = shops.map((entry, index) => shop(entry, index * 206, index)).join('')

const skyline = many(9, 21, (random, index) => {
  const height = random(140, 300)
  return rect(index * 50, 420 - height, random(36, 48), height + 100, moods.dusk.far)
})

const clouds = many(3, 44, (random, index) => {
  // With the largest size, 44, the first cloud begins at 2 and the last ends at 558, so none is
  // cut by the strip's width of 560.
  const [x, y, size] = [index * 190 + 90, random(50, 150), random(28, 44)]
  return (
    rect(x - size * 2, y, size * 4, size * 0.5, '#F7C3B0', size * 0.25) +
    rect(x - size, y - size * 0.4, size * 2.4, size * 0.5, '#F7C3B0', size * 0.25)
  )
})

const trees = [60]
  .map((x) =>
    move(
      x,
      0,
      rect(-6, 440, 12, 166, '#5B4036') +
        circle(0, 396, 66, '#4F8A5B') +
        circle(-46, 428, 42, '#437A52') +
        circle(46, 424, 46, '#437A52') +
        sheer(0.5, circle(18, 372, 38, '#8FC27C')),
    ),
  )
  .join('')

function wheel(x: number, turn: number): string {
  // Only the spokes turn, since the plain circles would look the same at any angle.
  const spokes = group(
    line('M-26 0H26M0-26V26M-18-18L18 18M-18 18L18-18', '#9AA6BC', 2.5),
    `transform="rotate(${turn})"`,
  )
  return move(
    x,
    0,
    circle(0, 0, 37, '#20283A') + circle(0, 0, 27, '#4A566E') + spokes + circle(0, 0, 9, '#D9DEE6'),
  )
}

function rider(loop: number): string {
  const turn = loop * 360 * 30
  const bob = swing(loop, 14) * 1.6
  // The phases lie 0.2 apart, so the ripple runs along the scarf. Its lower edge uses the same
  // three values, which keeps the cloth about equally wide.
  const waves = [0, 1, 2].map((part) => swing(loop, 18, part * 0.2) * 6)
  // Shadow and wheels stay outside the inner move, so the body bobs by 1.6 while the tyres keep to
  // the road.
  return (
    sheer(0.3, ellipse(0, 40, 150, 11, '#1A1630')) +
    wheel(-88, turn) +
    wheel(98, turn) +
    move(
      0,
      bob,
      path(
        'M-132-52H-40Q-20-50-14-24L-8-8H40L66-88 78-84 60 10Q56 18 46 18H-30Q-56 18-64-8Q-92-26-128-14z',
        '#1953A4',
      ) +
        path('M-128-52H-40Q-24-50-18-36H-130z', '#537EE6') +
        line('M72-86L98 0M72-86L62-118M50-120l26-4', '#2B364A', 8) +
        spot('lamp', 92, -78, 46, 0.9) +
        circle(82, -78, 9, '#FFF3C9') +
        rect(-168, -152, 92, 92, '#F2B134', 10) +
        rect(-168, -152, 92, 20, '#FFC95C', 10) +
        text('快送', { x: -122, y: -94, size: 27, color: '#FFFFFF', bold: true, centered: true }) +
        rect(-140, -62, 60, 10, '#2B364A') +
        line('M-42-60L18-52L22 4H42', '#2A3350', 25) +
        path('M-66-56Q-72-128-34-150Q-4-160 4-130L-10-52z', '#F2B134') +
        sheer(0.5, line('M-60-84L-8-80', '#FFFFFF', 6)) +
        line('M-18-134L12-96L54-118', '#E09A20', 18) +
        circle(57, -119, 8, '#F0C3A0') +
        path(
          `M-26-150Q-60 ${waves[0]! - 152}-84 ${waves[1]! - 146}T-122 ${waves[2]! - 150}` +
            `L-120 ${waves[2]! - 138}Q-80 ${waves[1]! - 132}-24-138z`,
          '#D9453F',
        ) +
        circle(-6, -172, 22, '#F0C3A0') +
        path('M-36-170A30 30 0 0 1 22-186Q26-176 22-172L-2-170Q-6-156-16-150Q-34-152-36-170z', '#1953A4') +
        sheer(0.6, path('M2-184H23L22-168Q8-166 2-172z', '#20283A')),
    )
  )
}

export const ride: Scene = {
  about: '外卖骑手傍晚穿过老街送餐，一路经过面馆、花店和茶叶铺',
  stage: portrait,
  seconds: 10,
  start: 0.36,
  draw(loop) {
    const dashes = rect(0, 752, 90, 8, '#F4E3C4', 2)
    // Two blocks of 60 make the 120 that passing is given for the kerb; the dash fills 90 of its
    // 180 and leaves the rest as a gap.
    const kerb = rect(0, 596, 60, 12, '#D8CFC6') + rect(60, 596, 60, 12, '#C4B9B0')
    // The thin sheet of color at the end lies over everything, rider included, and ties it to the
    // evening light.
    return (
      gradient('sky', moods.dusk.sky) +
      gradient('road', ['#6B6280', '#3B3757']) +
      haze('lamp', '#FFE7A6') +
      rect(0, 0, 450, 600, 'url(#sky)') +
      spot('lamp', 320, 330, 330, 0.9) +
      passing(loop, 1, 560, clouds, 450) +
      passing(loop, 1, 450, skyline, 450) +
      passing(loop, 2, 1030, street, 450) +
      passing(loop, 6, 520, trees, 450) +
      rect(0, 600, 450, 200, 'url(#road)') +
      passing(loop, 20, 120, kerb, 450) +
      passing(loop, 15, 180, dashes, 450) +
      move(236 + swing(loop) * 12, 676, rider(loop), 1.24) +
      sheer(0.16, rect(0, 0, 450, 800, '#F5A98C'))
    )
  },
}
