import { ShellError } from '../errors'
import { showableUrl } from '../files'
import { interceptable } from '../intercept'

export interface ImageInformation {
  width: number
  height: number
}

/** The size of a picture in its own pixels. */
export const readImageInformation = interceptable(async (src: string): Promise<ImageInformation> => {
  const image = new Image()
  image.src = await showableUrl(src)
  await image.decode().catch((cause) => {
    throw new ShellError('getImageInfo:fail unreadable', '图片无法读取', { cause })
  })
  return { width: image.naturalWidth, height: image.naturalHeight }
})
