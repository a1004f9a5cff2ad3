/*
 * Draws a summit hall: a speaker walks the stage before a screen that changes slides, and an
 * audience watches from the dark. The screen, the speaker and the audience each take the place in
 * the loop and give back SVG; draw lays them over one another from the back wall to the nearest
 * row. The movements end where they began, so the film can repeat without a jump.
 */
import { circle, ellipse, gradient, group, line, move, path, rect, text } from '../../../backend/pictures/svg'
import { listener } from '../../../backend/pictures/scenes/people'
import { haze, spot } from '../effects'
import { between, many, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'
import { hiss, pad } from '../sound'

const sheet = { x: 190, y: 34, width: 420, height: 196 }

const title =
  text('企业家年度峰会', { x: 36, y: 92, size: 40, color: '#FFFFFF', bold: true }) +
  text('同心 · 同行 · 共赢', { x: 38, y: 132, size: 20, color: '#DCE7FF' }) +
  rect(38, 152, 90, 5, '#FFC46B', 2)

/** The bars grow once the slide is there. */
function chart(grown: number): string {
  // The bars start one after another, 0.14 apart, and the last runs from 0.56 to 0.96 of the
  // growth. Taking up off 172 keeps their feet on the base line while they grow.
  const bars = [42, 58, 52, 84, 122].map((height, index) => {
    const up = height * between(grown, index * 0.14, index * 0.14 + 0.4)
    return rect(196 + index * 40, 172 - up, 27, up, index === 4 ? '#FFC46B' : '#BFD6FF', 3)
  })
  const rise = Math.round(46 * between(grown, 0.1, 1))
  return (
    text('会员企业营收', { x: 36, y: 62, size: 19, color: '#DCE7FF' }) +
    text(`+${rise}%`, { x: 34, y: 118, size: 48, color: '#FFFFFF', bold: true }) +
    line('M186 174H398', '#DCE7FF', 2) +
    bars.join('')
  )
}

/** Two slides that push each other away to the left. */
function screen(loop: number): string {
  // Goes from 0 to 1 to 2. The title stands first and third in the strip, so the jump from 2 back
  // to 0 as the loop begins again shows the same slide.
  const turned = between(loop, 0.3, 0.35) + between(loop, 0.92, 0.97)
  // Starts at 0.36, just after the chart has come to rest at 0.35.
  const grown = between(loop, 0.36, 0.56)
  const slides = [title, chart(grown), title].map((slide, index) => move(index * sheet.width, 0, slide))
  // The clip sits on a group outside the shifted strip, so the window stays still while the slides
  // pass behind it. On the strip itself it would travel along with them.
  return (
    `<clipPath id="sheet"><path d="M0 0H${sheet.width}V${sheet.height}H0z"/></clipPath>` +
    rect(sheet.x - 7, sheet.y - 7, sheet.width + 14, sheet.height + 14, '#0A1130', 8) +
    move(
      sheet.x,
      sheet.y,
      rect(0, 0, sheet.width, sheet.height, 'url(#screen)') +
        group(move(-turned * sheet.width, 0, slides.join('')), 'clip-path="url(#sheet)"'),
    )
  )
}

const height = 104
const floor = 284
/** How far two steps lead. */
const stride = height * 0.6

/** Walks up and down with a microphone, and turns at each end. */
function speaker(loop: number): string {
  // Three strides to either side of the middle, 187 pixels, so from about 213 to 587.
  const x = 400 + swing(loop) * stride * 3
  // On the way round the sides are as narrow as from the front.
  const facing = Math.max(-1, Math.min(1, swing(loop, 1, 0.25) * 5))
  const unit = height / 10
  // Turns body units into a point of the picture: one unit is a tenth of the height, up counts
  // from the floor, and facing mirrors what lies across.
  const at = (across: number, up: number) => `${x + across * unit * facing} ${floor - up * unit}`
  const leg = (phase: number) => {
    // The step follows the ground covered, not the time: 62.4 pixels make one full cycle of the
    // legs, so they slow down with the walk near each end. The sign makes the cycle run forwards
    // on the way back too.
    const step = ((x - 400) / stride + phase) * 2 * Math.PI * Math.sign(facing)
    // The foot is lifted while the cosine is above zero, which is just when the sine, its reach,
    // is moving forwards. For the rest of the cycle it stays on the floor.
    const [reach, lift] = [Math.sin(step), Math.max(0, Math.cos(step)) * 0.7]
    return `M${at(0, 4.4)}L${at(reach * 0.8 + 0.25 + lift * 0.3, 2.2 + lift * 0.3)}L${at(reach * 1.5, lift)}`
  }
  const talk = swing(loop, 7) * 0.5 + swing(loop, 11) * 0.3
  const palm = at(2.3 + talk * 0.3, 6.9 + talk)
  // The order gives the depth: light and shadow, the gesturing arm, the legs half a cycle apart,
  // then the body, the head, and last the arm with the microphone, which has to lie over the
  // shirt.
  return (
    sheer(0.13, path(`M${x * 0.5 + 190} 0h20L${x + 64} ${floor}H${x - 64}z`, '#FFF1D0')) +
    sheer(0.35, ellipse(x, floor, 70, 9, '#FFF1D0')) +
    sheer(0.4, ellipse(x, floor, 24, 4, '#0B1230')) +
    line(`M${at(0.2, 7.4)}L${at(1.2, 6.3)}L${palm}`, '#D5DCEC', unit * 0.66) +
    line(`M${palm}h.1`, '#F0C3A0', unit * 0.7) +
    line(leg(0.5), '#2E3A63', unit * 0.95) +
    line(leg(0), '#3A4878', unit * 0.95) +
    rect(x - unit, floor - unit * 8.1, unit * 2, unit * 4.5, '#F4F6FB', unit * 0.9) +
    circle(x, floor - unit * 9.2, unit * 0.95, '#2B2730') +
    circle(x + unit * 0.25 * facing, floor - unit * 8.95, unit * 0.74, '#F0C3A0') +
    line(`M${at(0.6, 8.2)}L${at(0.9, 7.6)}`, '#20283A', unit * 0.4) +
    line(`M${at(-0.3, 7.4)}L${at(-0.2, 6)}L${at(0.8, 7.2)}`, '#E3E8F3', unit * 0.66) +
    line(`M${at(0.9, 7.5)}h.1`, '#F0C3A0', unit * 0.7)
  )
}

const rows = [
  { y: 312, size: 12, color: '#24326A' },
  { y: 342, size: 16, color: '#1A2654' },
  { y: 382, size: 21, color: '#111A40' },
]

/** Some listeners film with their phones. */
function audience(loop: number): string {
  return rows
    .map(({ y, size, color }, row) => {
      // Enough people to fill 800 pixels with one to spare: size 12 puts them 50.4 apart, which
      // makes 17. Odd rows shift by half a space, so heads show between those in front.
      const people = many(Math.ceil(800 / (size * 4.2)) + 1, row * 100, (random, index) => {
        const x = (index + (row % 2) / 2) * size * 4.2 + random(-5, 5)
        const head = y + random(-3, 3) + swing(loop, random(2, 4), random(0, 100) / 100) * 1.5
        const [side, top] = [size * 0.7, head - size * 0.75]
        const light = line(`M${x - side} ${top}A${size} ${size} 0 0 1 ${x + side} ${top}`, '#4A68B4', 2)
        // Every seventh person, beginning elsewhere in each row: 5 and 12 in the back row, 0 and 7
        // in the next, 2 and 9 in front.
        const films = (index * 3 + row) % 7 === 1
        return (
          (films ? phone(x + size * 1.6, head - size * 1.9, size, color) : '') +
          listener(x, head, size, color) +
          light
        )
      })
      // Fills the space below the shoulders with the colour of the row, so the stage does not show
      // through before the next row is drawn over it.
      return people + rect(0, y + size * 3, 800, 450, color)
    })
    .join('')
}

function phone(x: number, y: number, size: number, color: string): string {
  return (
    line(`M${x - size * 0.2} ${y + size * 4}L${x} ${y + size}`, color, size * 0.6) +
    rect(x - size * 1.1, y - size * 0.6, size * 2.2, size * 1.3, '#080D22', 2) +
    rect(x - size, y - size * 0.5, size * 2, size * 1.1, '#6E8FE8', 1) +
    rect(x - size * 0.5, y - size * 0.35, size, size * 0.5, '#DCE7FF', 1)
  )
}

export const conference: Scene = {
  about: '企业家峰会现场，嘉宾在台上边走边讲，大屏翻到业绩图，台下举起手机拍',
  stage: landscape,
  seconds: 14,
  start: 0.68,
  sound: [
    hiss({ low: 200, high: 900, volume: 0.1, level: (loop) => 0.7 + 0.3 * swing(loop, 3) }),
    pad({ chords: ['0 7 12 16', '-3 4 9 12', '-7 0 9 12', '-5 2 7 11'], root: 220, volume: 0.035 }),
  ],
  draw(loop) {
    const beams = [60, 170, 630, 740].map((x, index) => {
      // The outer lamps lean 60 pixels towards the middle, and their beams swing 110 around that
      // point: the first sweeps from 10 to 230.
      const aim = x + (x < 400 ? 60 : -60) + swing(loop, 2, index * 0.2) * 110
      const color = ['#8FB8FF', '#FFB8D0'][index % 2]!
      return (
        sheer(0.14, path(`M${x - 5} 0H${x + 5}L${aim + 52} 290H${aim - 52}z`, color)) +
        spot('lamp', x, 4, 26, 0.9)
      )
    })
    // The gradients and hazes come first because the shapes refer to them by name. The beams go
    // over the screen but under the speaker, and the audience covers the edge of the stage.
    return (
      gradient('hall', ['#0B1230', '#1F2C60']) +
      gradient('screen', ['#2F6BE0', '#7A5CC8']) +
      gradient('stage', ['#5468B0', '#2A3A74']) +
      haze('lamp', '#FFF1D0') +
      haze('glare', '#6FA0FF') +
      rect(0, 0, 800, 450, 'url(#hall)') +
      line('M60 0V262M740 0V262M0 22H800', '#26325F', 7) +
      spot('glare', 400, 132, 420, 0.6) +
      screen(loop) +
      beams.join('') +
      ellipse(400, 292, 470, 40, 'url(#stage)') +
      speaker(loop) +
      audience(loop)
    )
  },
}
