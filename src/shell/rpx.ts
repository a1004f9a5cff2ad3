/**
 * Design units: 750 of them span the page. Windows wider than a phone count as a phone, so that a tablet
 * or a desktop shows more instead of everything larger; 750 itself is always the whole width. tokens.css has the same
 * for styles, so that a page has its new width before anybody hears that the phone was turned.
 */
const pageUnits = 750
const widestPhone = 500
const phoneWidth = 375
/** In a wider window the app is a column of this width; see global.css. */
const widestPage = 768

export const pageWidth = (): number => Math.min(window.innerWidth, widestPage)

export function pixelsPerUnit(windowWidth: number): number {
  return (windowWidth > widestPhone ? phoneWidth : windowWidth) / pageUnits
}

const length = /(^|[^\w#.-])(-?)(\d*\.?\d+)rpx\b/g

/** Turns the "rpx" lengths of a style value into lengths that a browser understands. */
export function rpxToCss(value: string): string {
  return value.replace(length, (_, before: string, sign: string, units: string) =>
    Number(units) === pageUnits
      ? `${before}calc(${sign}1 * var(--page-width))`
      : `${before}calc(${sign}${units} * var(--rpx))`,
  )
}
