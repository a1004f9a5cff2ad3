import { toText, type Numeric } from '@/services/values/fields'

/** What taking part costs; empty where nobody says. */
export function feeText({ priceType, price }: { priceType: number; price: Numeric }): string {
  if (priceType === 1) return '免费'
  if (priceType === 2) return 'AA'
  return toText(price) && `${price}/人`
}
