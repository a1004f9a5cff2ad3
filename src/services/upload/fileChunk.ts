/*
 * Cuts one range out of a picked video and turns a missing path, a failed, slow or short read into
 * an error with a text for the user and a diagnostic.
 */
import { withTimeLimit } from '@/services/timeLimit'
import { ShellError } from '@/shell/errors'
import { readFileBytes } from '@/shell/sentFiles'
import { withUploadDiagnostic, type UploadContext } from './diagnostics'

const longestRead = 30_000

/** Reads exactly the bytes asked for, and nothing else of the file. */
export function readFileChunk(
  path: string,
  offset: number,
  length: number,
  context: UploadContext = {},
): Promise<Uint8Array<ArrayBuffer>> {
  // Stands after the spread, so it replaces the caller's source: multipart.ts passes 'oss', yet a
  // failed read is the phone's.
  return withUploadDiagnostic({ ...context, source: 'native' }, async () => {
    if (!path) throw new Error('视频文件路径无效，请重新选择视频')
    const read = readFileBytes(path, offset, length).catch((cause) => {
      const isGone = cause instanceof ShellError
      const text = isGone ? '无法打开视频文件，请重新选择视频' : '视频分片读取失败，请重新选择视频'
      throw new Error(text, { cause })
    })
    const tooSlow = () => new Error('视频分片读取超时，请重新选择视频')
    const bytes = await withTimeLimit(read, longestRead, tooSlow)
    // A short read must not go on as a part, because the caller counts the full length as
    // uploaded.
    if (bytes.length !== length) throw new Error('视频分片读取不完整，请重新选择视频')
    return bytes
  })
}
