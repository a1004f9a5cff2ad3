import { fieldsOf } from '@/services/values/fields'
import { readableText } from '@/services/values/texts'

/** Why something could not be published, in the words of whoever knows best. */
export function publishErrorMessage(error: unknown, fallback = '发布失败，请稍后重试'): string {
  const failure = fieldsOf(error)
  const answer = fieldsOf(fieldsOf(failure.response).data)
  const body = fieldsOf(failure.data)
  const text = readableText(
    fieldsOf(failure.uploadDiagnostic).message,
    answer.message,
    answer.msg,
    body.message,
    body.msg,
    failure.message,
    failure.msg,
    failure.errMsg,
    error,
  )
  return text ?? fallback
}
