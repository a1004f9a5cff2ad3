/*
 * Draws workplaces, showrooms and goods as SVG strings, mostly from inner helpers for one repeated
 * item, such as a log, a rack or a box, laid out by index arithmetic and joined in painting order.
 * Seeded scenes pass one random source through these helpers, directly or through pick. A helper
 * draws when it is called, so constants built above a return draw before the pieces inside it,
 * even when they are painted later.
 */
import { circle, ellipse, fade, glow, gradient, line, move, path, randomFrom, rect } from '../svg'
import type { Random } from '../svg'
import { figure } from './people'
import { pendant, shell, type Interior } from './rooms'

/**
 * The upper bound is inclusive, hence length - 1. An empty list has nothing to return, and the !
 * hides that from the type checker.
 */
const pick = (random: Random, colors: readonly string[]) => colors[random(0, colors.length - 1)]!

/**
 * The keys double as the names a caller may pass to clothesRail. Colours hang from left to right
 * in list order, so the seed decides a garment's cut, not its colour.
 */
const wardrobes = {
  soft: ['#E9C7BE', '#D7B79A', '#F3EBDD', '#A8B8A0', '#C98F86', '#EFE3D3'],
  denim: ['#2F4E7E', '#4A6FA5', '#7C9CC6', '#1E3558', '#5B81B3', '#A9C0DD'],
  bright: ['#D9483B', '#F2B33D', '#3E77B6', '#4E9A86', '#E07BA5', '#F4F1EA'],
}

/**
 * isDress steers the outline, the sleeves, the shaded side and the pale line together, so a new
 * cut needs its own variant of all four. Sleeves are added only to the jacket.
 */
function coat(random: Random, color: string): string {
  const isDress = random(0, 2) === 0
  const body = isDress
    ? 'M-34 26q34-22 68 0l8 90q22 70 30 138h-144q8-68 30-138z'
    : 'M-40 26q40-24 80 0l14 170h-108z'
  return (
    line('M0 0v14M-34 30L0 12L34 30', '#5A6474', 4) +
    path(body, color) +
    (isDress ? '' : path('M-40 28l-26 130h26l12-100zM40 28l26 130h-26l-12-100z', color)) +
    fade(
      0.12,
      path(isDress ? 'M6 20l30 8 6 90q22 70 30 136h-50z' : 'M6 18l34 10 14 168h-40z', '#000000'),
    ) +
    fade(0.4, line(isDress ? 'M-40 120h80' : 'M0 40v150', '#FFFFFF', 3))
  )
}

/** New clothes on a rail in a showroom. */
export function clothesRail(interior: Interior, wardrobe: keyof typeof wardrobes, seed: number) {
  const random = randomFrom(seed)
  const hung = Array.from({ length: 6 }, (_, index) =>
    move(140 + index * 104, 196, coat(random, wardrobes[wardrobe][index]!)),
  )
  return (
    shell(interior, 470) +
    glow(400, 150, 380, '#FFF3D6', 0.6) +
    pendant(230, 30, interior.dark) +
    pendant(570, 30, interior.dark) +
    fade(0.16, ellipse(400, 552, 340, 22, '#1E2233')) +
    line('M74 196H726M100 196V548M700 196V548M70 548h60M670 548h60', interior.dark, 10) +
    hung.join('') +
    rect(120, 500, 120, 44, '#F4EFE6', 6) +
    rect(134, 470, 92, 30, pick(random, wardrobes[wardrobe]), 6) +
    rect(560, 506, 130, 38, '#E7D8C4', 6)
  )
}

/** Rolls of cloth on the shelves of a fabric market. */
export function fabricRolls(seed: number): string {
  const random = randomFrom(seed)
  const colors = [
    '#C8463C',
    '#E8A13A',
    '#2F6B8F',
    '#5E9A74',
    '#8A5A9C',
    '#E4D7C3',
    '#D98CA4',
    '#34496B',
    '#B7C96A',
  ]
  const roll = (x: number, y: number) => {
    const color = pick(random, colors)
    return (
      circle(x, y, 42, color) +
      fade(
        0.22,
        `<circle cx="${x}" cy="${y}" r="32" fill="none" stroke="#000" stroke-width="3"/>` +
          `<circle cx="${x}" cy="${y}" r="22" fill="none" stroke="#fff" stroke-width="4"/>`,
      ) +
      circle(x, y, 11, '#E9D6B5') +
      circle(x, y, 6, '#6B4B33')
    )
  }
  const shelves = [0, 1, 2].map((shelf) => {
    const floor = 178 + shelf * 172
    const low = Array.from({ length: 9 }, (_, index) => roll(48 + index * 88, floor - 44))
    const high = Array.from({ length: 8 }, (_, index) => roll(92 + index * 88, floor - 118))
    return (
      low.join('') +
      high.join('') +
      rect(0, floor, 800, 14, '#8C6240') +
      fade(0.25, rect(0, floor + 14, 800, 12, '#000000'))
    )
  })
  return (
    gradient('wall', ['#4A3B34', '#6B5344']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    shelves.join('') +
    path('M150 600V548q130-26 250 6t260-10V600z', '#F1E9DC') +
    fade(0.5, line('M170 570q120-20 230 8t240-8', '#C9463C', 6)) +
    glow(400, 40, 430, '#FFE9BE', 0.3)
  )
}

const seamstress = { hair: '#2C2730', coat: '#DCE6F3', trousers: '#52627C' }

/** Rows of people at sewing machines. */
export function sewingHall(seed: number): string {
  const random = randomFrom(seed)
  const cloth = ['#3E6FB0', '#C4604A', '#5E9A74', '#E6A23C', '#8A97AB']
  const machine = (x: number, y: number, scale: number) =>
    move(
      x,
      y,
      figure({ x: 0, y: 66, height: 200 }, seamstress) +
        rect(-92, 0, 184, 14, '#E9DCC6', 4) +
        line('M-78 14V92M78 14V92', '#8592A6', 7) +
        path('M-64 0v-20h26v-38q0-10 10-10h82q10 0 10 10v38h8v20h-34v-42h-46v42z', '#F7F9FC') +
        circle(56, -50, 11, '#537EE6') +
        path(`M-84 0h64q10 40-8 64h-40q-24-22-16-64z`, pick(random, cloth)),
      scale,
    )
  // The 800 width is split into equal slots. In the front row these are 266.7 wide and a table is
  // 184 * 1.28 = 235.5, so a shift of 6 either way still keeps the tables apart.
  const row = (y: number, scale: number, count: number) =>
    Array.from({ length: count }, (_, index) =>
      machine(((index + 0.5) * 800) / count + random(-6, 6), y, scale),
    ).join('')
  const lamps = [100, 300, 500, 700].map(
    (x) => rect(x - 62, 60, 124, 10, '#FFFFFF', 5) + glow(x, 74, 120, '#FFFFFF', 0.6),
  )
  return (
    gradient('wall', ['#D5E0EC', '#EFF3F8']) +
    gradient('floor', ['#C3CDDA', '#94A3B8']) +
    rect(0, 0, 800, 300, 'url(#wall)') +
    rect(0, 260, 800, 340, 'url(#floor)') +
    fade(
      0.6,
      [0, 1, 2, 3, 4, 5].map((i) => rect(24 + i * 130, 110, 100, 90, '#BFD9EF', 4)).join(''),
    ) +
    lamps.join('') +
    row(286, 0.62, 6) +
    row(382, 0.9, 4) +
    row(520, 1.28, 3)
  )
}

/** Large slabs of stone in a tile showroom. */
export function slabs({ wall, floor, dark }: Interior, seed: number): string {
  const random = randomFrom(seed)
  const tones = ['#F4F2EE', '#D9D3C7', '#5B6370', '#E8DCCB', '#9FA9AE']
  // index picks the tone and names the clip path. The id has to differ from slab to slab, or the
  // veins of one would be clipped to the outline of another.
  const slab = (x: number, index: number) => {
    const tone = tones[index]!
    // Returns path text only, so two veins can share one line call. A vein starts at y 110 and
    // falls 240 to 320, ending above the slab's foot at 474. Sideways it may leave the slab, which
    // is why it is clipped.
    const vein = () => {
      const start = random(10, 130)
      return `M${x + start} 110q${random(-40, 40)} ${random(60, 110)} ${random(-30, 50)} ${random(140, 190)}t${random(-30, 30)} ${random(100, 130)}`
    }
    return (
      fade(0.2, rect(x + 10, 112, 150, 366, '#000000', 3)) +
      rect(x, 104, 150, 370, tone, 3) +
      `<clipPath id="slab${index}"><path d="M${x} 104h150v370h-150z"/></clipPath>` +
      `<g clip-path="url(#slab${index})">` +
      fade(0.5, line(vein(), index === 2 ? '#C9D1DC' : '#9C8F7C', 4)) +
      fade(0.3, line(vein() + vein(), index === 2 ? '#FFFFFF' : '#7D7263', 2)) +
      fade(0.28, path(`M${x - 20} 474L${x + 90} 104h40L${x + 20} 474z`, '#FFFFFF')) +
      '</g>'
    )
  }
  // map hands slab its x and index, in that order. The step of 158 leaves 8 between slabs of 150,
  // and the dark strip from 474 covers the joint of wall and floor at 480.
  return (
    gradient('wall', wall) +
    gradient('floor', floor) +
    rect(0, 0, 800, 480, 'url(#wall)') +
    rect(0, 480, 800, 120, 'url(#floor)') +
    rect(0, 40, 800, 10, dark) +
    [82, 240, 398, 556, 714]
      .map((x) => circle(x, 56, 9, '#FFF6DA') + glow(x, 70, 150, '#FFF1CF', 0.75))
      .join('') +
    [8, 166, 324, 482, 640].map(slab).join('') +
    rect(0, 474, 800, 12, dark) +
    fade(
      0.25,
      path('M40 486h120l-40 114H-20zM360 486h120l20 114H340zM680 486h100l90 114H700z', '#FFFFFF'),
    ) +
    figure(
      { x: 596, y: 566, height: 250 },
      { hair: '#2B2730', coat: '#2F5FA8', trousers: '#2F3850' },
    )
  )
}

/** Logs and sawn boards in a timber yard. */
export function timberYard(seed: number): string {
  const random = randomFrom(seed)
  const log = (x: number, y: number, size: number) => {
    const rings = [0.72, 0.46, 0.2].map(
      (part) =>
        `<circle cx="${x}" cy="${y}" r="${Math.round(size * part)}" fill="none" stroke="#B98148" stroke-width="3"/>`,
    )
    return (
      circle(x, y, size, '#7A5233') + circle(x, y, size - 5, '#E5BE86') + fade(0.7, rings.join(''))
    )
  }
  // Rows hold 6, 5, 4 and 3 logs. A higher row shifts by 41, half the step of 82, and rises 70, so
  // centres are 81.1 apart and two logs of the largest radius, 40, do not overlap.
  const pile = [0, 1, 2, 3].flatMap((row) =>
    Array.from({ length: 6 - row }, (_, index) =>
      log(62 + row * 41 + index * 82, 494 - row * 70, random(36, 40)),
    ),
  )
  const boards = Array.from({ length: 8 }, (_, row) =>
    rect(530 + (row % 2) * 8, 494 - row * 26, 240, 20, row % 3 ? '#E2B57A' : '#D09F62', 2),
  )
  return (
    gradient('sky', ['#8FC3EF', '#E4F1F8']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    path('M0 300L90 250H330L420 300V540H0z', '#C9D5E2') +
    path('M0 300L90 250H330L420 300z', '#8FA2B9') +
    rect(470, 330, 330, 190, '#D8E1EB') +
    path('M450 332L640 270L830 332z', '#7F93AC') +
    gradient('ground', ['#CDB99A', '#A98F6C']) +
    rect(0, 510, 800, 90, 'url(#ground)') +
    line('M470 40V330M470 70H760M470 40L600 70M700 70V210', '#E5A03A', 10) +
    path('M676 210h48l-8 26h-32z', '#4A5568') +
    pile.join('') +
    boards.join('') +
    line('M540 520v-8M760 520v-8', '#7A5233', 12) +
    figure(
      { x: 470, y: 566, height: 150 },
      { hair: '#F2C14E', coat: '#E5722F', trousers: '#34435C' },
    )
  )
}

const boardsColors = {
  green: ['#1F6B4F', '#2E8B68', '#D9B65B'],
  blue: ['#1D3F7A', '#2F61B0', '#DDE6F5'],
  black: ['#22262F', '#3A4150', '#E0A95B'],
} as const

/** A circuit board from near. */
export function circuit(color: keyof typeof boardsColors, seed: number): string {
  const random = randomFrom(seed)
  const [ground, track, metal] = boardsColors[color]
  // An entry holds a left trace and its mirror image on the right. step is a multiple of the row
  // distance, 17, so a bent trace stays on the grid: index 1 with bend 100 and step 34 runs at y
  // 37 to x 100, then diagonally to (134, 71) and on to 250. Math.abs keeps the sideways move
  // inward for a negative step.
  const tracks = Array.from({ length: 34 }, (_, index) => {
    const y = 20 + index * 17
    const bend = random(60, 190)
    const step = random(-3, 3) * 17
    return `M-10 ${y}H${bend}l${Math.abs(step)} ${step}H${bend + 150}M810 ${y}H${820 - bend}l-${Math.abs(step)} ${step}H${640 - bend}`
  })
  // Returns an empty string when the place is too near the chip, so 46 calls can give fewer parts.
  // The limits clear the pins, which start at x 244: a part at 200 ends at 234. A rejected place
  // uses two draws instead of three.
  const part = () => {
    const [x, y] = [random(0, 37) * 20 + 20, random(0, 27) * 20 + 20]
    const isNearChip = x > 200 && x < 590 && y > 120 && y < 480
    if (isNearChip) return ''
    return (
      rect(x, y, 34, 16, random(0, 1) ? '#C9A36A' : '#4A4E59', 3) +
      rect(x, y, 7, 16, '#E7EBF0') +
      rect(x + 27, y, 7, 16, '#E7EBF0')
    )
  }
  // One index gives a pin on all four sides. at + 96 runs from 310 to 490 across and at - 4 from
  // 210 to 390 down, both centred on the chip's middle, (400, 300).
  const pins = Array.from({ length: 13 }, (_, i) => {
    const at = 214 + i * 15
    return `M${at + 96} 168v-24M${at + 96} 432v24M268 ${at - 4}h-24M532 ${at - 4}h24`
  })
  return (
    rect(0, 0, 800, 600, ground) +
    fade(0.8, line(tracks.join(''), track, 6)) +
    Array.from({ length: 46 }, part).join('') +
    glow(180, 90, 420, '#FFFFFF', 0.22) +
    line(pins.join(''), metal, 7) +
    fade(0.35, rect(276, 176, 264, 264, '#000000', 8)) +
    gradient('chip', ['#3D424E', '#16191F']) +
    rect(268, 168, 264, 264, 'url(#chip)', 8) +
    fade(0.2, path('M268 176q0-8 8-8h170L268 346z', '#FFFFFF')) +
    circle(296, 196, 8, '#5A606E') +
    fade(
      0.75,
      rect(330, 272, 140, 14, '#AEB6C4', 4) +
        rect(330, 300, 96, 10, '#7D8595', 4) +
        rect(330, 322, 118, 10, '#7D8595', 4),
    ) +
    `<circle cx="120" cy="500" r="44" fill="#C5CCD6"/><circle cx="120" cy="500" r="34" fill="#E6EAEF"/>` +
    line('M100 500h40M120 480v40', '#AEB6C4', 4) +
    `<circle cx="690" cy="110" r="36" fill="#C5CCD6"/><circle cx="690" cy="110" r="27" fill="#E6EAEF"/>`
  )
}

/** An aisle between racks of servers. */
export function serverRoom(seed: number): string {
  const random = randomFrom(seed)
  // The first colour is listed twice so that pick returns it for about half of the lamps.
  const lights = ['#5CE0A0', '#5CE0A0', '#69B7FF', '#FFC65C']
  // near is the rack's front edge as a scale from the vanishing point (400, 290), and the back
  // edge lies at 0.78 of it. x and y turn such a scale, with a height from 0 to 1, into a point.
  // For near 0.7 on the left the front edge is at x 120, from y 24 to 556.
  const rack = (near: number, isLeft: boolean) => {
    const [from, to] = [near * 0.78, near]
    const x = (part: number) => (isLeft ? 400 - part * 400 : 400 + part * 400)
    const y = (part: number, at: number) => 290 + (at - 0.5) * part * 760
    const shape = `M${x(to)} ${y(to, 0)}L${x(from)} ${y(from, 0)}V${y(from, 1)}L${x(to)} ${y(to, 1)}z`
    const rows = Array.from({ length: 12 }, (_, row) => {
      const at = (row + 0.7) / 13
      return `M${x(to * 0.97)} ${Math.round(y(to * 0.97, at))}L${x(from * 1.03)} ${Math.round(y(from * 1.03, at))}`
    })
    // The largest draw puts a lamp at 0.973 of near, just short of the front edge, so it cannot
    // leave its rack. Math.max keeps far lamps visible: near 0.3 would give 1.5 and is raised to
    // 2.
    const dots = Array.from({ length: 12 }, (_, row) => {
      const part = from * 1.05 + (to - from) * (random(10, 70) / 100)
      return circle(
        Math.round(x(part)),
        Math.round(y(part, (row + 1.1) / 13)),
        Math.max(2, near * 5),
        pick(random, lights),
      )
    })
    return path(shape, '#1A2540') + line(rows.join(''), '#31436F', 3) + dots.join('')
  }
  // Listed from far to near, so that nearer racks are painted later. The steps are wide enough to
  // keep racks from overlapping: the back edge of 0.4 is at 0.312, past 0.3.
  const depths = [0.3, 0.4, 0.53, 0.7, 0.93, 1.25]
  return (
    gradient('room', ['#0E1730', '#1E2E58', '#0E1730']) +
    rect(0, 0, 800, 600, 'url(#room)') +
    glow(400, 290, 300, '#6FA8FF', 0.8) +
    path('M306 345H494L800 600H0z', '#243766') +
    fade(0.35, path('M372 345h56L520 600H280z', '#9CC3FF')) +
    path('M330 236H470L700 0H100z', '#16213F') +
    fade(0.9, path('M385 222h30L470 60H330z', '#DCEBFF')) +
    depths.map((near) => rack(near, true) + rack(near, false)).join('') +
    figure(
      { x: 414, y: 470, height: 190 },
      { hair: '#2B2730', coat: '#DDE6F5', trousers: '#27334F' },
    )
  )
}

/** Flasks, test tubes and a microscope on a bench. */
export function laboratory(seed: number): string {
  const random = randomFrom(seed)
  const liquids = ['#5AB6D6', '#F0A95B', '#8BC48A', '#D98CA4', '#9D8CE0']
  // The base is at y 0 and move sets it on the bench top at 470, so a flask of another size still
  // stands on the bench.
  const flask = (x: number, size: number, color: string) =>
    move(
      x,
      470,
      path('M-17-150h34v52l44 78q10 20-14 20H-47q-24 0-14-20l44-78z', 'rgba(255,255,255,.72)') +
        path('M-38-58h76l22 40q8 16-12 16H-48q-20 0-12-16z', color) +
        circle(-12, -34, 6, 'rgba(255,255,255,.7)') +
        circle(14, -22, 4, 'rgba(255,255,255,.7)') +
        rect(-23, -158, 46, 12, '#FFFFFF', 5) +
        fade(0.6, line('M-28-30l14-30', '#FFFFFF', 6)),
      size,
    )
  const tubes = Array.from({ length: 7 }, (_, index) => {
    const height = random(26, 62)
    const x = 480 + index * 30
    return (
      rect(x, 350, 18, 104, 'rgba(255,255,255,.75)', 9) +
      rect(x, 454 - height, 18, height, pick(random, liquids), 9)
    )
  })
  const microscope =
    rect(-70, -14, 150, 16, '#34435C', 8) +
    line('M40-14q80-100-62-166', '#B4C1D1', 24) +
    rect(-56, -62, 84, 12, '#34435C', 4) +
    `<g transform="rotate(-24)">${rect(-2, -232, 42, 120, '#F7F9FC', 10)}${rect(4, -262, 30, 36, '#34435C', 6)}${rect(8, -116, 26, 32, '#8592A6', 4)}</g>` +
    circle(52, -74, 15, '#8592A6')
  // On the wall shelf the jars with i % 3 equal to 0 start 8 lower and are 8 shorter, so both
  // kinds end at 126, right at the shelf line.
  return (
    gradient('wall', ['#DCE9F4', '#F4F8FB']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    fade(0.75, rect(40, 50, 720, 150, '#FFFFFF', 8)) +
    line('M40 128H760', '#C3D0DE', 5) +
    Array.from({ length: 15 }, (_, i) =>
      rect(
        60 + i * 46,
        i % 3 ? 78 : 86,
        30,
        i % 3 ? 48 : 40,
        pick(random, ['#BFD9EF', '#F6E3C3', '#CFE6D6', '#E9D3DE']),
        5,
      ),
    ).join('') +
    gradient('bench', ['#FFFFFF', '#D6DFE9']) +
    rect(0, 470, 800, 130, 'url(#bench)') +
    fade(0.14, ellipse(400, 482, 360, 12, '#1E2A44')) +
    move(168, 470, microscope, 1.05) +
    flask(330, 1.15, liquids[0]!) +
    flask(424, 0.8, liquids[1]!) +
    tubes.join('') +
    rect(470, 396, 224, 12, '#C79A63', 4) +
    rect(470, 452, 224, 18, '#C79A63', 4) +
    flask(742, 0.95, liquids[2]!) +
    glow(640, 60, 300, '#FFFFFF', 0.7)
  )
}

const bottles = {
  cream: ['#F7F3EC', '#CFA76A', '#F8E4E0'],
  juice: ['#F2A23A', '#3F7D5D', '#FFF3D6'],
  sauce: ['#A9321F', '#E9B94E', '#F8E7D2'],
} as const

/** Bottles on a conveyor belt. */
export function bottlingLine(filling: keyof typeof bottles): string {
  const [liquid, cap, light] = bottles[filling]
  // x is the bottle's middle, and 430 is both its base and the top of the belt. isFull changes the
  // colour of body and neck and adds the cap; the label is drawn either way.
  const bottle = (x: number, isFull: boolean) =>
    move(
      x,
      430,
      rect(-38, -150, 76, 150, isFull ? liquid : '#EEF3F8', 16) +
        rect(-16, -186, 32, 44, isFull ? liquid : '#EEF3F8', 6) +
        (isFull ? rect(-22, -206, 44, 34, cap, 7) : '') +
        fade(0.85, rect(-38, -102, 76, 58, '#FFFFFF')) +
        rect(-18, -88, 36, 8, cap, 4) +
        fade(0.5, rect(-18, -70, 24, 6, cap, 3)) +
        fade(0.4, rect(-28, -140, 8, 124, '#FFFFFF', 4)),
    )
  const nozzle = (x: number) =>
    rect(x - 26, 96, 52, 66, '#C8D3DF', 8) +
    rect(x - 9, 160, 18, 44, '#8FA0B5', 4) +
    rect(x - 4, 200, 8, 46, liquid)
  return (
    gradient('wall', ['#DDE7F1', '#F7FAFC']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(400, 250, 380, light, 0.9) +
    fade(0.5, [0, 1, 2].map((i) => rect(60 + i * 250, 250, 180, 130, '#C9DCEC', 6)).join('')) +
    rect(0, 50, 800, 54, '#AEBCCC') +
    rect(0, 50, 800, 10, '#FFFFFF') +
    [340, 450].map(nozzle).join('') +
    [10, 120, 230].map((x) => bottle(x, false)).join('') +
    [340, 450, 560, 670, 780].map((x) => bottle(x, true)).join('') +
    rect(0, 430, 800, 30, '#4A5C76') +
    rect(0, 430, 800, 6, '#7F93AC') +
    Array.from(
      { length: 14 },
      (_, i) => circle(30 + i * 58, 476, 15, '#8FA0B5') + circle(30 + i * 58, 476, 6, '#DDE7F1'),
    ).join('') +
    rect(0, 492, 800, 108, '#B9C7D8') +
    fade(0.3, line('M0 540H800', '#FFFFFF', 6))
  )
}

/** Printed boxes in stacks. */
export function boxes(seed: number): string {
  const random = randomFrom(seed)
  const prints = ['#C8463C', '#2F6B55', '#1953A4', '#E8A13A', '#F4EFE6', '#34496B', '#D98CA4']
  // The top and side faces reuse the box colour under a pale and a dark veil, so one draw colours
  // the whole box. depth pushes them 26 up and to the right.
  const box = (x: number, y: number, width: number, height: number) => {
    const color = pick(random, prints)
    // White ink would hardly show on the palest print, so that one gets red.
    const ink = color === '#F4EFE6' ? '#C8463C' : '#FFFFFF'
    const depth = 26
    return (
      path(`M${x} ${y}l${depth}-${depth}h${width}l-${depth} ${depth}z`, color) +
      fade(0.25, path(`M${x} ${y}l${depth}-${depth}h${width}l-${depth} ${depth}z`, '#FFFFFF')) +
      rect(x, y, width, height, color) +
      path(`M${x + width} ${y}l${depth}-${depth}v${height}l-${depth} ${depth}z`, color) +
      fade(
        0.22,
        path(`M${x + width} ${y}l${depth}-${depth}v${height}l-${depth} ${depth}z`, '#000000'),
      ) +
      fade(0.9, circle(x + width / 2, y + height * 0.4, height * 0.2, ink)) +
      fade(0.7, rect(x + width * 0.25, y + height * 0.74, width * 0.5, 7, ink, 3))
    )
  }
  // heights go from the bottom up. y -= height runs before box is called and gives its upper edge:
  // [120, 110, 90] yields 380, 270 and 180. Painting upwards lets a box's front cover the top face
  // of the one below.
  const stack = (x: number, width: number, heights: number[]) => {
    let y = 500
    return heights.map((height) => box(x, (y -= height), width, height)).join('')
  }
  // The stack at 560 is painted first because those at 450 and 690 overlap it and have to stand in
  // front.
  return (
    gradient('wall', ['#E9E3DA', '#F6F2EC']) +
    gradient('floor', ['#CDB99A', '#B29B7A']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(250, 120, 420, '#FFFFFF', 0.8) +
    rect(0, 440, 800, 160, 'url(#floor)') +
    fade(0.2, ellipse(410, 506, 380, 22, '#3A2A1A')) +
    stack(560, 170, [120, 110, 90]) +
    stack(40, 190, [130, 120]) +
    stack(270, 150, [110, 96, 84, 70]) +
    stack(450, 120, [92, 84]) +
    stack(690, 100, [80])
  )
}
