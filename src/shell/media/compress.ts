import { ShellError } from '../errors'
import { readFile, registerFile } from '../files'

const longestSide = 2048
const quality = 0.8
const jpeg = 'image/jpeg'

/** A photo for sending: smaller than a camera makes it. What can't be made smaller stays as it is. */
export async function compressPhoto(file: File): Promise<File> {
  if (file.type !== jpeg) return file
  const photo = await createImageBitmap(file).catch(() => undefined)
  if (!photo) return file
  const scale = Math.min(1, longestSide / Math.max(photo.width, photo.height))
  const smaller = await redraw(photo, photo.width * scale, photo.height * scale, quality)
  return smaller && smaller.size < file.size ? new File([smaller], file.name, { type: jpeg }) : file
}

export interface Compression {
  src: string
  /** 1 to 100. */
  quality: number
  width: number
  height: number
}

/** Makes a JPEG of that size from a picture of the phone. */
export async function compressImage({ src, quality, width, height }: Compression) {
  const file = await readFile(src)
  const picture = await createImageBitmap(file).catch(() => undefined)
  const smaller = picture && (await redraw(picture, width, height, quality / 100))
  if (!smaller) throw new ShellError('compressImage:fail', '图片压缩失败')
  return { path: registerFile(new File([smaller], file.name, { type: jpeg })), size: smaller.size }
}

async function redraw(picture: ImageBitmap, width: number, height: number, quality: number): Promise<Blob | null> {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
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
