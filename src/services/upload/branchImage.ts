/*
 * Sends a picture to the app server with the session's authorization and answers the address from
 * the response. An address that is already remote is returned without an upload. The response
 * counts as a success only if HTTP status, body code and address all agree; otherwise an error
 * with the server's own message, if it has one, is wrapped with the upload's context.
 */
import { isRemoteUrl, toFileUrl } from '@/services/media/localPaths'
import { apiBaseUrl } from '@/services/request/client'
import { fieldsOf, toText } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'
import { store } from '@/store'
import { wrapUploadError } from './diagnostics'
import { uploadFileWithTimeout } from './transfer'

const endpoint = '/upload/file'
const context = { stage: 'branch.image.upload', endpoint, method: 'POST' }

/** Pictures of branch alliances go through the app server, which answers their address. */
export async function uploadBranchImage(path: string): Promise<string> {
  if (!path) throw new Error('请选择图片')
  if (isRemoteUrl(path)) return path
  const authorization = store.getters['session/authorization']
  const response = await uploadFileWithTimeout(
    {
      url: apiBaseUrl + endpoint,
      filePath: toFileUrl(path),
      name: 'file',
      headers: authorization ? { Authorization: authorization } : {},
    },
    context,
  )
  try {
    return addressIn(response)
  } catch (failure) {
    throw wrapUploadError(failure, context)
  }
}

function addressIn(response: HttpAnswer): string {
  const { statusCode } = response
  const body = bodyOf(response)
  const { code, data, message, msg } = fieldsOf(body)
  // `Number` lets a code of "200" pass as well as 200.
  const isAccepted = statusCode >= 200 && statusCode < 300 && Number(code) === 200
  if (isAccepted && data) return toText(data)
  const text = toText(message) || toText(msg) || '图片上传失败，请重试'
  // The body's code goes first: a refusal with 400 inside an HTTP 200 answer reports 400.
  throw Object.assign(new Error(text), { response, data: body, code: code ?? statusCode })
}

function bodyOf({ data, statusCode }: HttpAnswer): unknown {
  if (typeof data !== 'string') return data
  try {
    return JSON.parse(data.trim())
  } catch {
    // An HTML page with status 502 is reported by its status; with 200 it is called an invalid
    // response.
    throw new Error(statusCode >= 400 ? `图片上传失败（HTTP ${statusCode}）` : '图片上传响应无效')
  }
}
