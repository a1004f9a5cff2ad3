import sharp from 'sharp'
import { expect, it } from 'vitest'
import { blankPosition } from './exif'

/** The seconds of the latitude, 23.45, as photos hold them. */
const place = '\x29\x09\0\0\x64\0\0\0'
const exif = { IFD0: { Make: 'Camera' }, IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '31/1 14/1 2345/100' } }

it.each(['jpeg', 'png', 'webp', 'avif'] as const)('blanks the place in a %s, and nothing else', async (format) => {
  const drawing = sharp({ create: { width: 8, height: 8, channels: 3, background: 'teal' } })
  const photo = new Uint8Array(await drawing.withExif(exif)[format]().toBuffer())
  const text = () => Buffer.from(photo).toString('latin1')
  const colours = () => sharp(photo, { failOn: 'warning' }).raw().toBuffer()
  const drawn = await colours()
  expect(text()).toContain(place)
  blankPosition(photo)
  expect(text()).not.toContain(place)
  expect(text()).toContain('Camera')
  expect(await colours()).toEqual(drawn)
})
