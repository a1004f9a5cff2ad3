import { ShellError } from '../errors'
import { registerFile } from '../files'
import { interceptable } from '../intercept'
import { phone } from '../phone'
import { servedUrl } from './served'

const longestWait = 60_000

/** Fetches a file and answers the path under which it lies on the phone. */
export const downloadFile = interceptable(async (url: string): Promise<string> => {
  if (phone.network === 'none') throw new ShellError('downloadFile:fail no network', '网络不可用，请检查网络设置')
  try {
    const answer = await fetch(servedUrl(url), { signal: AbortSignal.timeout(longestWait) })
    if (!answer.ok) throw new Error(`status ${answer.status}`)
    const contents = await answer.blob()
    return registerFile(new File([contents], nameIn(url), { type: contents.type }))
  } catch (cause) {
    throw new ShellError(`downloadFile:fail ${(cause as Error).message}`, '下载失败，请检查网络后重试', { cause })
  }
})

function nameIn(url: string): string {
  return /([^/?#]+)([?#]|$)/.exec(url)?.[1] ?? 'file'
}
