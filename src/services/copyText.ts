import { writeClipboard } from '@/shell/clipboard'
import { vibrateShortly } from '@/shell/vibrate'
import { feedback } from './feedback/feedback'

/** Copies a text and says so. A refused copy shows nothing; the answer tells. */
export async function copyText(text: unknown, toast = '内容已复制'): Promise<boolean> {
  const copied = String(text ?? '').replace(/`([^`]*)`/g, (_, marked: string) => `\`${marked.trim()}\``)
  if (!copied) return false
  try {
    await writeClipboard(copied)
  } catch {
    return false
  }
  vibrateShortly()
  feedback.toast(toast)
  return true
}
