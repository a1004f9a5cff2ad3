import { getViewportInfo } from '@/services/viewport'

/** HTML from the server, made to fit the page. */

/** Markup that is never closed is read once: it comes from outside and must not hold up the app. */
const pictureTag = /<(?:img|image)(?=[\s/>])(?:"[^"]*"?|'[^']*'?|[^"'>])*(>?)/gi
const pictureStyle = 'max-width:100% !important;height:auto !important;box-sizing:border-box;'
const pictureRules = pictureStyle.replaceAll(' ', '').split(';')

/** Keeps every picture of a rich text within the width of the page. */
export function fitRichTextImages(html = ''): string {
  return html.replace(pictureTag, (tag: string, end: string) => (end ? fitPicture(tag) : tag))
}

function fitPicture(tag: string): string {
  return /\sstyle\s*=/i.test(tag)
    ? tag.replace(/\sstyle\s*=\s*(["'])(.*?)\1/is, fitStyle)
    : tag.replace(/>$/, ` style="${pictureStyle}">`)
}

function fitStyle(attribute: string, quote: string, style: string): string {
  const written = style.replace(/\s/g, '').toLowerCase()
  if (pictureRules.every((rule) => written.includes(rule))) return attribute
  return ` style=${quote}${style.replace(/[;\s]*$/, ';')}${pictureStyle}${quote}`
}

/** Three decimals are finer than any screen, and spare the text "414.00000000000006px". */
function pixelsOf(units: number): number {
  return Number((units * getViewportInfo().rpxRatio).toFixed(3))
}

/** Turns the design units of a rich text into pixels, and fits its pictures. */
export function richTextRpxToPx(html: unknown, convert = pixelsOf): string {
  if (typeof html !== 'string') return ''
  return fitRichTextImages(
    html.replace(/([\d.]+)(\s*rpx)?/g, (number: string, units: string, isRpx?: string) =>
      isRpx ? `${convert(parseFloat(units))}px` : number,
    ),
  )
}
