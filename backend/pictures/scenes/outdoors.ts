/*
 * Draws eight outdoor and group scenes as SVG strings, most of them with people made by figure.
 * Each scene sets out its crowd, trees or goods with small inner functions and then stacks the
 * layers from back to front in its return expression. How much the seed changes differs widely: it
 * scatters stars, ferns and fruit, but in the lunch scene it decides no more than the lids of the
 * boxes. The forest is upright, 600 by 800, while the others are 800 by 600.
 */
import {
  circle,
  ellipse,
  fade,
  glow,
  gradient,
  line,
  move,
  path,
  randomFrom,
  rect,
  text,
} from '../svg'
import type { Mood } from './moods'
import { figure } from './people'

/**
 * sportsHall picks from all seven, with an index from 0 to 6. forestPath counts modulo 6 and so
 * leaves out the last one.
 */
const coats = ['#E5722F', '#3E77B6', '#E5484D', '#F2B33D', '#4E9A86', '#8A5A9C', '#F4F6FA']

/** Tents and a fire under the stars. */
export function campsite(seed: number): string {
  const random = randomFrom(seed)
  const stars = Array.from({ length: 90 }, () =>
    circle(random(0, 800), random(0, 330), random(1, 3), '#FFFFFF'),
  )
  // Drawn around its own origin, so that move can place and scale it with one size.
  const pine = (x: number, y: number, size: number) =>
    move(
      x,
      y,
      path('M0-130L34-70H18L46-24H26L56 20H-56L-26-24H-46L-18-70H-34z', '#0F2233') +
        rect(-6, 18, 12, 24, '#0F2233'),
      size,
    )
  // The x is the only free coordinate, as both tents stand on the line y 500. The glow is painted
  // first and shines out from behind the canvas.
  const tent = (x: number, color: string, dark: string, size: number) =>
    move(
      x,
      500,
      glow(0, -40, 120, '#FFD78F', 0.7) +
        path('M-130 0L-10-140L60-120L150 0z', dark) +
        path('M-130 0L-10-140L70 0z', color) +
        path('M-46 0L-12-104L16 0z', '#FFE7B0') +
        line('M-130 0l-34 16M150 0l34 14M-10-140V-154', '#C5CED9', 4),
      size,
    )
  // The moon is a crescent because a second circle, in a colour close to the sky, covers part of
  // the first. Pines vary by index and not by chance: the fifth, at 630, stands at y 440 with size
  // 1.2. The dark strip at the end lies over the ground in front of the people.
  return (
    gradient('sky', ['#0B1533', '#23386E', '#5B5C9C', '#D98C7A']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    stars.join('') +
    circle(650, 96, 32, '#FFF6DA') +
    circle(664, 88, 28, '#18295A') +
    fade(0.9, path('M0 420L120 300 220 370 360 250 500 380 620 300 800 400V600H0z', '#1E3157')) +
    [40, 120, 700, 776, 630]
      .map((x, i) => pine(x, 440 + (i % 2) * 14, 1 + (i % 3) * 0.2))
      .join('') +
    path('M0 450Q400 410 800 450V600H0z', '#1C3A3A') +
    tent(220, '#F0863A', '#B85A22', 1) +
    tent(590, '#4E9AD0', '#2F6490', 0.86) +
    glow(410, 520, 170, '#FFB347', 0.9) +
    path('M410 470q36 36 22 66h-50q-16-30 8-40q0 10 8 12q8-18 12-38z', '#FF9A3C') +
    path('M412 500q18 20 10 36h-24q-8-16 14-36z', '#FFE08A') +
    line('M372 546L448 534M372 534L448 546', '#6B4B33', 10) +
    figure(
      { x: 330, y: 560, height: 92 },
      { hair: '#1A1720', coat: '#E5484D', trousers: '#1E2945' },
    ) +
    figure(
      { x: 484, y: 560, height: 96 },
      { hair: '#1A1720', coat: '#F2B33D', trousers: '#1E2945' },
    ) +
    path('M0 560Q200 530 360 570T800 550V600H0z', '#0F2528')
  )
}

/** Walkers on a path through tall trees, 600 wide and 800 high. */
export function forestPath(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // The trunk widens to 1.6 times its width at the foot, by 0.3 on either side. One of 40 at x 96
  // ends between 84 and 148.
  const trunk = (x: number, width: number, color: string) =>
    path(`M${x} 0h${width}l${width * 0.3} 800h-${width * 1.6}z`, color)
  const crown = () =>
    circle(
      random(-20, 620),
      random(-30, 190),
      random(50, 100),
      ['#5E9A5B', '#7DB46C', '#3F7D4D', '#A5CB7A'][random(0, 3)]!,
    )
  const ferns = Array.from({ length: 34 }, () => {
    // The first draw chooses the side, left up to 190 or right from 410, so that no fern is rooted
    // in the middle where the walkers are.
    const [x, y] = [random(0, 1) ? random(-10, 190) : random(410, 610), random(560, 800)]
    return line(
      `M${x} ${y}q-14-30-34-34M${x} ${y}q0-36 4-46M${x} ${y}q14-30 36-32`,
      ['#3F7D4D', '#5E9A5B', '#7DB46C'][random(0, 2)]!,
      7,
    )
  })
  // Number and String around the trunk values satisfy the compiler, since a list that mixes text
  // and numbers loses track of which is which. Walkers are listed from far to near and grow from
  // 70 to 200, so the closer one covers the one behind. The second colour is two places further in
  // coats and so differs from the coat: seed 4 gives the second walker coat 5 and colour 1. The
  // seed must be a whole number, not negative, to give a valid index.
  return (
    gradient('air', ['#E9F3CF', '#C8E0A8', '#8FBF85']) +
    rect(0, 0, 600, 800, 'url(#air)') +
    glow(300, 240, 320, mood.light, 0.95) +
    fade(0.35, [40, 130, 200, 390, 460, 550].map((x) => trunk(x, 20, '#6E8F6A')).join('')) +
    path('M0 800V520Q180 470 300 500T600 500V800z', '#6FA565') +
    path('M262 500H330Q350 600 460 800H110Q240 620 262 500z', '#E3CFA6') +
    fade(0.3, path('M262 500h26Q270 640 170 800h-60Q240 620 262 500z', '#8C6B42')) +
    [
      ['#5B4432', -10, 58],
      ['#6B503A', 96, 40],
      ['#5B4432', 470, 46],
      ['#4B3829', 556, 64],
    ]
      .map(([color, x, width]) => trunk(Number(x), Number(width), String(color)))
      .join('') +
    fade(0.2, path('M420 0h90L250 800H60z', '#FFFFFF')) +
    Array.from({ length: 26 }, crown).join('') +
    ferns.join('') +
    [
      [300, 540, 70],
      [320, 590, 104],
      [272, 640, 140],
      [320, 720, 200],
    ]
      .map(
        ([x, y, height], i) =>
          figure(
            { x: x!, y: y!, height: height! },
            { hair: '#2B2730', coat: coats[(i + seed) % 6]!, trousers: '#34435C' },
          ) +
          rect(
            x! - height! * 0.1,
            y! - height! * 0.78,
            height! * 0.2,
            height! * 0.28,
            coats[(i + seed + 2) % 6]!,
            height! * 0.05,
          ),
      )
      .join('')
  )
}

/** A match in a hall with people who watch. */
export function sportsHall(court: string, seed: number): string {
  const random = randomFrom(seed)
  // The second row is 34 lower and shifted by 22, about half the distance between seats, so its
  // heads appear between those behind. Heads shift by up to 3 while bodies stay in line.
  const fans = [0, 1].flatMap((row) =>
    Array.from(
      { length: 17 },
      (_, i) =>
        circle(24 + i * 47 + row * 22, 196 + row * 34 + random(-3, 3), 13, '#2B2730') +
        rect(8 + i * 47 + row * 22, 208 + row * 34, 32, 40, coats[random(0, 6)]!, 10),
    ),
  )
  // The side is 1 or -1 and mirrors the racket and its tilt, so that both players hold it towards
  // the net: from 210 it is at 266, from 598 at 542. The offsets are fitted to a height of 190 and
  // don't follow another one.
  const player = (x: number, y: number, coat: string, side: number) =>
    figure({ x, y, height: 190, cheering: true }, { hair: '#2B2730', coat, trousers: '#F4F6FA' }) +
    line(`M${x + side * 32} ${y - 190}l${side * 16}-40`, '#2B3347', 6) +
    `<ellipse cx="${x + side * 56}" cy="${y - 254}" rx="20" ry="27" fill="rgba(255,255,255,.35)" stroke="#2B3347" stroke-width="5" transform="rotate(${side * 20} ${x + side * 56} ${y - 254})"/>`
  return (
    gradient('hall', ['#DCE6F1', '#F3F7FB']) +
    rect(0, 0, 800, 600, 'url(#hall)') +
    [120, 310, 490, 680]
      .map((x) => rect(x - 50, 36, 100, 13, '#FFFFFF', 6) + glow(x, 50, 150, '#FFFFFF', 0.9))
      .join('') +
    rect(120, 90, 560, 56, '#1953A4', 6) +
    text('会员友谊赛', { x: 400, y: 130, size: 34, color: '#FFFFFF', bold: true, centered: true }) +
    fans.join('') +
    rect(0, 268, 800, 40, '#537EE6') +
    path('M0 308H800V600H0z', court) +
    line('M90 336H710L790 580H10zM400 336V580M52 452H748', '#FFFFFF', 6) +
    line('M400 250V470', '#34435C', 8) +
    fade(0.45, rect(392, 270, 16, 110, '#FFFFFF')) +
    player(210, 540, '#E5484D', 1) +
    player(598, 550, '#3E77B6', -1) +
    path('M404 152l14 22h-28z', '#FFFFFF') +
    circle(404, 178, 8, '#E5484D')
  )
}

/** People run along the river in the morning. */
export function riverRun(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  const runner = (x: number, y: number, height: number, coat: string) => {
    // The body is measured in tenths of its height, so a runner of any size keeps the same
    // proportions.
    const unit = height / 10
    // Takes units from the point on the ground, with dy counted upwards, and returns text for a
    // path. For the first runner, at 180 544 and 150 high, at(1.5, 2.8) gives 202.5 502.
    const at = (dx: number, dy: number) => `${x + dx * unit} ${y - dy * unit}`
    // The trunk leans 10 degrees forward around a point 6 units up, and the head is set 0.9 to the
    // right to match. Legs come before the trunk and arms after it, so that the hips are hidden
    // and the arms stay in view.
    return (
      fade(0.25, ellipse(x, y + 4, unit * 2.4, unit * 0.4, '#1E2945')) +
      line(
        `M${at(0, 4.4)}L${at(1.5, 2.8)}L${at(0.7, 0.8)}M${at(0, 4.4)}L${at(-1.3, 2.6)}L${at(-3, 2.6)}`,
        '#27314A',
        unit * 0.9,
      ) +
      `<g transform="rotate(10 ${x} ${y - 6 * unit})">${rect(x - 1.1 * unit, y - 8.2 * unit, 2.2 * unit, 4.3 * unit, coat, unit)}</g>` +
      line(
        `M${at(0.6, 7.4)}L${at(1.5, 5.8)}L${at(2.8, 6.8)}M${at(0.2, 7.4)}L${at(-1.4, 6.2)}L${at(-1, 4.8)}`,
        coat,
        unit * 0.62,
      ) +
      circle(x + unit * 0.9, y - unit * 9.2, unit * 0.86, '#2B2730')
    )
  }
  // Buildings stand on y 340, where the water starts, with tops between 170 and 300. Eighteen of
  // them at steps of 46 reach 824, past the right edge.
  const blocks = Array.from(
    { length: 18 },
    (_, i) => `M${i * 46} 340V${340 - random(40, 170)}h42V340z`,
  ).join('')
  return (
    gradient('sky', mood.sky) +
    gradient('water', mood.water) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(560, 250, 260, mood.light) +
    circle(560, 250, 34, mood.light) +
    fade(0.75, path(blocks, mood.middle)) +
    rect(0, 340, 800, 120, 'url(#water)') +
    fade(0.5, line('M500 362h120M530 384h90M480 410h150M540 436h70', mood.light, 6)) +
    line(
      'M0 452H800' + Array.from({ length: 17 }, (_, i) => `M${i * 50} 452v46`).join(''),
      '#F4F6FA',
      6,
    ) +
    path('M0 496H800V600H0z', '#C4604A') +
    line('M0 548H800', '#FFFFFF', 5) +
    runner(180, 544, 150, '#F2B33D') +
    runner(330, 552, 160, '#3E77B6') +
    runner(492, 546, 154, '#E5484D') +
    runner(664, 566, 184, '#4E9A86')
  )
}

/**
 * The first colour is the light one, the second the dark one. orchard reads them as a pair, so an
 * entry needs both.
 */
const harvests = {
  orange: ['#F29F38', '#E8862E'],
  tomato: ['#E5484D', '#C8322B'],
  pear: ['#DDE08A', '#B7C95E'],
}

/** Fruit trees in rows and full baskets. */
export function orchard(fruit: keyof typeof harvests, seed: number): string {
  const random = randomFrom(seed)
  const [light, dark] = harvests[fruit] as [string, string]
  // The circle at -80 is the darker one and comes last, as the shaded middle of the crown. Fruit
  // is scattered in the tree's own coordinates before scaling, so small trees in the back carry as
  // many as large ones.
  const tree = (x: number, y: number, size: number) =>
    move(
      x,
      y,
      rect(-9, -60, 18, 64, '#7A5233') +
        [
          [-44, -92],
          [44, -92],
          [0, -128],
          [0, -80],
        ]
          .map(([cx, cy]) => circle(cx!, cy!, 52, cy === -80 ? '#3F7D4D' : '#4F8F56'))
          .join('') +
        Array.from({ length: 15 }, () =>
          circle(random(-76, 76), random(-160, -52), 9, random(0, 1) ? light : dark),
        ).join(''),
      size,
    )
  // Thirteen fruits lie in two layers, seven below and six above, in turns of light and dark. The
  // basket is painted after them, and its rim at 510 hides the bottoms of the lower layer.
  const basket = (x: number) =>
    fade(0.2, ellipse(x, 570, 76, 10, '#1E2A1A')) +
    Array.from({ length: 13 }, (_, i) =>
      circle(x - 52 + (i % 7) * 17, 506 - Math.floor(i / 7) * 14, 14, i % 2 ? light : dark),
    ).join('') +
    path(`M${x - 70} 510h140l-14 58h-112z`, '#C79A55') +
    fade(0.4, line(`M${x - 64} 528h128M${x - 60} 546h120`, '#7D5732', 5))
  // The back row of trees, at y 350 and 0.62 of the size, has to come before the front row at 440,
  // whose crowns reach over it.
  return (
    gradient('sky', ['#8FC3EF', '#EAF5F0']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(150, 110, 240, '#FFF8DA') +
    fade(0.6, path('M0 300Q160 190 330 270T640 230T800 270V400H0z', '#9CC3A8')) +
    path('M0 330Q400 270 800 330V600H0z', '#9CC77E') +
    path('M330 310H470L640 600H160z', '#D9BE8C') +
    [60, 180, 300, 500, 620, 740].map((x) => tree(x, 350, 0.62)).join('') +
    [70, 250, 560, 740].map((x) => tree(x, 440, 0.98)).join('') +
    figure(
      { x: 330, y: 470, height: 130 },
      { hair: '#E9CC92', coat: '#3E77B6', trousers: '#34435C' },
    ) +
    figure(
      { x: 468, y: 490, height: 140, cheering: true },
      { hair: '#E9CC92', coat: '#E5484D', trousers: '#34435C' },
    ) +
    basket(250) +
    basket(420) +
    basket(590)
  )
}

/** Everybody in front of a banner with the name of the day. */
export function groupPhoto(words: string, color: string, seed: number): string {
  const random = randomFrom(seed)
  const clothes = ['#34435C', '#F4F6FA', '#7A8FB0', '#C46A54', '#3E5C8A', '#E9E3D8', '#6B9080']
  const row = (y: number, height: number, count: number) =>
    Array.from({ length: count }, (_, index) => {
      // Spreads the row evenly around the middle at 400, whatever the count. Eleven people stand
      // about 62 apart, from 92 to 708; with eight, nobody is at 400 and they run from 103 to 697.
      const x = 400 + (index - (count - 1) / 2) * (640 / count) * 1.06
      // A person takes four draws: height, cheering, hair and coat. Cheering needs a 0 out of 0 to
      // 3, and the darker hair comes with 1, 2 or 3.
      return figure(
        { x: Math.round(x), y, height: height + random(-8, 8), cheering: random(0, 3) === 0 },
        {
          hair: random(0, 3) ? '#2B2730' : '#4A342B',
          coat: clothes[random(0, 6)]!,
          trousers: '#27314A',
        },
      )
    }).join('')
  // More than nine characters get smaller type: nine square ones at 60 take about 540 of the
  // banner's 680, while ten at 50 take 500. The rows go from back to front, lower and taller each
  // time, so that faces stay visible above those before them.
  return (
    gradient('sky', ['#CFE3F5', '#F4F8FB']) +
    gradient('banner', [color, '#14213F']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    rect(60, 40, 680, 300, 'url(#banner)', 6) +
    fade(0.14, path('M60 340L300 40h120L180 340zM420 340L660 40h60L480 340z', '#FFFFFF')) +
    text(words, {
      x: 400,
      y: 150,
      size: words.length > 9 ? 50 : 60,
      color: '#FFFFFF',
      bold: true,
      centered: true,
    }) +
    rect(340, 178, 120, 7, '#F6C453', 3) +
    rect(0, 470, 800, 130, '#C7CFDA') +
    fade(0.2, ellipse(400, 580, 360, 18, '#1E2945')) +
    row(470, 210, 11) +
    row(524, 232, 9) +
    row(584, 250, 8)
  )
}

/** Volunteers hand out lunch. */
export function sharedLunch(seed: number): string {
  const random = randomFrom(seed)
  // The lid is drawn over the top edge of the box, and its colour is the one thing here that
  // depends on the seed.
  const box = (x: number) =>
    rect(x, 404, 62, 26, '#FFFFFF', 5) +
    rect(x, 400, 62, 9, ['#4E9A86', '#F2B33D'][random(0, 1)]!, 4)
  // Guests are prepared first but joined last, as they stand on the near side of the table. There
  // must be a coat for each position in the list.
  const guests = [80, 190, 610, 720].map((x, i) =>
    figure(
      { x, y: 578, height: 218 + (i % 2) * 12 },
      {
        hair: '#C9CED6',
        coat: ['#8A97AB', '#A87B54', '#7E8F7A', '#9C7A8A'][i]!,
        trousers: '#4A5568',
      },
    ),
  )
  // The helpers come before the table, which hides their legs. The boxes leave a space between 356
  // and 440 for the pot. Apron and heart are placed by fixed distances for a figure of 290 at y
  // 520, so a change of that height has to be followed there.
  return (
    gradient('wall', ['#F3EBDD', '#E6D9C4']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(400, 120, 360, '#FFFFFF', 0.8) +
    rect(180, 60, 440, 76, '#2F6B55', 8) +
    text('长者午餐 免费领取', {
      x: 400,
      y: 111,
      size: 38,
      color: '#FFF6DA',
      bold: true,
      centered: true,
    }) +
    [260, 400, 540]
      .map(
        (x) =>
          figure(
            { x, y: 520, height: 290 },
            { hair: '#2B2730', coat: '#E5722F', trousers: '#34435C' },
          ) +
          path(`M${x - 30} 350h60v70h-60z`, '#FFFFFF') +
          path(`M${x} 376q-12-10-12-18q0-7 6-7q5 0 6 6q1-6 6-6q6 0 6 7q0 8-12 18z`, '#E5484D'),
      )
      .join('') +
    rect(130, 430, 540, 26, '#C79A63', 4) +
    rect(150, 456, 500, 90, '#E2C08F') +
    fade(0.2, line('M150 486H650M150 516H650', '#7D5732', 4)) +
    [150, 222, 294, 440, 512, 584].map(box).join('') +
    path('M352 430v-56q30-16 68 0v56z', '#C5CED9') +
    ellipse(386, 374, 34, 8, '#F4EBD6') +
    rect(0, 560, 800, 40, '#CDBFA8') +
    guests.join('')
  )
}
