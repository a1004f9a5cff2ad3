/*
 * Builds street pictures as strings of SVG markup by joining pieces from the drawing helpers with
 * +. Joined order is painting order, so backdrops come first and whatever should stand in front
 * comes last. A gradient is registered under an id and then used through url(#id), so the two
 * names have to match. A scene makes one random source from its seed and shares it among its inner
 * helpers; adding, removing or moving a draw shifts what later draws receive.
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
 * Seven entries are assumed elsewhere: arcades and parade index with random(0, 6) and rainyStreet
 * with % 7, so a change in length has to be made there too.
 */
const coats = ['#3E5C8A', '#C46A54', '#6B9080', '#D9A05B', '#7A8FB0', '#2F3B52', '#E9E3D8']

/** An old street with arcades under the houses, 600 wide and 800 high. */
export function arcades(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  const walls = ['#F1D9B5', '#E6B9A0', '#DCE3CF', '#F3E6CF', '#C9D8DD']
  const signs = ['老字号', '茶庄', '布行', '药行', '饼家', '钟表']
  // x is the left edge and top the height where the roof curve starts. For a width of 200 the roof
  // runs 44 + 112 + 44, and the curve peaks 35 above top. The arcade and sign keep fixed heights
  // around 600, whatever top is.
  const house = (x: number, width: number, top: number, index: number) => {
    // seed has to be a whole number of zero or more, since it goes into the index. With seed 7 and
    // index 2 the wall is 9 % 5 = 4 and the sign 9 % 6 = 3.
    const wall = walls[(index + seed) % walls.length]!
    const middle = x + width / 2
    const window = (y: number, part: number) => {
      const left = x + width * part - 22
      return (
        path(`M${left} ${y + 96}v-70q22-34 44 0v70z`, '#46697A') +
        fade(0.5, path(`M${left} ${y + 96}v-70q10-18 22-20v90z`, '#8FB8C6')) +
        line(`M${left} ${y + 96}v-70q22-34 44 0v70zM${left + 22} ${y + 8}v88`, '#FFFDF6', 5) +
        rect(left - 8, y + 96, 60, 9, '#FFFDF6')
      )
    }
    return (
      path(
        `M${x} 800V${top}h${width * 0.22}q${width * 0.28}-70 ${width * 0.56} 0h${width * 0.22}V800z`,
        wall,
      ) +
      line(
        `M${x} ${top + 16}h${width}M${x} ${top + 158}h${width}M${x} ${top + 300}h${width}`,
        '#FFFDF6',
        8,
      ) +
      circle(middle, top + 2, 14, '#FFFDF6') +
      [0.26, 0.74].map((part) => window(top + 40, part) + window(top + 182, part)).join('') +
      path(`M${x + 14} 800V600q${width / 2 - 14}-70 ${width - 28} 0V800z`, '#4B3B38') +
      fade(0.7, path(`M${x + 34} 800V650h${width - 68}v150z`, '#FFD78F')) +
      rect(middle - 58, 590, 116, 38, index % 2 ? '#8E2A22' : '#23443A', 4) +
      text(signs[(index + seed) % signs.length]!, {
        x: middle,
        y: 619,
        size: 27,
        color: '#FFE6AE',
        bold: true,
        centered: true,
      })
    )
  }
  const walkers = Array.from({ length: 7 }, (_, index) =>
    figure(
      { x: 50 + index * 84 + random(-14, 14), y: 770 + random(0, 20), height: 118 },
      { hair: '#2B2730', coat: coats[random(0, 6)]!, trousers: '#34435C' },
    ),
  )
  // Pairs sit 22 in from both sides of a 200 wide house (22 and 178, 222 and 378), so these
  // numbers have to follow the house positions below.
  const lanterns = [22, 178, 222, 378, 422, 578].map(
    (x) =>
      line(`M${x} 556v16`, '#5A2A22', 3) +
      ellipse(x, 588, 17, 15, '#D9382E') +
      rect(x - 7, 601, 14, 5, '#F6C453'),
  )
  return (
    gradient('sky', mood.sky) +
    rect(0, 0, 600, 800, 'url(#sky)') +
    glow(460, 90, 240, mood.light) +
    house(0, 200, 170, 0) +
    house(200, 200, 120, 1) +
    house(400, 200, 190, 2) +
    lanterns.join('') +
    path('M0 764H600V800H0z', '#8B8178') +
    walkers.join('')
  )
}

/**
 * The colour paints every other awning stripe and also the coat of the figure in the middle
 * opening.
 */
interface Shop {
  sign: string
  color: string
}

/** A shop front with an awning and plants. */
export function shopFront({ sign, color }: Shop, goods: string[], seed: number): string {
  const random = randomFrom(seed)
  // y + 2 is the top of the board. Items are 44 high and raised by 22 to 42, so the largest draw
  // stands an item exactly on the board and a larger one would leave it floating. goods needs at
  // least one colour.
  const shelf = (x: number, y: number) =>
    Array.from({ length: 6 }, (_, index) =>
      rect(x + index * 30, y - random(22, 42), 22, 44, goods[random(0, goods.length - 1)]!, 5),
    ).join('') + rect(x - 8, y + 2, 196, 8, '#9B7148')
  const awning = Array.from({ length: 12 }, (_, index) =>
    path(`M${64 + index * 56} 176h56v54q-28 32-56 0z`, index % 2 ? '#FFFFFF' : color),
  )
  // The right-hand shelves sit in a nested svg because it clips to its own box. Its viewBox equals
  // its position and size, so nothing is scaled. The box covers 532 to 732, and the move by -14
  // brings it to 518 to 718, exactly the right window.
  return (
    gradient('wall', ['#EDE4D6', '#DCCFBC']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    fade(0.4, line('M0 120H800M0 240H800M0 360H800M0 480H800', '#C9B89E', 3)) +
    rect(64, 54, 672, 126, '#2F3644', 6) +
    text(sign, { x: 400, y: 138, size: 62, color: '#FFF3D6', bold: true, centered: true }) +
    gradient('inside', ['#FFE7B5', '#F4C98A']) +
    rect(64, 180, 672, 340, '#2F3644') +
    rect(82, 196, 270, 260, 'url(#inside)') +
    rect(370, 196, 130, 322, 'url(#inside)') +
    rect(518, 196, 200, 260, 'url(#inside)') +
    shelf(120, 330) +
    shelf(120, 424) +
    move(
      -14,
      0,
      `<svg x="532" y="196" width="200" height="260" viewBox="532 196 200 260">${shelf(546, 330)}${shelf(546, 424)}</svg>`,
    ) +
    line('M484 340v50', '#2F3644', 8) +
    figure({ x: 436, y: 516, height: 210 }, { hair: '#2B2730', coat: color, trousers: '#34435C' }) +
    awning.join('') +
    fade(0.18, rect(64, 176, 672, 18, '#000000')) +
    fade(0.16, path('M82 456L210 196h50L132 456z', '#FFFFFF')) +
    rect(0, 520, 800, 80, '#B7AEA2') +
    rect(0, 520, 800, 8, '#D8D0C4') +
    [36, 764]
      .map(
        (x) =>
          circle(x, 462, 40, '#5E9A74') +
          circle(x - 18, 486, 28, '#3F7D5D') +
          circle(x + 18, 484, 28, '#4E8A68') +
          path(`M${x - 26} 500h52l-8 50h-36z`, '#C4714A'),
      )
      .join('')
  )
}

/** People with umbrellas in a wet street. */
export function rainyStreet(seed: number): string {
  const random = randomFrom(seed)
  const colors = ['#E5484D', '#F2B33D', '#3E77B6', '#4E9A86', '#8A5A9C', '#F4F1EA']
  // Sizes are tenths of the height. At height 100 the umbrella runs from x - 30 to x + 50, centred
  // on the shaft at x + 10. height has to be positive, because the path text writes minus signs in
  // front of the numbers.
  const walker = (x: number, y: number, height: number, index: number) => {
    const unit = height / 10
    const top = y - height * 1.16
    const color = colors[index % colors.length]!
    return (
      fade(0.22, ellipse(x, y + 6, unit * 3, unit * 0.6, color)) +
      figure(
        { x, y, height },
        { hair: '#2B2730', coat: coats[(index + 2) % 7]!, trousers: '#27314A' },
      ) +
      line(`M${x + unit} ${y - unit * 6}V${top}`, '#2B3347', 4) +
      path(
        `M${x - unit * 3} ${top + unit * 1.6}q${unit * 4}-${unit * 4.6} ${unit * 8} 0q-${unit}-${unit * 0.7} -${unit * 2} 0q-${unit}-${unit * 0.7} -${unit * 2} 0q-${unit}-${unit * 0.7} -${unit * 2} 0q-${unit}-${unit * 0.7} -${unit * 2} 0z`,
        color,
      )
    )
  }
  const rain = Array.from(
    { length: 130 },
    () => `M${random(0, 800)} ${random(0, 560)}l-6 ${random(18, 34)}`,
  )
  // Windows snap to 25 columns and 10 rows, the last ending at 792 and 340, above the road. Two
  // may share a cell, and the later one then hides the earlier. About two thirds are warm.
  const windows = Array.from({ length: 70 }, () =>
    rect(
      random(0, 24) * 32 + 8,
      random(0, 9) * 34 + 14,
      16,
      20,
      random(0, 2) ? '#FFDDA0' : '#9FC2E8',
      2,
    ),
  )
  const streaks = Array.from({ length: 34 }, () =>
    fade(
      0.4,
      rect(
        random(0, 790),
        random(400, 470),
        random(6, 16),
        random(60, 130),
        random(0, 1) ? '#FFC873' : '#7FB2E5',
        5,
      ),
    ),
  )
  // Walkers go from the farthest (y 430, height 110) to the nearest (y 580, height 230), so near
  // ones overlap far ones. Rain comes last because it falls in front of them all.
  return (
    gradient('dusk', ['#26355C', '#4A5E8C', '#7C8DB5']) +
    gradient('road', ['#3A4A70', '#1E2945']) +
    rect(0, 0, 800, 600, 'url(#dusk)') +
    path('M0 380V60H150V0H330V110H470V30H640V90H800V380z', '#22304F') +
    fade(0.75, windows.join('')) +
    glow(130, 330, 190, '#FFC873', 0.8) +
    glow(650, 320, 200, '#FF9E7A', 0.7) +
    rect(0, 378, 800, 222, 'url(#road)') +
    streaks.join('') +
    fade(0.5, line('M330 600l52-214M470 600l-52-214', '#DCE6F5', 7)) +
    walker(180, 430, 110, 0) +
    walker(620, 440, 116, 2) +
    walker(330, 500, 170, 1) +
    walker(520, 548, 210, 3) +
    walker(90, 580, 230, 4) +
    fade(0.45, line(rain.join(''), '#DCE9FF', 2))
  )
}

/** A lorry on the motorway. */
export function lorry(mood: Mood, color: string, seed: number): string {
  const random = randomFrom(seed)
  // T mirrors the control point before it, so the random height in Q also bends the two curves
  // that follow.
  const hills = `M0 400V${random(290, 330)}Q160 ${random(220, 260)} 330 310T640 ${random(280, 320)}T820 300V400z`
  const wheel = (x: number) =>
    circle(x, 486, 33, '#20283A') + circle(x, 486, 16, '#C5CED9') + circle(x, 486, 6, '#56627A')
  return (
    gradient('sky', mood.sky) +
    gradient('road', ['#6A768A', '#475167']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(random(120, 300), 210, 280, mood.light) +
    fade(0.7, path(hills, mood.far)) +
    path('M0 430V380Q220 320 420 372T800 350V430z', mood.middle) +
    line('M0 404H800M60 404v40M210 404v40M360 404v40M510 404v40M660 404v40', '#DDE4ED', 7) +
    rect(0, 430, 800, 170, 'url(#road)') +
    line('M-20 560H90M170 560H280M360 560H470M550 560H660M740 560H830', '#F6F8FB', 9) +
    fade(0.3, ellipse(390, 520, 340, 14, '#121A2C')) +
    rect(60, 230, 450, 224, color, 8) +
    fade(
      0.14,
      line(
        'M110 240v204M160 240v204M210 240v204M260 240v204M310 240v204M360 240v204M410 240v204M460 240v204',
        '#000000',
        4,
      ),
    ) +
    fade(0.92, path('M180 326h150v-30l60 48-60 48v-30H180z', '#FFFFFF')) +
    rect(60, 450, 640, 20, '#2A3347') +
    path('M524 454V292q0-16 16-16h76q16 0 26 16l46 72q8 12 8 28v62z', '#F7F9FC') +
    path('M566 296h48q8 0 14 8l36 58h-98z', '#6FA3C8') +
    fade(0.5, path('M566 296h26l-26 50z', '#FFFFFF')) +
    rect(524, 420, 172, 14, color) +
    rect(676, 404, 22, 18, '#FFE6A0', 5) +
    [130, 212, 600, 430].map(wheel).join('')
  )
}

/** A new building goes up. */
export function buildingSite(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // Floor 0 is the lowest, and y is the top of its slab. A bay of 46 and a slab of 10 make the
  // step of 56. The floor > 4 test sets both the number of bays and the slab length, so both
  // places have to agree.
  const floors = Array.from({ length: 7 }, (_, floor) => {
    const y = 470 - floor * 56
    const bays = Array.from({ length: floor > 4 ? 4 : 6 }, (_, bay) => {
      const x = 226 + bay * 66
      // The floor test comes first, so random is drawn only for the 18 bays of the lowest three
      // floors, and about four in five are glazed. Nothing else here uses the seed.
      const isClosed = floor < 3 && random(0, 4) > 0
      return (
        rect(x, y - 46, 60, 46, isClosed ? '#9FC6DE' : '#55657E') +
        (isClosed
          ? fade(0.5, path(`M${x} ${y}L${x + 34} ${y - 46}h18L${x + 18} ${y}z`, '#FFFFFF'))
          : '')
      )
    })
    return bays.join('') + rect(218, y, floor > 4 ? 280 : 412, 10, '#D6CFC3')
  })
  // Drawn from its own origin at the foot of the mast; move(130, 540) puts the jib at y 120. The
  // ground, painted later from 480 down, hides the lowest 60 of the mast.
  const crane =
    line(
      'M0 0V-420M34 0V-420M0-60L34-100M34-140L0-180M0-220L34-260M34-300L0-340M0-380L34-420',
      '#F2B134',
      6,
    ) +
    line('M-130-420H330M-130-420L17-480L330-420M17-480V-420', '#F2B134', 7) +
    rect(-136, -420, 44, 40, '#5B6678') +
    line('M250-420V-300', '#3A4355', 3) +
    rect(214, -300, 72, 16, '#B98552')
  return (
    gradient('sky', mood.sky) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(640, 150, 280, mood.light) +
    fade(
      0.6,
      path('M0 520V330h70v-60h80v110h60v-50h90V520zM560 520V300h70v60h60v-110h60V520z', mood.far),
    ) +
    floors.join('') +
    move(130, 540, crane) +
    line('M210 480V96M648 480V216M210 420H226M210 300H226M210 180H226', '#8A97A8', 5) +
    gradient('ground', ['#C9AE87', '#A3865F']) +
    rect(0, 480, 800, 120, 'url(#ground)') +
    path('M520 530l60-46 70 46z', '#E6D3B1') +
    rect(690, 494, 70, 34, '#C4604A', 3) +
    figure(
      { x: 330, y: 568, height: 130 },
      { hair: '#F2C14E', coat: '#E5722F', trousers: '#34435C' },
    ) +
    figure(
      { x: 396, y: 574, height: 134 },
      { hair: '#FFFFFF', coat: '#2F5FA8', trousers: '#2F3850' },
    )
  )
}

/** Children in costume ride high above a parade. */
export function parade(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // Splits the 800 width into count equal slots and puts a figure near the middle of each; with 9
  // the slots are 88.9 wide and the first centre is 44.4. About one in three cheers.
  const crowd = (y: number, height: number, count: number) =>
    Array.from({ length: count }, (_, index) =>
      figure(
        {
          x: ((index + 0.5) * 800) / count + random(-10, 10),
          y: y + random(-6, 6),
          height,
          cheering: random(0, 2) === 0,
        },
        { hair: '#2B2730', coat: coats[random(0, 6)]!, trousers: '#34435C' },
      ),
    ).join('')
  // The origin is the platform at (x, 430). The rider is a nested group moved up by height, so a
  // taller pole lifts the whole costume. height has to be positive, as it is written after a minus
  // sign.
  const float = (x: number, robe: string, sash: string, height: number) =>
    move(
      x,
      430,
      line(`M0 0V-${height}`, '#C8963E', 8) +
        path(`M-62 30h124v-34h-124z`, '#A8271F') +
        path('M-70-4h140l-12-18h-116z', '#F2C14E') +
        move(
          0,
          -height,
          path('M-16-40q16-10 32 0l26 82q-42 22-84 0z', robe) +
            path('M-14-34l-44 34 12 16 40-22zM14-34l50 14-4 20-46-8z', robe) +
            path('M-12-40h24l4 34h-32z', sash) +
            line('M-56 4q-24 40-6 84M60-14q34 30 22 80', sash, 7) +
            circle(0, -56, 18, '#F6D2B4') +
            path('M-19-58q2-24 19-24t19 24q-18-12-38 0z', '#241F26') +
            circle(-16, -80, 7, '#E5484D') +
            circle(16, -80, 7, '#F6C453') +
            line('M0-82v-14', '#F6C453', 5),
        ),
    )
  const flags = Array.from({ length: 14 }, (_, i) =>
    path(`M${i * 60} 60q20 8 40 0l-20 40z`, ['#E5484D', '#F6C453', '#4E9A86', '#3E77B6'][i % 4]!),
  )
  // The far crowd is painted before the floats and the near crowd after them, which sets the
  // floats in the middle of the people.
  return (
    gradient('sky', mood.sky) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(400, 200, 320, mood.light) +
    path(
      'M0 470V210l60-40 60 40v50l50-30 50 30V470zM580 470V240l56-34 56 34v-50l54-36 54 36V470z',
      mood.far,
    ) +
    rect(0, 440, 800, 160, '#B9AFA2') +
    line('M0 62Q400 96 800 62', '#7A4B2B', 3) +
    flags.join('') +
    crowd(420, 96, 13) +
    float(190, '#E0507A', '#F6C453', 190) +
    float(410, '#3F8FB8', '#F4F1EA', 240) +
    float(630, '#E8862E', '#C8322B', 180) +
    crowd(580, 160, 9)
  )
}
