import type { Point } from '../world/place'

/**
 * The plan of an endless made-up city, which the map's tiles and the place service share. Its unit is a
 * block between two main roads, a good kilometre wide; x runs east and y south from the map's north-west.
 */
export interface PlanPoint {
  x: number
  y: number
}

const blocksAround = 2 ** 15

export function toPlan({ latitude, longitude }: Point): PlanPoint {
  const sine = Math.sin((latitude * Math.PI) / 180)
  return {
    x: (longitude / 360 + 0.5) * blocksAround,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * blocksAround,
  }
}

export function fromPlan({ x, y }: PlanPoint): Point {
  const angle = Math.PI * (1 - (2 * y) / blocksAround)
  return {
    latitude: Number(((Math.atan(Math.sinh(angle)) * 180) / Math.PI).toFixed(6)),
    longitude: Number(((x / blocksAround - 0.5) * 360).toFixed(6)),
  }
}

/** The same numbers always give the same share of 1. */
export function chance(...numbers: number[]): number {
  let mixed = 0x9e3779b9
  for (const number of numbers) {
    mixed = Math.imul(mixed ^ Math.floor(number * 64), 0x85ebca6b)
    mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
    mixed ^= mixed >>> 16
  }
  return (mixed >>> 0) / 2 ** 32
}

export function pick<T>(list: readonly T[], ...numbers: number[]): T {
  return list[Math.floor(chance(...numbers) * list.length)]!
}

/** Where a point of the regular grid lies in the grown city, whose streets bend. */
export function bend(x: number, y: number): PlanPoint {
  return {
    x: x + 0.18 * Math.sin(y * 0.9) + 0.07 * Math.sin(y * 2.3 + x * 0.7),
    y: y + 0.16 * Math.sin(x * 0.8 + 1) + 0.06 * Math.sin(x * 2.1 - y * 0.5),
  }
}

/** Rivers flow eastward, so many blocks apart; one of them passes south of the seeded centre. */
const riversApart = 14
const firstRiver = 10.4

export const riverWidth = 0.3

/** The row that a river's middle crosses at a column. */
export function riverRow(river: number, column: number): number {
  const course = 0.8 * Math.sin(column / 2.7) + 0.25 * Math.sin(column / 0.9)
  return river * riversApart + firstRiver + course
}

export function nearestRiver(row: number): number {
  return Math.round((row - firstRiver) / riversApart)
}

export function isWater({ x, y }: PlanPoint): boolean {
  return Math.abs(riverRow(nearestRiver(y), x) - y) < riverWidth / 2 + 0.02
}

/** Parks take whole quarters of the grid. */
export function isPark(column: number, row: number): boolean {
  return chance(column, row, 3) < 0.06
}

const streetNames = [
  '东风路', '中山路', '环市路', '天河路', '黄埔大道', '人民路', '解放路', '建设路', '文明路', '沿江路', '花城大道',
  '金穗路', '体育路', '林和路', '龙口路', '五山路', '新港路', '江南大道', '昌岗路', '工业大道', '宝岗路', '同福路',
]

/** The main road that runs west to east along a row of the grid. */
export function streetAt(row: number): string {
  return streetNames[row % streetNames.length]!
}
