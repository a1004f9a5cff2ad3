import type { ContentDetail } from '@/services/feed/detail'
import { resolveRichTextImages } from '@/services/media/contentImages'
import { fitRichTextImages } from '@/services/media/richTexts'
import { isPlainText, splitTopics } from '@/services/values/texts'

type Texts = Pick<ContentDetail, 'rawHtml' | 'plainContent'>

/** The text without its markup, where that loses nothing: topics are links in it. */
export function plainTextOf({ rawHtml, plainContent }: Texts): string {
  if (isPlainText(rawHtml)) return plainContent
  const hasMedia = /<(img|image|video|audio|iframe)[\s/>]/i.test(rawHtml)
  return !hasMedia && splitTopics(plainContent).some(({ topic }) => topic) ? plainContent : ''
}

/** Its links lead nowhere. */
export function richTextOf({ rawHtml }: Texts): string {
  const unlinked = rawHtml.replace(/<(\/?)a(?=[\s/>])/gi, '<$1span')
  return resolveRichTextImages(fitRichTextImages(unlinked))
}
