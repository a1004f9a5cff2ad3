import { feedback } from '@/services/feedback/feedback'
import { openExternalLink } from '@/shell/externalLink'

interface LinkPart {
  text: string
  /** Where it leads; none for plain text. */
  url?: string
}

/** Chinese texts go on right behind an address, so it ends with the letters that addresses are written in. */
const address = /(?:https?:\/\/|www\.)[\w\-.~:/?#[\]@!$&'()*+,;=%]*[\w\-~/#&=+%]/gi

/** Parts a text at its web addresses. */
export function splitLinks(text: string): LinkPart[] {
  const parts: LinkPart[] = []
  let end = 0
  for (const { 0: found, index } of text.matchAll(address)) {
    const url = /^www/i.test(found) ? `https://${found}` : found
    parts.push({ text: text.slice(end, index) }, { text: found, url })
    end = index + found.length
  }
  parts.push({ text: text.slice(end) })
  return parts.filter((part) => part.text)
}

export async function openLink(url: string): Promise<void> {
  try {
    await openExternalLink(url)
  } catch (error) {
    feedback.failure(error, '网页打开失败，请重试')
  }
}
