/** Values that pages get from shared paths, which may have been encoded once more than others. */

/**
 * The decoded text. A whole web address has its own escapes, and a broken escape is none: both stay as
 * they are.
 */
export function safeDecodeURIComponent(value: unknown): string {
  const text = String(value ?? '')
  if (/^https?:\/\//i.test(text)) return text
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Fails on a text that is no JSON, decoded or not. */
export function parseJsonParam(value: unknown): unknown {
  const text = String(value ?? '')
  try {
    return JSON.parse(text)
  } catch {
    return JSON.parse(safeDecodeURIComponent(text))
  }
}
