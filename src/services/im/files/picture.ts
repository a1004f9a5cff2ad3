import { getFileSize } from '@/services/mediaPicker'
import { removeFile } from '@/shell/files'
import { compressImage, readableSize } from '@/shell/media/compress'
import { readImageInformation, type ImageInformation } from '@/shell/media/image'

/** A picture as it was chosen. */
interface ChosenPicture {
  path: string
  size?: number
  name?: string
}

interface PreparedPicture extends Required<ChosenPicture> {
  width: number
  height: number
}

export const largestPicture = 2 * 1024 * 1024

/** Tried in this order until the picture is small enough; long ones keep at least the narrow side, in pixels. */
const ladder = [
  { longest: 2560, narrowest: 1080, quality: 85 },
  { longest: 2048, narrowest: 864, quality: 75 },
  { longest: 1600, narrowest: 675, quality: 65 },
  { longest: 1280, narrowest: 540, quality: 55 },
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

async function compress(src: string, picture: ImageInformation): Promise<{ path: string; size: number }> {
  if (!(picture.width > 0 && picture.height > 0)) throw new Error('无法读取图片尺寸，请重新选择')
  for (const { longest, narrowest, quality } of ladder) {
    const target = readableSize(picture, longest, narrowest)
    if (!target) continue
    const smaller = await compressImage({ src, quality, ...target }).catch((cause) => {
      throw new Error('图片压缩失败，请重新拍摄或选择', { cause })
    })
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
