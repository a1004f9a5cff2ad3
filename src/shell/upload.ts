import { ShellError } from './errors'
import { checkNetwork, defaultTimeout, unreachable, type HttpAnswer } from './http'
import { servedUrl } from './media/served'
import { holdApp } from './release'
import { readFileToSend } from './sentFiles'

export interface FileUpload {
  url: string
  filePath: string
  /** Field of the form that holds the file, after all others. */
  name: string
  headers?: Readonly<Record<string, string>>
  formData?: Readonly<Record<string, string>>
  timeout?: number
  /** Gets 0 to 100. */
  onProgress?(percent: number): void
}

/**
 * Sends a file as part of a form; the browser reads it bit by bit. Every status is an answer, its text stays as
 * it came. The browser's other way to send requests tells no progress.
 */
export async function uploadFile(upload: FileUpload, signal?: AbortSignal): Promise<HttpAnswer> {
  const { url, filePath, name, headers = {}, formData = {}, timeout = defaultTimeout } = upload
  checkNetwork()
  const file = await readFileToSend(filePath)
  const form = new FormData()
  for (const [field, value] of Object.entries(formData)) form.append(field, value)
  form.append(name, file, file.name)

  const request = new XMLHttpRequest()
  request.open('POST', servedUrl(url))
  request.timeout = timeout
  for (const [header, value] of Object.entries(headers)) request.setRequestHeader(header, value)
  request.upload.onprogress = ({ loaded, total }) => upload.onProgress?.((loaded / total) * 100)
  const abort = () => request.abort()
  signal?.addEventListener('abort', abort)
  const letAppGo = holdApp()
  try {
    return await new Promise<HttpAnswer>((resolve, reject) => {
      const failWith = (errMsg: string, message?: string) => () =>
        reject(new ShellError(errMsg, message))
      request.onload = () => resolve(answerOf(request))
      request.onerror = failWith(unreachable)
      request.ontimeout = failWith('uploadFile:fail timeout', '上传超时，请检查网络后重试')
      request.onabort = failWith('uploadFile:fail abort', '上传已取消')
      if (signal?.aborted) reject(new ShellError('uploadFile:fail abort', '上传已取消'))
      else request.send(form)
    })
  } finally {
    signal?.removeEventListener('abort', abort)
    letAppGo()
  }
}

function answerOf(request: XMLHttpRequest): HttpAnswer {
  const lines = request.getAllResponseHeaders().trim().split(/[\r\n]+/)
  const headers = lines.map((line) => {
    const [name = '', ...values] = line.split(': ')
    return [name.toLowerCase(), values.join(': ')]
  })
  return {
    statusCode: request.status,
    data: request.responseText,
    headers: Object.fromEntries(headers),
  }
}
