/*
 * Gathers the scenes into albums and draws single pictures by name. An album is a list of
 * functions, so building the albums runs no scene function and `drawPicture` runs just the one
 * that is asked for. A picture's number is its place in the album plus one, so inserting an entry
 * renames those after it.
 */
import { drawFace, faceGenders } from './faces'
import { advertisements, banners, covers, offices, photos, places, proof, tallPhotos } from './photos'
import { followCode } from './scenes/followCode'
import { guides } from './scenes/guides'
import { logos } from './scenes/logos'
import { medals, medalWalls } from './scenes/medals'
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

type Album = (() => string)[]

/**
 * Wraps each function in a new one instead of calling it, which keeps the drawing delayed.
 */
const inFrame = ({ width, height, view = `0 0 ${width} ${height}` }: Frame, album: Album): Album =>
  album.map(
    (draw) => () =>
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"` +
      ` viewBox="${view}">${draw()}</svg>`,
  )

const allInFrame = <Name extends string>(frame: Frame, albums: Record<Name, Album>) =>
  Object.fromEntries(
    Object.entries<Album>(albums).map(([name, album]) => [name, inFrame(frame, album)]),
  ) as Record<Name, Album>

const drawn = (drawings: string[]): Album => drawings.map((drawing) => () => drawing)

const landscape: Frame = { width: 800, height: 600 }

/**
 * Faces get no frame because drawFace returns a whole SVG. The code is laid out on 33 units and
 * shown at 330 pixels, ten for each unit.
 */
const albums = {
  ...allInFrame(landscape, { ...photos, places, offices, proof }),
  ...allInFrame({ width: 600, height: 800 }, { ...tallPhotos, advertisements }),
  faces: faceGenders.map((_, index) => () => drawFace(index + 1)),
  products: inFrame({ width: 600, height: 600 }, drawn(products)),
  logos: inFrame({ width: 240, height: 240 }, drawn(logos)),
  medals: inFrame({ width: 240, height: 240 }, medals),
  medalWalls: inFrame({ width: 750, height: 1624 }, medalWalls),
  codes: inFrame({ width: 330, height: 330, view: '0 0 33 33' }, drawn([followCode])),
  covers: inFrame({ width: 750, height: 420, view: '0 84 800 448' }, covers),
  guides: inFrame({ width: 750, height: 380 }, drawn(guides)),
  banners: inFrame({ width: 750, height: 300 }, banners),
}

export { faceGenders }

/** The pictures of a kind are numbered from 1: "harbour/1", "harbour/2". */
export type PictureName = `${keyof typeof albums}/${number}`

export const pictureNames = Object.entries(albums).flatMap(([kind, album]) =>
  album.map((_, index) => `${kind}/${index + 1}`),
)

/** Draws a picture of the seeded world; the same name always gives the same picture. */
export function drawPicture(name: string): Picture | undefined {
  // The pattern ignores case for kinds such as "medalWalls" and rejects 0 and leading zeros.
  // "faces/61" passes it but reads index 60 of 60 faces, which is undefined.
  const [, kind = '', digits] = /^([a-z]+)\/([1-9]\d*)$/i.exec(name) ?? []
  const draw = Object.hasOwn(albums, kind)
    ? albums[kind as keyof typeof albums][Number(digits) - 1]
    : undefined
  return draw && { type: 'image/svg+xml', body: draw() }
}
