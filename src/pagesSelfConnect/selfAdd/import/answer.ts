import { fieldsOf, firstPresent, toText, type Id } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'

/** The id of the import that the server has begun; throws what the server says when it took no file. */
export function startedImport({ statusCode, data }: HttpAnswer): Id {
  const isSuccess = statusCode >= 200 && statusCode <= 299
  const body = bodyOf(data)
  if (!body) throw new Error(isSuccess ? '上传响应异常，请重试' : `上传失败（HTTP ${statusCode || '未知'}），请重试`)
  const id = firstPresent(fieldsOf(body.data).inprocess_id as Id | undefined)
  if (!isSuccess || Number(body.code) !== 200 || !id) throw new Error(toText(body.message) || '上传失败')
  return id
}

function bodyOf(data: unknown): Record<string, unknown> | undefined {
  try {
    return fieldsOf(typeof data === 'string' ? JSON.parse(data) : data)
  } catch {
    return undefined
  }
}
