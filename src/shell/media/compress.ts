import { ShellError } from '../errors'
import { readFile, registerFile } from '../files'
import { blankPosition } from './exif'

const quality = 0.8
const jpeg = 'image/jpeg'
const svg = 'image/svg+xml'
/** As photos they would stand still, lose what is see-through, or blur the small print of a screenshot. */
const keptTypes = ['image/gif', 'image/png', 'image/webp', svg]
/** An iPhone's canvas draws no more. */
const mostPixels = 16_000_000

interface Size {
  width: number
  height: number
}

/**
 * Fits a picture's longest side into so many pixels, unless a long one, such as a screenshot or a price list, would
 * become so narrow that nobody could read it. Nothing where the phone can't draw a picture of that size.
 */
export function readableSize({ width, height }: Size, longest: number, narrowest: number): Size | undefined {
  const scale = Math.min(1, Math.max(longest / Math.max(width, height), narrowest / Math.min(width, height)))
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) }
  return size.width * size.height > mostPixels ? undefined : size
}

/**
 * A picture for sending: without the place where it was taken, and a photo also smaller than a camera makes it. What
 * can't be drawn keeps its size. Fails for a file that holds no picture.
 */
export async function compressPhoto(file: File): Promise<File> {
  const photo = keptTypes.includes(file.type) ? undefined : await createImageBitmap(file).catch(() => undefined)
  const size = photo && readableSize(photo, 2048, 1080)
  const smaller = size && (await redraw(photo, size, quality))
  photo?.close()
  if (smaller) return new File([smaller], file.name.replace(/(\.\w+)?$/, '.jpg'), { type: jpeg })
  const bytes = new Uint8Array(await file.arrayBuffer())
  if (!photo && !isPicture(bytes, file.type)) throw new ShellError('compressImage:fail no picture', '图片无法读取')
  blankPosition(bytes)
  return new File([bytes], file.name, { type: file.type })
}

/** Goes by how files begin: most browsers can't draw a HEIC, and weak phones no large picture. */
function isPicture(bytes: Uint8Array<ArrayBuffer>, type: string): boolean {
  const text = new TextDecoder('latin1').decode(type === svg ? bytes : bytes.subarray(0, 12))
  return (type === svg ? /<svg/ : /^(\xff\xd8\xff|.PNG|GIF8|RIFF.{4}WEBP|.{4}ftyp(he|avi|m[is]f1))/s).test(text)
}

export interface Compression extends Size {
  src: string
  /** 1 to 100. */
  quality: number
}

/** Makes a JPEG of that size from a picture of the phone. */
export async function compressImage({ src, quality, ...size }: Compression) {
  const file = await readFile(src)
  const picture = await createImageBitmap(file).catch(() => undefined)
  const smaller = picture && (await redraw(picture, size, quality / 100))
  if (!smaller) throw new ShellError('compressImage:fail', '图片压缩失败')
  return { path: registerFile(new File([smaller], file.name, { type: jpeg })), size: smaller.size }
}

async function redraw(picture: ImageBitmap, size: Size, quality: number): Promise<Blob | null> {
  const canvas = Object.assign(document.createElement('canvas'), size)
  const context = canvas.getContext('2d')
  // The phone has no memory left for it.
  if (!context) return null
  // What is transparent would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  return new Promise((resolve) => canvas.toBlob(resolve, jpeg, quality))
}
