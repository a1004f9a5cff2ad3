import { twoDigits } from '@/services/values/dates'
import type { WheelOption } from '@/shell/widgets/WheelView.vue'

/** Each column's unit, and its first and last number after what the columns before it hold. */
const columns: readonly [unit: string, range: (before: number[]) => [first: number, last: number]][] = [
  ['年', () => [1900, 2099]],
  ['月', () => [1, 12]],
  ['日', ([year, month]) => [1, new Date(year!, month!, 0).getDate()]],
]

function today(): number[] {
  const now = new Date()
  return [now.getFullYear(), now.getMonth() + 1, now.getDate()]
}

/**
 * The wheels for a date between two others, and where they stand: at the given one, else at today, each as near to
 * it as it can. Dates sort as texts, and so do their beginnings.
 */
export function dateWheel(text: string, min = '', max = '') {
  const wanted = text ? (text.match(/\d+/g) ?? []).map(Number) : today()
  const values: number[] = []

  function isAllowed(value: number): boolean {
    const start = [...values, value].map(twoDigits).join('-')
    return start >= min.slice(0, start.length) && (!max || start <= max.slice(0, start.length))
  }

  const options = columns.map(([unit, range], index): WheelOption[] => {
    const [first, last] = range(values)
    const allowed = Array.from({ length: last - first + 1 }, (_, step) => first + step).filter(isAllowed)
    values.push(allowed.find((value) => value >= (wanted[index] ?? 0)) ?? allowed.at(-1) ?? first)
    return allowed.map((value) => ({ value, text: `${value}${unit}` }))
  })
  return { columns: options, values, text: values.map(twoDigits).join('-') }
}
