import { getFileSize } from '@/services/mediaPicker'
import { removeFile } from '@/shell/files'
import { compressImage } from '@/shell/media/compress'
import { readImageInformation, type ImageInformation } from '@/shell/media/image'

/** A picture as it was chosen. */
export interface ChosenPicture {
  path: string
  size?: number
  name?: string
}

export interface PreparedPicture extends Required<ChosenPicture> {
  width: number
  height: number
}

export const largestPicture = 2 * 1024 * 1024

/** Tried in this order until the picture is small enough; the edge is the longest side in pixels. */
const ladder = [
  { edge: 2560, quality: 85 },
  { edge: 2048, quality: 75 },
  { edge: 1600, quality: 65 },
  { edge: 1280, quality: 55 },
]

/** Makes a picture small enough for the chat. Fails with what the member has to know. */
export async function preparePicture({ path, size, name }: ChosenPicture): Promise<PreparedPicture> {
  const chosen = { path, size: await sizeOf(path, size) }
  let information = await readInformation(path)
  const ready = chosen.size > largestPicture ? await compress(path, information) : chosen
  if (ready !== chosen) information = await readInformation(ready.path)
  const { width, height, type } = information
  return { ...ready, name: pictureName(name, ready.path, type), width, height }
}

async function compress(src: string, { width, height }: ImageInformation): Promise<{ path: string; size: number }> {
  if (!(width > 0 && height > 0)) throw new Error('无法读取图片尺寸，请重新选择')
  for (const { edge, quality } of ladder) {
    const scale = Math.min(1, edge / Math.max(width, height))
    const scaled = (side: number) => Math.max(1, Math.round(side * scale))
    const smaller = await compressImage({ src, quality, width: scaled(width), height: scaled(height) }).catch(
      (cause) => {
        throw new Error('图片压缩失败，请重新拍摄或选择', { cause })
      },
    )
    const size = await sizeOf(smaller.path, smaller.size)
    if (size <= largestPicture) return { path: smaller.path, size }
    void removeFile(smaller.path)
  }
  throw new Error('图片压缩后仍超过2MB，请重新选择')
}

function readInformation(path: string): Promise<ImageInformation> {
  return readImageInformation(path).catch((cause) => {
    throw new Error('无法读取图片，请重新拍摄或选择', { cause })
  })
}

async function sizeOf(path: string, known?: number): Promise<number> {
  const size = (await getFileSize({ url: path })) || Number(known)
  if (!(size > 0)) throw new Error('无法读取图片大小，请重新拍摄或选择')
  return size
}

/** Named by what the picture is now: a compressed one has become a JPEG. */
function pictureName(name: string | undefined, path: string, type: string): string {
  const [place = ''] = path.split(/[?#]/)
  const [, ending] = /\.(jpe?g|png|gif|webp|bmp|hei[cf])$/i.exec(place) ?? []
  const extension = ending || type.replace(/^image\//, '') || 'jpg'
  return `${(name || `image-${Date.now()}`).replace(/\.[^.]*$/, '')}.${extension.toLowerCase()}`
}
