import { fitText } from '@/services/card/textFit'
import { userAvatar } from '@/services/media/records'
import type { UserProfile } from '@/services/profile/userApi'
import { drawPicture, fillBox, loadPicture, pageFonts } from '@/shell/canvas'

/** A member over the code by which others find them. All lengths are those of the layout. */
const posterSize = { width: 690, height: 920 }
/** Pixels for each unit of the layout: a saved poster is looked at larger than it is shown here. */
const pixelRatio = 2

const middle = posterSize.width / 2
const avatar = { x: 268, y: 52, width: 154, height: 154 }
const ring = { x: middle, y: 129, radius: 89, innerRadius: 77 }
const codeSize = 352
const longestLine = 610

type Draw = (context: CanvasRenderingContext2D, x: number, y: number, size: number) => void

export interface PosterCode {
  draw: Draw
  captions: readonly [string, string]
}

/** Answers the path of a PNG; without a code there is room for it. */
export async function drawPoster(profile: UserProfile | null, code?: PosterCode): Promise<string> {
  const portrait = await readPortrait(profile)
  const { width, height } = posterSize
  return drawPicture(width * pixelRatio, height * pixelRatio, (context) => {
    context.scale(pixelRatio, pixelRatio)
    context.textAlign = 'center'
    drawCard(context)
    drawPortrait(context, portrait)
    const below = drawPerson(context, profile)
    if (code) drawCode(context, code, below)
  })
}

async function readPortrait(profile: UserProfile | null): Promise<HTMLImageElement | undefined> {
  const url = userAvatar(profile?.icon)
  return url ? loadPicture(url).catch(() => undefined) : undefined
}

function drawCard(context: CanvasRenderingContext2D): void {
  const { width, height } = posterSize
  context.fillStyle = '#f0f1f5'
  context.fillRect(0, 0, width, height)

  const sheen = context.createLinearGradient(0, 0, width, height)
  sheen.addColorStop(0, '#f0f4ff')
  sheen.addColorStop(0.24, 'rgba(198, 215, 255, 0.1)')
  sheen.addColorStop(1, 'rgba(255, 255, 255, 0.84)')
  context.fillStyle = sheen
  context.beginPath()
  context.roundRect(20, 129, 650, 771, 16)
  context.fill()

  Object.assign(context, { strokeStyle: '#ffffff', lineWidth: 4 })
  context.beginPath()
  context.roundRect(22, 131, 646, 767, 16)
  context.stroke()
}

function drawPortrait(context: CanvasRenderingContext2D, portrait?: HTMLImageElement): void {
  const disc = (radius: number) => {
    context.beginPath()
    context.arc(ring.x, ring.y, radius, 0, 2 * Math.PI)
  }
  context.fillStyle = '#ffffff'
  disc(ring.radius)
  context.fill()

  context.save()
  disc(ring.innerRadius)
  context.clip()
  context.fillStyle = '#f5f5f5'
  context.fillRect(avatar.x, avatar.y, avatar.width, avatar.height)
  if (portrait) fillBox(context, portrait, avatar)
  context.restore()
}

/** Answers where the code may begin. */
function drawPerson(context: CanvasRenderingContext2D, profile: UserProfile | null): number {
  const { job_name, company_name } = profile?.company ?? {}
  if (profile?.name) drawLine(context, profile.name, 278, { size: 36, color: '#333333', weight: 700 })
  let y = 328
  if (job_name) {
    drawLine(context, job_name, y, { size: 32, color: '#5480E7' })
    y += 50
  }
  if (company_name) drawLine(context, company_name, y, { size: 24, color: '#666666' })
  return company_name || !job_name ? y + 35 : y
}

function drawCode(context: CanvasRenderingContext2D, { draw, captions }: PosterCode, y: number): void {
  draw(context, middle - codeSize / 2, y, codeSize)
  captions.forEach((caption, index) =>
    drawLine(context, caption, y + codeSize + 40 * (index + 1), { size: 28, color: '#989898' }),
  )
}

interface Face {
  size: number
  color: string
  weight?: number
}

function drawLine(
  context: CanvasRenderingContext2D,
  text: string,
  y: number,
  { size, color, weight = 400 }: Face,
): void {
  Object.assign(context, { font: `${weight} ${size}px ${pageFonts()}`, fillStyle: color })
  const [fitted = ''] = fitText(text, longestLine, 1, (part) => context.measureText(part).width)
  context.fillText(fitted, middle, y)
}

/** A code that comes as a picture. */
export async function pictureCode(path: string): Promise<Draw> {
  const picture = await loadPicture(path)
  return (context, x, y, size) => context.drawImage(picture, x, y, size, size)
}

/** Free modules on each side, without which scanners overlook a code. */
const margin = 4

/** A code that the phone draws itself. */
export async function textCode(text: string): Promise<Draw> {
  const { create } = await import('qrcode')
  const { modules } = create(text, {})
  return (context, x, y, size) => {
    context.fillStyle = '#fff'
    context.fillRect(x, y, size, size)
    context.fillStyle = '#000'
    // On whole pixels, so that neighbours meet without a gap.
    const edge = (index: number) =>
      Math.round(((index + margin) * size * pixelRatio) / (modules.size + 2 * margin)) / pixelRatio
    for (let row = 0; row < modules.size; row++) {
      for (let column = 0; column < modules.size; column++) {
        if (!modules.get(row, column)) continue
        const [left, top] = [edge(column), edge(row)]
        context.fillRect(x + left, y + top, edge(column + 1) - left, edge(row + 1) - top)
      }
    }
  }
}
