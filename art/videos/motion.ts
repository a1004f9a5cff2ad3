import { group, move, randomFrom } from '../../backend/pictures/svg'
import type { Random } from '../../backend/pictures/svg'

/** Words for what moves. `loop` is the place in the film: whatever goes round whole times has no seam. */

/** The place in a round, from 0 to 1, of something that goes round `times` a loop. */
export function cycle(loop: number, times = 1, offset = 0): number {
  const place = (loop * times + offset) % 1
  return place < 0 ? place + 1 : place
}

/** Goes to and fro between -1 and 1. */
export function swing(loop: number, times = 1, offset = 0): number {
  return Math.sin((loop * times + offset) * 2 * Math.PI)
}

/** Goes from 0 at `from` to 1 at `to`, starting and stopping gently. */
export function between(place: number, from: number, to: number): number {
  const part = Math.min(1, Math.max(0, (place - from) / (to - from)))
  return part * part * (3 - 2 * part)
}

/** Rises from 0 to 1 and falls back, over one round. */
export function arc(place: number): number {
  return Math.sin(place * Math.PI)
}

export function mix(from: number, to: number, part: number): number {
  return from + (to - from) * part
}

/** The colour between two others, written like "#1953A4". */
export function blend(from: string, to: string, part: number): string {
  const [a, b] = [from, to].map((color) => parseInt(color.slice(1), 16)) as [number, number]
  const channel = (shift: number) =>
    Math.round(mix((a >> shift) & 255, (b >> shift) & 255, Math.min(1, Math.max(0, part)))) << shift
  return `#${(channel(16) | channel(8) | channel(0)).toString(16).padStart(6, '0')}`
}

export function shade(color: string, part: number): string {
  return blend(color, '#0B1026', part)
}

export function light(color: string, part: number): string {
  return blend(color, '#FFFFFF', part)
}

/** Draws `count` things, each with chances of its own that stay the same in every picture. */
export function many(count: number, seed: number, draw: (random: Random, index: number) => string): string {
  return Array.from({ length: count }, (_, index) => draw(randomFrom(seed + index * 7919), index)).join('')
}

/** Lets each shape shine through by itself: quicker than `fade`, and fit for what leaves the picture. */
export function sheer(opacity: number, body: string): string {
  return group(body, `fill-opacity="${opacity}" stroke-opacity="${opacity}"`)
}

/** A layer that passes by to the left and comes again after its own length, `times` a loop. */
export function passing(loop: number, times: number, length: number, layer: string, width = 800): string {
  const start = -cycle(loop, times) * length
  return Array.from({ length: Math.ceil(width / length) + 1 }, (_, index) =>
    move(start + index * length, 0, layer),
  ).join('')
}

/** Shows a drawing larger, around a point that stays where it is. */
export function zoom(x: number, y: number, scale: number, body: string): string {
  return group(body, `transform="translate(${x} ${y}) scale(${scale}) translate(${-x} ${-y})"`)
}
