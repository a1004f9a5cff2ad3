import type { MediaValue } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { withTimeout } from '@/services/timeLimit'
import { toText, type Fields, type Numeric } from '@/services/values/fields'
import { locationText } from '@/services/values/places'
import { orDash } from '@/services/values/texts'
import { drawPicture, fillBox, loadPicture, pageFonts } from '@/shell/canvas'
import { cardAvatarUrl } from './avatar'
import { cardMobileText } from './texts'
import { fitText } from './textFit'

/** A person as a picture, by which their card is handed on. All lengths are those of the layout. */
export const userCardLayout = {
  width: 696,
  height: 556,
  background: '/static/newapp/user-card-background-v2.png',
  avatar: { x: 441, y: 0, width: 253, height: 288 },
} as const

/** Pixels for each unit of the layout: phones show the picture larger than it is laid out. */
const pixelRatio = 2
const longestWait = 15_000

export type CardPosterInput = Fields<{
  name: string
  mobile: string
  is_show_mobile: Numeric
  icon: MediaValue
  company: Fields<Record<'job_name' | 'company_name' | 'full_address', string>>
}> &
  Parameters<typeof locationText>[0]

interface PosterOptions {
  /** The picture goes only to those who get the card by a code, and shows the number to them. */
  fromShareCode?: boolean
}

/** Answers the path of a PNG. Pictures that can't be read are left out. */
export function drawUserCard(card: CardPosterInput, options: PosterOptions = {}): Promise<string> {
  return withTimeout(() => draw(card, options), '生成分享封面超时', longestWait)
}

async function draw(card: CardPosterInput, options: PosterOptions): Promise<string> {
  const { width, height } = userCardLayout
  const pictures = [userCardLayout.background, cardAvatarUrl(card)]
  const [background, avatar] = await Promise.all(
    pictures.map((path) => loadPicture(path).catch(() => undefined)),
  )
  return drawPicture(width * pixelRatio, height * pixelRatio, (context) => {
    context.scale(pixelRatio, pixelRatio)
    context.fillStyle = '#f4f4f4'
    context.fillRect(0, 0, width, height)
    if (avatar) fillBox(context, avatar, userCardLayout.avatar)
    else closePortrait(context)
    if (background) context.drawImage(background, 0, 0, width, height)
    for (const text of textsOf(card, options)) drawText(context, text)
  })
}

/** The background is open where a portrait belongs; its own colour closes it. */
function closePortrait(context: CanvasRenderingContext2D): void {
  const { x, y, width, height } = userCardLayout.avatar
  context.fillStyle = '#eef3ff'
  context.fillRect(x, y, width, height)
}

interface PosterText {
  text: string
  x: number
  y: number
  width: number
  size?: number
  color?: string
  weight?: number
  lines?: number
  align?: CanvasTextAlign
  baseline?: CanvasTextBaseline
}

const lineHeight = 40

function textsOf(card: CardPosterInput, options: PosterOptions): PosterText[] {
  const { job_name, company_name, full_address } = card.company ?? {}
  const home = locationText(card)
  const [left, width] = [26, userCardLayout.avatar.x - 26]
  return [
    { text: nameOf(card), x: left, y: 78, width, size: 40, color: '#000', weight: 600 },
    { text: toText(job_name), x: left, y: 144, width, size: 32, color: '#5480E7' },
    { text: toText(company_name), x: left, y: 192, width, lines: 2 },
    { text: orDash(posterMobile(card, options)), x: 82, y: 381, width: 250, baseline: 'middle' },
    { text: home && `家乡：${home}`, x: 672, y: 381, width: 270, align: 'right', baseline: 'middle' },
    { text: orDash(full_address), x: 82, y: 456, width: 588, lines: 2, baseline: 'middle' },
  ]
}

/** Everybody can get to see the picture, so a number that is meant for certified members is hidden too. */
function posterMobile(card: CardPosterInput, options: PosterOptions): string {
  const isForSome = Number(card.is_show_mobile) === 2
  return cardMobileText(isForSome ? { ...card, is_show_mobile: 0 } : card, options)
}

function drawText(context: CanvasRenderingContext2D, text: PosterText): void {
  const { size = 28, weight = 400, color = '#7B7B7B', lines = 1, align = 'left', baseline = 'alphabetic' } = text
  const font = `${weight} ${size}px ${pageFonts()}`
  Object.assign(context, { font, fillStyle: color, textAlign: align, textBaseline: baseline })
  const fitted = fitText(text.text, text.width, lines, (part) => context.measureText(part).width)
  fitted.forEach((line, index) => context.fillText(line, text.x, text.y + index * lineHeight))
}
