import { writeClipboard } from '@/shell/clipboard'
import { vibrateShortly } from '@/shell/vibrate'
import { feedback } from './feedback/feedback'

/** Copies a text and says so. A refused copy shows nothing. */
export async function copyText(text: unknown, toast = '内容已复制'): Promise<void> {
  const copied = String(text ?? '').replace(/`([^`]*)`/g, (_, marked: string) => `\`${marked.trim()}\``)
  if (!copied) return
  try {
    await writeClipboard(copied)
  } catch {
    return
  }
  vibrateShortly()
  feedback.toast(toast)
}
