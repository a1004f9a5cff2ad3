import { ShellError } from './errors'
import { registerFile, showableUrl } from './files'

/** A picture for drawing, wherever it lies. */
export async function loadPicture(path: string): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = await showableUrl(path)
  await picture.decode().catch((cause) => {
    throw new ShellError(`canvas:fail unreadable picture ${path}`, '图片无法读取', { cause })
  })
  return picture
}

/** Draws a picture of that many pixels and answers the path of its file. */
export async function drawPicture(
  width: number,
  height: number,
  draw: (context: CanvasRenderingContext2D) => void,
  format: 'png' | 'jpeg' = 'png',
): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  if (!context) throw new ShellError('canvas:fail out of memory', '手机内存不足，图片生成失败')
  draw(context)
  const contents = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, `image/${format}`))
  if (!contents) throw new ShellError('canvas:fail no picture', '图片生成失败')
  return registerFile(new File([contents], `drawing.${format}`, { type: contents.type }))
}

interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** Fills the box with the middle of the picture. */
export function fillBox(
  context: CanvasRenderingContext2D,
  picture: HTMLImageElement,
  { x, y, width, height }: Box,
): void {
  const { naturalWidth, naturalHeight } = picture
  const scale = Math.min(naturalWidth / width, naturalHeight / height)
  const [cutWidth, cutHeight] = [width * scale, height * scale]
  const [left, top] = [(naturalWidth - cutWidth) / 2, (naturalHeight - cutHeight) / 2]
  context.drawImage(picture, left, top, cutWidth, cutHeight, x, y, width, height)
}

/** The fonts of the app's pages, which a drawing doesn't take over by itself. */
export function pageFonts(): string {
  return getComputedStyle(document.body).fontFamily
}
