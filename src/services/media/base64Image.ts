import { drawPicture, loadPicture } from '@/shell/canvas'
import { ShellError } from '@/shell/errors'

const isPath = /^(https?:|file:|wxfile:|blob:|\/|_doc\/|_www\/)/i
const isDataUri = /^data:image\//i

/** The path of a picture that a server may have sent as Base64, with or without the head of a data address. */
export async function saveBase64Image(value: string): Promise<string> {
  const text = value.trim()
  if (!text) throw new Error('二维码图片为空')
  if (isPath.test(text)) return text
  const uri = isDataUri.test(text) ? text : `data:image/png;base64,${text}`
  if (/,\s*$/.test(uri)) throw new Error('无效的 Base64 图片')
  try {
    const picture = await loadPicture(uri)
    const { naturalWidth, naturalHeight } = picture
    return await drawPicture(naturalWidth, naturalHeight, (canvas) => canvas.drawImage(picture, 0, 0))
  } catch (cause) {
    throw new ShellError('saveBase64Image:fail', '二维码图片转换失败', { cause })
  }
}
