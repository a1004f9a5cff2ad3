import type { ActivityTerms } from '@/services/feed/records'
import { toNumber, type Numeric } from '@/services/values/fields'

/** A missing price is none that anybody has set to zero. */
export const isFree = (price: Numeric): boolean => ['0', '0.00'].includes(String(price))

interface Deduction {
  points: number
  yuan: number
}

/** The member's points that can pay for a part of the fee; `rate` of them stand for one yuan. */
export function deductionOf(
  { is_deductible, deductible_amount }: ActivityTerms,
  balance: number,
  rate: number,
): Deduction {
  if (toNumber(is_deductible) !== 1) return { points: 0, yuan: 0 }
  const allowed = exact(toNumber(deductible_amount) * (rate || 1))
  const points = Math.max(Math.min(balance, allowed), 0)
  return { points, yuan: rate ? exact(points / rate) : 0 }
}

/** Rounds away what binary numbers add to a decimal: 4.35 × 100 is 435. */
const exact = (value: number) => Number(value.toPrecision(15))
