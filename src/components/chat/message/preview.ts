import type { InjectionKey } from 'vue'
import { chat, type ImMessage, type MediaMessageBody } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { toText } from '@/services/values/fields'
import { previewImages } from '@/shell/media/preview'
import { topPage } from '@/shell/pages/stack'
import { bodyOf } from './messageBody'

/** Whoever lists messages provides them here, so that one can swipe from picture to picture. */
export const neighbours: InjectionKey<() => readonly ImMessage[]> = Symbol('neighbours')

/** To each side: every picture has to be asked for before the first one shows. */
const reach = 20

/** Shows the picture of a message over the whole screen, with those around it. */
export async function previewMessages(msg: ImMessage, others: readonly ImMessage[]): Promise<void> {
  const pictures = others.filter(({ type }) => type === 'image')
  const index = pictures.indexOf(msg)
  const shown = index < 0 ? [msg] : pictures.slice(Math.max(0, index - reach), index + reach + 1)
  const page = topPage()
  const urls = await Promise.all(shown.map((message) => addressOf(message).catch(() => '')))
  if (topPage() !== page) return
  const current = urls[shown.indexOf(msg)]
  if (!current) return feedback.toast('图片加载失败，请检查网络后重试')
  await previewImages({ urls: urls.filter(Boolean), current })
}

const addressOf = async (msg: ImMessage) => chat.files.urlOf(toText(bodyOf<MediaMessageBody>(msg).url))
