import { twoDigits } from '@/services/values/dates'
import type { WheelOption } from '@/shell/widgets/WheelView.vue'

/** A column: its unit, and its first and last number after what the columns before it hold. */
type Column = readonly [unit: string, range: (before: number[]) => [first: number, last: number]]

const kinds = {
  date: {
    joint: '-',
    columns: [
      ['年', () => [1900, 2099]],
      ['月', () => [1, 12]],
      ['日', ([year, month]) => [1, new Date(year!, month!, 0).getDate()]],
    ] as Column[],
    now: (time: Date) => [time.getFullYear(), time.getMonth() + 1, time.getDate()],
  },
  time: {
    joint: ':',
    columns: [
      ['时', () => [0, 23]],
      ['分', () => [0, 59]],
    ] as Column[],
    now: (time: Date) => [time.getHours(), time.getMinutes()],
  },
}

export type TimeKind = keyof typeof kinds

/**
 * The wheels for a date or a time between two others, and where they stand: at the given text, else at now, each
 * as near to it as it can. Texts of one kind sort like the times that they name, and so do their beginnings.
 */
export function timeWheel(kind: TimeKind, text: string, min = '', max = '') {
  const { joint, columns, now } = kinds[kind]
  const wanted = text ? (text.match(/\d+/g) ?? []).map(Number) : now(new Date())
  const values: number[] = []

  function isAllowed(value: number): boolean {
    const start = [...values, value].map(twoDigits).join(joint)
    return start >= min.slice(0, start.length) && (!max || start <= max.slice(0, start.length))
  }

  const options = columns.map(([unit, range], index): WheelOption[] => {
    const [first, last] = range(values)
    const allowed = Array.from({ length: last - first + 1 }, (_, step) => first + step).filter(isAllowed)
    values.push(allowed.find((value) => value >= (wanted[index] ?? 0)) ?? allowed.at(-1) ?? first)
    return allowed.map((value) => ({ value, text: `${value}${unit}` }))
  })
  return { columns: options, values, text: values.map(twoDigits).join(joint) }
}
