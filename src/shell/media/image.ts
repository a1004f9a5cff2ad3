import { ShellError } from '../errors'
import { readFile, showableUrl } from '../files'
import { interceptable } from '../intercept'
import { servedUrl } from './served'

export interface ImageInformation {
  width: number
  height: number
  /** Such as "image/png"; empty for a picture that is no file of the phone. */
  type: string
}

/** The size of a picture in its own pixels. */
export const readImageInformation = interceptable(async (src: string): Promise<ImageInformation> => {
  const image = new Image()
  image.src = await showableUrl(src)
  await image.decode().catch((cause) => {
    throw new ShellError('getImageInfo:fail unreadable', '图片无法读取', { cause })
  })
  const type = await readFile(src).then(
    (file) => file.type,
    () => '',
  )
  return { width: image.naturalWidth, height: image.naturalHeight, type }
})

const loadedAhead: HTMLImageElement[] = []

/** Gets pictures before they are shown, for pages that should appear whole. */
export function loadAhead(paths: readonly string[]): void {
  loadedAhead.push(...paths.map((path) => Object.assign(new Image(), { src: servedUrl(path) })))
}
