/*
 * Composes three full 800 by 600 event scenes as SVG strings. Each one defines its gradients,
 * fills the background by referring to their ids, and then paints from the back to the front, so
 * the order of the pieces is the depth of the scene. The seed feeds one generator per call, which
 * scatters people or flowers; adding or moving a draw shifts the values that later draws receive.
 */
import { circle, ellipse, fade, glow, gradient, line, move, path, randomFrom, rect } from '../svg'
import type { Interior } from './rooms'
import { figure, listener } from './people'

const speaker = { hair: '#2B2730', coat: '#F4F6FB', trousers: '#B9C4DA' }

/** A speaker on a lit stage before a full hall. */
export function conference({ fabric, view }: Interior, seed: number): string {
  const random = randomFrom(seed)
  // Listeners stand four sizes apart, with one extra so that the row passes the right edge despite
  // the jitter. Size 19 gives a step of 76 and 12 listeners, the last near x = 836.
  const row = (y: number, size: number, color: string) =>
    Array.from({ length: Math.ceil(800 / (size * 4)) + 1 }, (_, index) =>
      listener(index * size * 4 + random(-8, 8), y + random(-5, 5), size, color),
    ).join('')
  // The lectern comes after the speaker to stand in front of him. Rows grow larger and darker as
  // they get nearer, and each must follow the one behind it.
  return (
    gradient('hall', ['#141C36', '#26345E']) +
    gradient('screen', [fabric, view[0]!]) +
    rect(0, 0, 800, 600, 'url(#hall)') +
    fade(0.2, path('M120 0h40L420 360H180zM640 0h40L620 360H380z', '#BFD4FF')) +
    rect(150, 66, 500, 232, '#0E1530', 8) +
    rect(160, 76, 480, 212, 'url(#screen)', 4) +
    fade(0.9, line('M200 250l70-60 60 26 80-84 70 30 80-62', '#FFFFFF', 7)) +
    fade(0.8, rect(200, 108, 150, 14, '#FFFFFF', 7) + rect(200, 134, 100, 10, '#FFFFFF', 5)) +
    ellipse(400, 372, 380, 36, '#3A4A7C') +
    ellipse(400, 366, 380, 34, '#52659E') +
    glow(300, 330, 120, '#FFF3D0', 0.6) +
    figure({ x: 300, y: 368, height: 118 }, speaker) +
    path('M232 304h42l-6 66h-30z', '#8C6E58') +
    row(428, 19, '#1D2748') +
    row(476, 25, '#141C38') +
    row(538, 33, '#0B1126')
  )
}

/** Stands and visitors of a trade fair. */
export function tradeFair({ wall, fabric, wood, dark }: Interior, seed: number): string {
  const random = randomFrom(seed)
  const coats = ['#3E5C8A', '#C46A54', '#4F5B73', '#7A8FB0', '#2F3B52', '#D9A05B', '#6B9080']
  // Details scale with the width, while the insets are fixed. The first and last stands reach from
  // -30 and to 842, so the row seems to go on past both edges.
  const stand = (x: number, width: number, color: string) =>
    rect(x, 190, width, 200, '#FFFFFF') +
    rect(x, 160, width, 50, color, 4) +
    rect(x + 18, 178, width * 0.42, 12, '#FFFFFF', 6) +
    fade(0.2, rect(x + 16, 230, width - 32, 96, color, 6)) +
    circle(x + width * 0.34, 278, 26, color) +
    rect(x + width * 0.56, 256, width * 0.28, 8, color, 4) +
    rect(x + width * 0.56, 274, width * 0.2, 8, color, 4) +
    rect(x + 14, 346, width - 28, 52, color, 4) +
    rect(x + 8, 340, width - 16, 10, dark, 3) +
    glow(Math.round(x + width / 2), 230, 110, '#FFF4D6', 0.5)
  // The remainder cycles through three depths, so neighbours differ in height: index 4 is in row
  // 1, near x = 246, at y = 484 and 142 high.
  const visitors = Array.from({ length: 15 }, (_, index) => {
    const row = index % 3
    return figure(
      { x: 30 + index * 54 + random(-12, 12), y: 440 + row * 44, height: 118 + row * 24 },
      { hair: '#2B2730', coat: coats[random(0, coats.length - 1)]!, trousers: '#2F3850' },
    )
  })
  // Each strut spans 42 units, so twenty reach 840 and cover the full width.
  const beams =
    'M0 60H800M0 100H800' +
    Array.from({ length: 20 }, (_, i) => `M${i * 42} 100l21-40 21 40`).join('')
  return (
    gradient('wall', wall) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    line(beams, '#A9B6C8', 4) +
    path('M0 390H800V600H0z', '#C7D0DD') +
    path('M300 390H500L640 600H160z', '#C4504A') +
    stand(-30, 240, fabric) +
    stand(224, 180, wood) +
    stand(418, 180, '#4E9A86') +
    stand(612, 230, '#537EE6') +
    visitors.join('')
  )
}

/** Flower baskets and a red ribbon before a new shop. */
export function opening({ wall, dark, view }: Interior, seed: number): string {
  const random = randomFrom(seed)
  const petals = ['#E5484D', '#F28B82', '#F6C453', '#FFFFFF', '#E07BA5']
  // The origin lies on the ground between the feet, so a basket stays on its ground line at any
  // scale.
  const basket = (x: number, ground: number, scale: number) => {
    // The upper bound 4 is the last index of petals; change it along with that list.
    const flowers = Array.from({ length: 26 }, () =>
      circle(random(-46, 46), random(-214, -112), random(9, 16), petals[random(0, 4)]!),
    )
    return move(
      x,
      ground,
      line('M-26 0L0-90L26 0M-14-44h28', '#8C6240', 7) +
        ellipse(0, -160, 60, 66, '#4F8A5B') +
        flowers.join('') +
        path('M-20-96h12l-6 70h-12zM8-96h12l8 70h-12z', '#D8433F'),
      scale,
    )
  }
  // The ribbon follows the baskets to pass in front of them. Its curve has its middle at y = (470
  // + 2 * 520 + 470) / 4 = 495, which is why the bow sits at 496.
  return (
    gradient('wall', wall) +
    gradient('glass', view) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    rect(90, 60, 620, 84, dark, 6) +
    circle(300, 102, 24, '#F6C453') +
    rect(344, 88, 190, 28, '#FFFFFF', 8) +
    rect(120, 160, 560, 290, 'url(#glass)') +
    glow(400, 260, 220, '#FFF1CE', 0.8) +
    line('M120 160h560v290H120zM306 160v290M494 160v290', dark, 9) +
    line('M384 300v50M416 300v50M400 160v290', dark, 6) +
    rect(0, 450, 800, 150, '#CBC5BC') +
    path('M300 450H500L590 600H210z', '#C4403C') +
    basket(70, 520, 1.2) +
    basket(190, 500, 1) +
    basket(610, 500, 1) +
    basket(730, 520, 1.2) +
    line('M214 470Q400 520 586 470', '#D8302F', 13) +
    circle(400, 496, 26, '#E5484D') +
    path('M400 496l-46-26v50zM400 496l46-26v50z', '#C92A2A') +
    circle(400, 496, 11, '#F28B82')
  )
}
