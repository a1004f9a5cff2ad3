/*
 * Writes an outline of an upload's answer to the log. A text is parsed as JSON first; where that
 * yields nothing, its first characters and a masked preview show what came instead.
 */
import { logFields, redactText } from '@/services/maskedLog'
import { fieldsOf, parseJson, toText } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'
import { withoutQuery } from './diagnostics'

/** Tells what came back from a file upload, also when it is no answer of the app server. */
export function logUploadResponse(
  { data, statusCode }: HttpAnswer,
  { stage, endpoint }: { stage: string; endpoint: string },
): void {
  const text = typeof data === 'string' ? data : undefined
  const body = text === undefined ? data : parseJson(text)
  const { code, message, data: content } = fieldsOf(body)
  const isJson = typeof body === 'object' && body !== null
  // The preview is masked before it is cut to 400 characters, so that this cut can't split a
  // number before it is recognised.
  logFields(
    'upload.response',
    {
      stage,
      endpoint: withoutQuery(endpoint),
      httpStatus: statusCode,
      dataType: data === null ? 'null' : typeof data,
      responseLength: text?.length,
      jsonValid: body !== undefined,
      leadingCodePoints: text && [...text].slice(0, 4).map(hexadecimal).join(' '),
      code,
      message: redactText(toText(message)),
      bodyKeys: isJson ? Object.keys(body).slice(0, 12).join(',') : '',
      hasImportId: fieldsOf(content).inprocess_id !== undefined,
      bodyPreview: body === undefined && text ? redactText(text.slice(0, 1000)).slice(0, 400) : '',
    },
    console.info,
  )
}

/**
 * Shows characters that a preview would hide, such as a byte order mark as "feff".
 */
function hexadecimal(character: string): string {
  return character.codePointAt(0)!.toString(16)
}
