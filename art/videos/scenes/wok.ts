import { circle, ellipse, gradient, group, line, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, steam, vignette } from '../effects'
import { arc, between, cycle, many, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss } from '../sound'

const greens = ['#E5533D', '#F2A33A', '#7DBB4E', '#4F9A45', '#F4E2B0', '#D98E5A']

function kitchen(loop: number): string {
  const rows = Array.from({ length: 12 }, (_, row) => `M0 ${row * 48}H450`).join('')
  const joints = Array.from({ length: 12 }, (_, row) =>
    Array.from({ length: 7 }, (_, column) => `M${column * 72 + (row % 2) * 36} ${row * 48}v48`).join(''),
  ).join('')
  const tools = [60, 104, 148, 330, 378].map((x, index) => {
    const turn = `translate(${x} 96) rotate(${swing(loop, 2, index / 5) * 2.5})`
    const head = index % 2 ? ellipse(0, 108, 17, 13, '#57454A') : path('M-14 92h28l4 36h-36z', '#57454A')
    return group(line('M0 0V96', '#57454A', 5) + head, `transform="${turn}"`)
  })
  const flicker = 0.75 + swing(loop, 17) * 0.09 + swing(loop, 29) * 0.07
  return (
    gradient('wall', ['#171318', '#33232A', '#5A3226']) +
    rect(0, 0, 450, 800, 'url(#wall)') +
    sheer(0.2, line(rows + joints, '#0C090C', 2.5)) +
    line('M30 96H420', '#75606A', 6) +
    tools.join('') +
    spot('fire', 225, 590, 420, flicker)
  )
}

/** Flames lick up around the pan; they leap when it is tossed. */
function flames(loop: number, leap: number, front: boolean): string {
  return many(17, front ? 500 : 900, (random, index) => {
    const spread = (index - 8) / 8
    const flicker = 0.72 + 0.28 * swing(loop, random(18, 30), random(0, 100) / 100)
    const height = (front ? 62 : 130 + leap * 130) * (1 - spread ** 2 * 0.55) * flicker
    const x = 225 + spread * (front ? 118 : 168)
    const lean = swing(loop, random(9, 16), random(0, 100) / 100) * 12 + spread * 18
    const foot = front ? 668 : 662
    const tongue = (width: number, tall: number, color: string) =>
      path(
        `M${-width} 0C${-width} ${-tall / 2} ${lean * 0.4} ${-tall * 0.6} ${lean} ${-tall}` +
          `C${width * 0.8} ${-tall / 2} ${width}-20 ${width} 0z`,
        color,
      )
    return move(
      x,
      foot,
      sheer(0.55, tongue(24, height, '#F0562B')) +
        sheer(0.75, tongue(15, height * 0.72, '#FF9A2E')) +
        sheer(0.85, tongue(7, height * 0.45, '#FFE28A')),
    )
  })
}

/** Food flies in a bow out of the pan and falls back into it. */
function food(place: number): string {
  return many(46, 70, (random, index) => {
    const start = 0.2 + random(0, 90) / 900
    const part = Math.min(1, Math.max(0, (place - start) / 0.56))
    const from = random(-104, 104)
    const x = from + arc(part) * (24 + random(-26, 26) - from * 0.6)
    const y = random(-4, 14) - arc(part) * random(90, 250)
    const color = greens[index % 6]!
    const size = random(7, 12)
    const piece = [
      rect(-size, -size * 0.4, size * 2, size * 0.8, color, 3),
      path(`M${-size} 0Q0 ${-size * 1.3} ${size} 0Q0 ${size * 0.6} ${-size} 0z`, color),
      circle(0, 0, size * 0.7, color) + sheer(0.5, circle(-2, -2, size * 0.24, '#FFFFFF')),
    ][index % 3]!
    return group(piece, `transform="translate(${x} ${y}) rotate(${random(0, 360) + part * 360})"`)
  })
}

function pan(tilt: number, body: string): string {
  return group(
    ellipse(0, 0, 152, 30, '#1A1417') +
      ellipse(0, 3, 142, 24, '#3B2A28') +
      body +
      path('M-152 0A152 30 0 0 0 152 0C140 74 70 104 0 104S-140 74-152 0z', 'url(#iron)') +
      sheer(0.7, line('M-150 4A151 29 0 0 0 150 4', '#C78A62', 2.5)) +
      sheer(0.8, line('M-92 78Q0 118 92 78', '#FF8A3A', 5)) +
      line('M148 4L262-26', '#2A2024', 19) +
      line('M196-9L300-36', '#8A5A3A', 23) +
      path('M226-34Q256-50 282-40L320-50V8L286 0Q250 16 230-2z', '#E3A67E') +
      line('M240-32l5 30M256-38l5 32M272-39l5 32', '#B97B57', 2.5) +
      path('M284-54L420-96V30L292 10z', '#F3EEE8'),
    `transform="translate(196 566) rotate(${tilt})"`,
  )
}

export const wok: Scene = {
  about: '后厨大火颠勺，青椒牛肉在锅里翻飞，火苗窜起来',
  stage: portrait,
  seconds: 8,
  start: 0.115,
  sound: [
    hiss({ low: 2500, high: 7000, volume: 0.2, level: (loop) => 0.5 + 0.5 * arc(cycle(loop, 4, 0.3)) }),
    hiss({ low: 60, high: 260, volume: 0.9, level: (loop) => 0.6 + 0.4 * arc(cycle(loop, 4)) }),
    beat({ hits: '.x....-..x....-..x....-..x....-.', pitch: 940, volume: 0.1, click: 0.8, length: 0.16 }),
  ],
  draw(loop) {
    const place = cycle(loop, 4)
    const leap = arc(between(place, 0.12, 0.6))
    const lift = between(place, 0.06, 0.24) - between(place, 0.24, 0.5)
    const sparks = many(34, 33, (random, index) => {
      const rise = cycle(loop, random(4, 7), index / 34)
      const x = 225 + random(-150, 150) + swing(loop, 5, index / 9) * 14
      return sheer(1 - rise, circle(x, 620 - rise * random(240, 560), random(12, 26) / 10, '#FFC05A'))
    })
    return (
      gradient('iron', ['#2B2226', '#4A3331', '#8A4A2C']) +
      haze('fire', '#FF7A2B') +
      haze('steam', '#FFE9D6') +
      kitchen(loop) +
      steam(loop, { x: 215, y: 520, width: 150, height: 520, strength: 0.24, times: 2, puffs: 16 }) +
      flames(loop, leap, false) +
      move(-lift * 22, -lift * 34, pan(lift * 15 - 4, food(place))) +
      flames(loop, leap, true) +
      rect(0, 664, 450, 140, '#1B1518') +
      rect(0, 660, 450, 9, '#7C4B37') +
      path('M92 664h266l-20 24H112z', '#0C090B') +
      sheer(0.5, line('M60 730H390', '#5A3A30', 6)) +
      sparks +
      vignette(450, 800)
    )
  },
}
