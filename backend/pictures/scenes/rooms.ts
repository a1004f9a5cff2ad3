/*
 * Draws rooms as SVG strings on a ground of 800 by 600. A colour scheme goes into one of the four
 * room functions, which paints wall and floor first and then lays the furniture over them; the
 * order and size of the pieces are all that gives depth. Chairs, plants and tea things are drawn
 * around an origin of their own and moved into place, so one shape serves at several scales.
 * Gradient ids are fixed, so rooms in different colours can't share one SVG document.
 */
import { circle, ellipse, fade, glow, gradient, line, move, path, rect } from '../svg'

/** Walls, floor and furniture of a room. */
export interface Interior {
  wall: [top: string, bottom: string]
  floor: [far: string, near: string]
  wood: string
  /**
   * Covers chairs and stools, but is also the accent of a room: the chart in the meeting room and
   * the sign in the reception take it too.
   */
  fabric: string
  dark: string
  /**
   * What is seen outside, from the top down: the sky behind the city, or the garden of the tea
   * room. The reception has no window and ignores it.
   */
  view: string[]
}

export const interiors = {
  oak: {
    wall: ['#F4EFE8', '#E9DFD2'],
    floor: ['#D9C4A8', '#BFA27F'],
    wood: '#B98A5E',
    fabric: '#5C7FA8',
    dark: '#3C4454',
    view: ['#A9CDED', '#E3F0F8'],
  },
  slate: {
    wall: ['#E6ECF4', '#D3DDEA'],
    floor: ['#B7C3D3', '#8E9DB3'],
    wood: '#8C6E58',
    fabric: '#2F5FA8',
    dark: '#2B364A',
    view: ['#F7C59F', '#FCE8D2'],
  },
  sage: {
    wall: ['#EEF3EC', '#DCE7DB'],
    floor: ['#D4CDBC', '#B3A98F'],
    wood: '#A67C52',
    fabric: '#5F9080',
    dark: '#35453F',
    view: ['#BFE0E8', '#F0F7EE'],
  },
  evening: {
    wall: ['#4A4E69', '#3B3F58'],
    floor: ['#5B5366', '#3A3549'],
    wood: '#A8734A',
    fabric: '#C9895B',
    dark: '#22243A',
    view: ['#27386B', '#E59A7B'],
  },
} satisfies Record<string, Interior>

/**
 * `horizon` is the y where wall and floor meet; 350 leaves 250 for the floor. Both areas are
 * opaque, so this has to come before everything else in a room.
 */
export function shell({ wall, floor }: Interior, horizon: number): string {
  return (
    gradient('wall', wall) +
    gradient('floor', floor) +
    rect(0, 0, 800, horizon, 'url(#wall)') +
    rect(0, horizon, 800, 600 - horizon, 'url(#floor)')
  )
}

export function cityWindow(
  view: string[],
  x: number,
  y: number,
  width: number,
  height: number,
): string {
  const skyline = [0.3, 0.5, 0.36, 0.72, 0.55, 0.84, 0.42, 0.6, 0.34, 0.66, 0.48, 0.3]
  const step = width / skyline.length
  const blocks = skyline
    .map((part, index) => {
      // The factor 0.72 keeps sky above the highest block: 0.84 fills only about 0.6 of the
      // window. In one that starts at 56 and is 230 high, that block's top lies at 147.
      const top = Math.round(y + height * (1 - part * 0.72))
      const left = Math.round(x + index * step)
      // About 2 narrower than its step, so that a slit of sky parts the blocks: a window 440 wide
      // has steps of 36.67 and blocks of 35.
      return `M${left} ${y + height}V${top}h${Math.round(step - 2)}V${y + height}z`
    })
    .join('')
  // Bars at each quarter. They are joined to the outer frame in one path, painted last so that it
  // covers the rims of the sky, the blocks and the reflection.
  const frames = [0.25, 0.5, 0.75].map((part) => `M${x + width * part} ${y}v${height}`).join('')
  return (
    gradient('view', view) +
    rect(x, y, width, height, 'url(#view)') +
    fade(0.35, path(blocks, '#5C79A6')) +
    fade(
      0.2,
      path(
        `M${x} ${y + height}L${x + width / 2} ${y}h${width / 5}L${x + width / 5} ${y + height}z`,
        '#FFFFFF',
      ),
    ) +
    line(`${frames}M${x} ${y}h${width}v${height}h-${width}z`, '#FFFFFF', 6)
  )
}

/**
 * `ground` is where the pot stands; the plant rises 164 from there, times the scale. The leaves
 * all start at -40, just below the rim at -44, so the pot has to be painted after them to hide
 * their foot.
 */
export function plant(x: number, ground: number, scale = 1): string {
  const leaves = [
    'M0-40C-8-90-50-110-74-108C-62-76-36-50 0-40z',
    'M0-40C8-96 40-126 70-128C64-92 40-56 0-40z',
    'M0-40C-20-100-14-140 4-164C24-134 20-84 0-40z',
    'M0-40C-30-60-60-62-84-50C-62-32-28-28 0-40z',
    'M0-40C26-66 58-70 86-58C62-36 28-28 0-40z',
  ]
  return move(
    x,
    ground,
    leaves.map((leaf, index) => path(leaf, index % 2 ? '#5E9A74' : '#3F7D5D')).join('') +
      path('M-30-44H30L22 0H-22z', '#F3F1EC') +
      path('M10-44H30L22 0H8z', '#DAD6CD'),
    scale,
  )
}

/**
 * `drop` is the length of the cord from the upper edge of the picture, and the lamp's lower edge
 * lies 26 below that. The shade starts 4 above the end of the cord and so covers it.
 */
export function pendant(x: number, drop: number, dark: string): string {
  return (
    line(`M${x} 0V${drop}`, dark, 3) +
    glow(x, drop + 26, 90, '#FFE9B8', 0.7) +
    path(`M${x - 34} ${drop + 26}a34 30 0 0 1 68 0z`, dark) +
    ellipse(x, drop + 26, 34, 6, '#FFF3D1')
  )
}

/**
 * (x, y) lies at the seat, not at the feet, which are 62 further down times the scale: a chair at
 * 520 with scale 1.22 stands at about 596, just inside the picture.
 */
function chair(x: number, y: number, scale: number, color: string, dark: string): string {
  return move(
    x,
    y,
    line('M0 0V46M-26 62L0 46L26 62', dark, 6) +
      rect(-36, -14, 72, 18, dark, 9) +
      rect(-34, -92, 68, 80, color, 18) +
      fade(0.18, rect(-24, -82, 48, 12, '#FFFFFF', 6)),
    scale,
  )
}

export function meetingRoom(interior: Interior): string {
  const { wood, fabric, dark, view } = interior
  // These chairs stand at 378 + 62 × 0.72, about 423, in the middle of the table top, which covers
  // 384 to 470. They look as if they stood behind it only because they are painted before it.
  const back = [250, 350, 450, 550].map((x) => chair(x, 378, 0.72, fabric, dark))
  const front = [150, 320, 490, 660].map((x) => chair(x, 520, 1.22, fabric, dark))
  const laptops = [230, 400, 570].map(
    (x) => path(`M${x - 34} 404h60l6 30h-72z`, '#E8ECF2') + path(`M${x - 28} 370h52v34h-52z`, dark),
  )
  // From far to near: window and screen, far chairs, table, laptops, near chairs. The strip of
  // light lies on the bare wood and so goes before the laptops.
  return (
    shell(interior, 350) +
    cityWindow(view, 40, 56, 440, 230) +
    rect(540, 90, 214, 132, dark, 8) +
    rect(548, 98, 198, 116, '#F7FAFF', 4) +
    line('M566 190l36-30 34 14 44-46 46 18', fabric, 6) +
    rect(566, 112, 70, 8, '#C7D3E6', 4) +
    pendant(300, 34, dark) +
    pendant(500, 34, dark) +
    back.join('') +
    path('M170 384H630L742 470H58z', wood) +
    fade(0.18, path('M220 392H420L330 462H110z', '#FFFFFF')) +
    rect(58, 470, 684, 18, dark) +
    laptops.join('') +
    front.join('') +
    plant(758, 430, 0.9)
  )
}

export function openOffice(interior: Interior): string {
  const { wood, fabric, dark, view } = interior
  // (x, y) is the middle of the desk's upper edge; the things on it use negative y, and the legs
  // go down 100. At 488 and scale 1.2 they end at 608, past the lower edge of the floor at 600.
  const desk = (x: number, y: number, scale: number) =>
    move(
      x,
      y,
      rect(-126, 0, 252, 14, wood, 4) +
        line('M-112 14V100M112 14V100', dark, 7) +
        rect(-92, -78, 92, 58, dark, 6) +
        rect(-86, -72, 80, 46, '#DCE9FB', 3) +
        line('M-76-40l16-14 14 8 22-18', fabric, 4) +
        line('M-46-20V-2M-66-1h40', dark, 5) +
        rect(40, -26, 22, 26, '#FFFFFF', 4) +
        rect(74, -10, 44, 10, fabric, 2) +
        rect(78, -20, 38, 10, '#E6A23C', 2),
      scale,
    )
  // The far row is finished, chairs included, before the larger near desks are laid over it.
  return (
    shell(interior, 372) +
    cityWindow(view, 60, 70, 680, 220) +
    pendant(200, 30, dark) +
    pendant(400, 30, dark) +
    pendant(600, 30, dark) +
    desk(200, 372, 0.72) +
    desk(420, 372, 0.72) +
    desk(640, 372, 0.72) +
    chair(200, 424, 0.74, fabric, dark) +
    chair(420, 424, 0.74, fabric, dark) +
    chair(640, 424, 0.74, fabric, dark) +
    desk(230, 488, 1.2) +
    desk(590, 488, 1.2) +
    plant(50, 520, 1.1) +
    plant(410, 560, 0.9)
  )
}

export function reception(interior: Interior): string {
  const { wood, fabric, dark } = interior
  // 27 slats, 16 apart, run from x = 196 to 612 and leave 12 free on either side of the panel,
  // which spans 184 to 624. A wider panel needs a new count. Their lower ends at 392 are hidden by
  // the desk.
  const slats = Array.from({ length: 27 }, (_, index) => `M${196 + index * 16} 40V392`).join('')
  // The desk spans 150 to 660 and 344 to 512, so it covers the foot of the panel at 420, where
  // wall and floor meet.
  return (
    shell(interior, 420) +
    rect(184, 30, 440, 390, wood) +
    fade(0.28, line(slats, dark, 3)) +
    glow(404, 168, 190, '#FFE9BF', 0.75) +
    circle(404, 168, 52, '#FFFFFF') +
    path('M374 186l30-52 30 52h-18l-12-22-12 22z', fabric) +
    path('M150 360H660V512H150z', '#F7F5F0') +
    rect(138, 344, 534, 22, dark, 6) +
    fade(0.5, path('M150 366H660V384H150z', '#D6D0C4')) +
    line('M150 506H660', '#FFDFA0', 6) +
    rect(470, 300, 84, 46, dark, 5) +
    fade(0.22, path('M150 514H660L700 600H110z', '#FFFFFF')) +
    pendant(250, 60, dark) +
    pendant(560, 60, dark) +
    plant(80, 520, 1.3) +
    plant(738, 520, 1.3)
  )
}

export function teaRoom(interior: Interior): string {
  const { wood, fabric, dark, view } = interior
  const bamboo =
    line('M330 70V330M372 60V330M446 74V330', '#6E9F77', 9) +
    path(
      'M330 150q40-34 74-30q-22 32-74 30zM372 210q-44-30-76-22q26 30 76 22z' +
        'M446 130q-40-26-70-18q26 26 70 18zM446 220q36-34 66-28q-20 30-66 28z',
      '#4F8562',
    )
  const stool = (x: number) =>
    ellipse(x, 500, 52, 14, fabric) +
    path(`M${x - 46} 506h92l-10 62h-72z`, wood) +
    fade(0.25, path(`M${x + 10} 506h36l-10 62h-22z`, dark))
  // The garden is a square of 300, larger than the round opening of 284, and the clip cuts off its
  // corners and the ends of the bamboo. The wooden circle beneath has a radius of 158 against 142,
  // which leaves a frame of 16. The table is painted after the stools and before the tea set that
  // stands on it.
  return (
    shell(interior, 400) +
    gradient('garden', view) +
    circle(400, 196, 158, wood) +
    `<clipPath id="moon"><circle cx="400" cy="196" r="142"/></clipPath>` +
    `<g clip-path="url(#moon)">${rect(250, 50, 300, 300, 'url(#garden)')}${bamboo}</g>` +
    rect(90, 70, 84, 250, '#FBF8F0') +
    rect(90, 62, 84, 10, dark) +
    rect(90, 318, 84, 10, dark) +
    path('M104 250q26-80 58-16q-8 40-58 16zM112 170q18-38 46-10q-10 24-46 10z', '#8FA59A') +
    pendant(650, 90, dark) +
    stool(210) +
    stool(590) +
    rect(170, 414, 460, 22, wood, 6) +
    fade(0.3, rect(170, 428, 460, 8, dark, 4)) +
    path('M214 436h22l-8 120h-20zM564 436h22l6 120h-20z', wood) +
    teaSet(400, 414) +
    plant(728, 470, 1.1)
  )
}

/** A pot with four cups on a tray; (x, y) is the middle of the table's edge. */
export function teaSet(x: number, y: number, scale = 1): string {
  // `at` is the cup's middle, counted from the middle of the tray. The outermost cup at 116
  // reaches to 131, just within the tray's 134.
  const cup = (at: number) =>
    path(`M${at - 15}-26h30q0 20-10 20h-10q-10 0-10-20z`, '#FFFFFF') +
    ellipse(at, -26, 15, 4, '#C98F4E')
  // The tray ends 1 below `y` and thus overlaps the table's edge, so that no gap shows. It comes
  // first because the cups reach 2 into it.
  return move(
    x,
    y,
    rect(-134, -8, 268, 9, '#5B4334', 4) +
      path('M-44-54q44-26 88 0q10 46-22 47h-44q-32-1-22-47z', '#8E4B36') +
      line('M42-40q24-6 28-26M-44-44q-30-2-24 18q4 12 26 12', '#8E4B36', 8) +
      ellipse(0, -62, 24, 7, '#A55D45') +
      circle(0, -71, 6, '#8E4B36') +
      [-112, -82, 88, 116].map(cup).join(''),
    scale,
  )
}
