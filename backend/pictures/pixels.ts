import { readFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { renderAsync } from '@resvg/resvg-js'
import sharp from 'sharp'
import type { Picture } from '.'

const known = new Map<string, Promise<Picture>>()

/** What is full of words was drawn ahead, as not every machine has the fonts for them. */
export const isPrinted = (name: string) => /^(banners|advertisements)\//.test(name)

export const printedFile = (name: string) =>
  fileURLToPath(new URL(`./printed/${name.replace('/', '-')}.webp`, import.meta.url))

/**
 * Makes a picture of the size that "image/resize,m_fill,w_180,h_180" asks for, in pixels and as small as photos are in
 * a real storage. The phone would draw an SVG anew, shape by shape, while its member scrolls.
 */
export async function resized(name: string, picture: Picture, process = ''): Promise<Picture> {
  if (isPrinted(name)) return { type: 'image/webp', body: await readFile(printedFile(name)) }
  const svg = String(picture.body)
  const zoom = zoomFor(svg, process)
  if (!zoom || picture.type !== 'image/svg+xml') return picture
  const isRound = process.includes('/circle')
  const key = `${name} ${zoom} ${isRound}`
  const drawn = known.get(key) ?? draw(isRound ? roundOff(svg) : svg, zoom)
  known.set(key, drawn)
  return drawn
}

async function draw(svg: string, zoom: number): Promise<Picture> {
  // To look through the fonts takes longer than most pictures.
  const font = { loadSystemFonts: svg.includes('<text') }
  const options = { fitTo: { mode: 'zoom', value: zoom }, font } as const
  const pixels = (await renderAsync(svg, options)).asPng()
  return { type: 'image/webp', body: await sharp(pixels).webp().toBuffer() }
}

/** A picture taken from a video, as high as "video/snapshot,t_1000,f_jpg,w_0,h_368" asks for. */
export async function resizedFrame(file: string, process: string): Promise<Picture> {
  const height = Number(/,h_(\d+)/.exec(process)?.[1]) || undefined
  return { type: 'image/webp', body: await sharp(file).resize({ height, withoutEnlargement: true }).toBuffer() }
}

/** Cuts a square drawing to the circle in it. */
function roundOff(svg: string): string {
  const [, width = ''] = /width="(\d+)"/.exec(svg) ?? []
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${width}">` +
    '<clipPath id="round"><circle cx="50%" cy="50%" r="50%"/></clipPath>' +
    `<g clip-path="url(#round)">${svg}</g></svg>`
  )
}

/** "m_fill" fills the box, "m_lfit" fits into it; a side that is not given doesn't count. */
function zoomFor(svg: string, process: string): number | undefined {
  const zooms = ['width', 'height'].flatMap((side) => {
    const own = Number(new RegExp(`${side}="(\\d+)"`).exec(svg)?.[1])
    const wanted = Number(new RegExp(`,${side[0]}_(\\d+)`).exec(process)?.[1])
    return own && wanted ? [wanted / own] : []
  })
  if (!zooms.length) return undefined
  return process.includes('m_fill') ? Math.max(...zooms) : Math.min(...zooms)
}
