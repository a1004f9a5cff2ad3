import { ShellError } from '../errors'
import { registerFile } from '../files'
import { interceptable } from '../intercept'
import { phone } from '../phone'
import { servedUrl } from './served'

/** Milliseconds without a word from the server. A large file may take as long as it needs. */
const longestSilence = 60_000

/** Fetches a file and answers the path under which it lies on the phone. */
export const downloadFile = interceptable(async (url: string): Promise<string> => {
  if (phone.network === 'none') throw new ShellError('downloadFile:fail no network', '网络不可用，请检查网络设置')
  try {
    const contents = await receive(servedUrl(url))
    return registerFile(new File([contents], nameIn(url), { type: contents.type }))
  } catch (cause) {
    throw new ShellError(`downloadFile:fail ${(cause as Error).message}`, '下载失败，请检查网络后重试', { cause })
  }
})

async function receive(url: string): Promise<Blob> {
  const silence = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  function hear(): void {
    clearTimeout(timer)
    timer = setTimeout(() => silence.abort(), longestSilence)
  }
  hear()
  try {
    const answer = await fetch(url, { signal: silence.signal })
    if (!answer.ok) throw new Error(`status ${answer.status}`)
    const heard = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
      transform(part, rest) {
        hear()
        rest.enqueue(part)
      },
    })
    return await new Response(answer.body?.pipeThrough(heard), answer).blob()
  } finally {
    clearTimeout(timer)
  }
}

function nameIn(url: string): string {
  return /([^/?#]+)([?#]|$)/.exec(url)?.[1] ?? 'file'
}
