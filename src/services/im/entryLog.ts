import { redactJson, redactText } from '@/services/maskedLog'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'

/** Tells support how far somebody came into a chat, without a word of what was written. */
export function logChatEntry(stage: string, details: object = {}, error?: unknown): void {
  console.info(`[im.chat-entry] ${redactJson({ stage, ...details, ...(error != null && failureFields(error)) })}`)
}

function failureFields(error: unknown) {
  const { name, code, errCode, message, errMsg } = fieldsOf(error)
  const text = toText(firstPresent(message, errMsg))
  return {
    errorName: name || 'Error',
    errorCode: code ?? errCode,
    // What follows is what the server was sent. A secret that is cut short would not be known as one.
    message: redactText(text.replace(/\bdata\s*[:=].*/s, '')).slice(0, 200),
  }
}
