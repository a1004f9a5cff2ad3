/*
 * Draws people from a few simple SVG shapes, as a whole figure or as head and shoulders. The
 * figure is measured in tenths of its height, counted up from the feet and sideways from the
 * middle, so one set of numbers serves at any size.
 */
import { circle, line, path, rect } from '../svg'

interface Clothes {
  hair: string
  coat: string
  trousers: string
}

interface Pose {
  x: number
  /** Where the feet stand. */
  y: number
  /**
   * From the feet to the top of the head: the head's middle at 9.1 units and its radius of 0.88
   * make 9.98 of the 10 units.
   */
  height: number
  cheering?: boolean
}

/** A person seen from afar; a single colour gives a silhouette. */
export function figure({ x, y, height, cheering }: Pose, clothes: Clothes | string): string {
  const { hair, coat, trousers } =
    typeof clothes === 'string' ? { hair: clothes, coat: clothes, trousers: clothes } : clothes
  const unit = height / 10
  // SVG counts y downwards, hence the minus: with y = 580 and a height of 400 a unit is 40, and
  // up(9.1) gives 216.
  const up = (units: number) => round(y - units * unit)
  const across = (units: number) => round(x + units * unit)
  // Cheering hands rise just above the head; otherwise they hang near the upper end of the legs at
  // 4.2.
  const hand = cheering ? 10.1 : 4.4
  const limb = (from: [number, number], to: [number, number]) =>
    `M${across(from[0])} ${up(from[1])}L${across(to[0])} ${up(to[1])}`
  // The coat reaches down to 3.6 units and so hides where the legs begin, but only because it is
  // painted after them.
  return (
    line(limb([-0.5, 4.2], [-0.65, 0]) + limb([0.5, 4.2], [0.65, 0]), trousers, round(unit * 0.9)) +
    rect(across(-1.15), up(8), round(2.3 * unit), round(4.4 * unit), coat, round(0.9 * unit)) +
    line(limb([-1, 7.5], [-1.75, hand]) + limb([1, 7.5], [1.75, hand]), coat, round(unit * 0.62)) +
    circle(x, up(9.1), round(unit * 0.88), hair)
  )
}

/** Head and shoulders of someone who sits in front of the viewer. */
export function listener(x: number, y: number, size: number, color: string): string {
  // `size` is the radius of the head. The shoulders spread 2.1 sizes to either side and end 4
  // sizes below the head's middle.
  return (
    circle(x, y, size, color) +
    path(
      `M${x - size * 2.1} ${y + size * 4}` +
        `c0-${size * 2.2} ${size}-${size * 2.7} ${size * 2.1}-${size * 2.7}` +
        `s${size * 2.1} ${size * 0.5} ${size * 2.1} ${size * 2.7}z`,
      color,
    )
  )
}

function round(value: number): number {
  return Math.round(value * 10) / 10
}
