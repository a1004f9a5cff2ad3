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

/** Draws a picture of that many pixels and answers the path of its PNG file. */
export async function drawPicture(
  width: number,
  height: number,
  draw: (context: CanvasRenderingContext2D) => void,
): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  if (!context) throw new ShellError('canvas:fail out of memory', '手机内存不足，图片生成失败')
  draw(context)
  const contents = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  if (!contents) throw new ShellError('canvas:fail no picture', '图片生成失败')
  return registerFile(new File([contents], 'drawing.png', { type: contents.type }))
}

/** The fonts of the app's pages, which a drawing doesn't take over by itself. */
export function pageFonts(): string {
  return getComputedStyle(document.body).fontFamily
}
