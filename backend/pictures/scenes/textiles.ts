/*
 * Draws clothing and cloth scenes as SVG strings. Repeated things such as garments, rolls and
 * sewing machines come from small helpers, are laid out in evenly spaced rows and joined in
 * painting order, far things first. The seeded scenes share one random source with those helpers,
 * so the number of draws in a helper affects whatever is drawn after it. tailoring takes no seed
 * and depends on its colours alone.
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
  pick,
  type Random,
  randomFrom,
  rect,
} from '../svg'
import { figure } from './people'
import { type Interior, pendant, shell } from './rooms'
import { turned } from './tabletop'

/**
 * clothesRail hangs six garments and reads these lists by index, so a list needs at least six
 * colours.
 */
const wardrobes = {
  soft: ['#E9C7BE', '#D7B79A', '#F3EBDD', '#A8B8A0', '#C98F86', '#EFE3D3'],
  denim: ['#2F4E7E', '#4A6FA5', '#7C9CC6', '#1E3558', '#5B81B3', '#A9C0DD'],
  bright: ['#D9483B', '#F2B33D', '#3E77B6', '#4E9A86', '#E07BA5', '#F4F1EA'],
}

/**
 * Hangs from 0 0, the top of the hook, and makes one draw: about one in three is a dress. A dress
 * ends at 254 and a jacket at 196, so on the rail at y 196 the hems come to 450 and 392.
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
  // Garments are 104 apart but a dress hem is 144 wide, so neighbouring dresses overlap and the
  // right one lies in front.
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
  // Boards lie at 178, 350 and 522. The upper rolls shift by half a step, 44, and rise 74, which
  // puts centres 86 apart; two radii make 84, so the rolls nest without overlapping.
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
  // The figure comes first so that the table and machine can hide part of it.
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
  const row = (y: number, scale: number, count: number) =>
    Array.from({ length: count }, (_, index) =>
      machine(((index + 0.5) * 800) / count + random(-6, 6), y, scale),
    ).join('')
  const lamps = [100, 300, 500, 700].map(
    (x) => rect(x - 62, 60, 124, 10, '#FFFFFF', 5) + glow(x, 74, 120, '#FFFFFF', 0.6),
  )
  // Rows run from the smallest at the back to the largest in front, because a later row covers an
  // earlier one.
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

/** Thread, scissors and a tape on cloth. */
export function tailoring(cloth: string, threads: string[]): string {
  const spool = (x: number, y: number, color: string) =>
    circle(x + 6, y + 9, 44, 'rgba(30,20,30,.24)') +
    circle(x, y, 44, '#E9D6B5') +
    circle(x, y, 34, color) +
    fade(0.3, `<circle cx="${x}" cy="${y}" r="25" fill="none" stroke="#fff" stroke-width="4"/>`) +
    circle(x, y, 11, '#7A5233')
  // Stroked three times: wide as a shade, narrower as the band, and thin and dashed as the tick
  // marks.
  const tape = 'M-20 470Q160 350 300 460T560 440T820 500'
  const blade = path('M-9-210q22 60 14 190l-22 6q-12-110 8-196z', '#DCE3EB')
  // The second blade is the first one mirrored by scale(-1 1), so a change to blade keeps the pair
  // symmetrical.
  const scissors =
    turned(0, 0, 13, blade) +
    `<g transform="scale(-1 1)">${turned(0, 0, 13, blade)}</g>` +
    '<g fill="none" stroke="#2F5FA8" stroke-width="17"><ellipse cx="-44" cy="62" rx="30" ry="48" transform="rotate(24 -44 62)"/><ellipse cx="44" cy="62" rx="30" ry="48" transform="rotate(-24 44 62)"/></g>' +
    circle(0, -10, 9, '#7D8A9C')
  const button = (x: number, y: number, color: string) =>
    circle(x + 3, y + 5, 20, 'rgba(30,20,30,.24)') +
    circle(x, y, 20, color) +
    [-5, 5]
      .map((dx) => circle(x + dx, y - 5, 3, '#FFFFFF') + circle(x + dx, y + 5, 3, '#FFFFFF'))
      .join('')
  // replace adds a dash pattern by editing the first '/>' in the text, so it relies on line
  // returning a single self-closing element. threads needs at least three colours for the buttons;
  // seven spools fit, the last ending at 742.
  return (
    rect(0, 0, 800, 600, cloth) +
    fade(
      0.1,
      line(
        Array.from({ length: 40 }, (_, i) => `M${i * 42 - 600} 0l600 600`).join(''),
        '#FFFFFF',
        9,
      ),
    ) +
    glow(190, 90, 440, '#FFFFFF', 0.35) +
    line('M560 60L300 300', '#FFFFFF', 3).replace('/>', ' stroke-dasharray="16 12"/>') +
    line(tape, 'rgba(30,20,30,.2)', 42) +
    line(tape, '#F6C453', 36) +
    line(tape, '#7A5233', 14).replace('/>', ' stroke-dasharray="2 22"/>') +
    threads.map((color, index) => spool(110 + index * 98, 110 + (index % 2) * 34, color)).join('') +
    fade(0.22, turned(618, 292, -32, scissors)) +
    turned(610, 280, -32, scissors) +
    [
      [330, 330, 0],
      [392, 356, 1],
      [346, 392, 2],
    ]
      .map(([x, y, index]) => button(x!, y!, threads[index!]!))
      .join('')
  )
}
