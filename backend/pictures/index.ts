import { drawFace, faceGenders } from './faces'
import { banners, covers, offices, places, posts } from './photos'
import { logos } from './scenes/logos'
import { products } from './scenes/products'

export interface Picture {
  type: string
  body: Uint8Array | string
}

interface Frame {
  width: number
  height: number
  /** Part of the drawing that is seen: left, top, width and height. */
  view?: string
}

const landscape: Frame = { width: 800, height: 600 }
const portrait: Frame = { width: 600, height: 800, view: '175 0 450 600' }
const hero: Frame = { width: 750, height: 420, view: '0 84 800 448' }

const albums = {
  places: places.map((photo) => frame(photo, landscape)),
  offices: offices.map((photo) => frame(photo, landscape)),
  products: products.map((photo) => frame(photo, { width: 600, height: 600 })),
  posts: posts.map((photo, index) => frame(photo, index % 5 === 1 ? portrait : landscape)),
  logos: logos.map((logo) => frame(logo, { width: 240, height: 240 })),
  covers: covers.map((photo) => frame(photo, hero)),
  banners: banners.map((banner) => frame(banner, { width: 750, height: 300 })),
}

export { faceGenders }

/** How many pictures there are of a kind; they are named from "posts/1" to "posts/24". */
export const pictureCounts = {
  faces: faceGenders.length,
  places: albums.places.length,
  offices: albums.offices.length,
  products: albums.products.length,
  posts: albums.posts.length,
  logos: albums.logos.length,
  covers: albums.covers.length,
  banners: albums.banners.length,
}

/** Draws a picture of the seeded world; the same name always gives the same picture. */
export function drawPicture(name: string): Picture | undefined {
  const [, kind = '', digits] = /^([a-z]+)\/([1-9]\d*)$/.exec(name) ?? []
  const number = Number(digits)
  if (!isKind(kind) || number > pictureCounts[kind]) return undefined
  const body = kind === 'faces' ? drawFace(number) : albums[kind][number - 1]!
  return { type: 'image/svg+xml', body }
}

function isKind(kind: string): kind is keyof typeof pictureCounts {
  return Object.hasOwn(pictureCounts, kind)
}

function frame(drawing: string, { width, height, view = `0 0 ${width} ${height}` }: Frame): string {
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"` +
    ` viewBox="${view}">${drawing}</svg>`
  )
}
