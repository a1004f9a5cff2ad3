import type { ChatInputContent, ImUserId, RichNode, RichValue } from '@/chat'
import { htmlOf, isMention, parseHtml, textOf, writtenNodes } from '@/shell/richText/nodes'
import { uploadToChat } from './uploadToChat'

/** Text alone is a plain text; mentions, pictures and links make it more. */
export function contentOf(nodes: readonly RichNode[]): ChatInputContent {
  const text = textOf(nodes).trim()
  if (nodes.every((node) => node.type === 'text' || node.name === 'br')) return text
  return { html: htmlOf(nodes), text, aboutUserIds: nodes.filter(isMention).map(userIn) }
}

function userIn(mention: RichNode): ImUserId {
  return (mention.type === 'text' ? '' : mention.attrs!.user_id) as ImUserId
}

export function nodesOf(content: ChatInputContent | readonly RichNode[]): RichNode[] {
  if (typeof content === 'string') return writtenNodes([{ type: 'text', text: content }])
  return writtenNodes('html' in content ? parseHtml(content.html) : content)
}

export function isSameContent(one: ChatInputContent, other: ChatInputContent): boolean {
  const [first, second] = [one, other].map((content) => (typeof content === 'string' ? content : content.html))
  return typeof one === typeof other && first === second
}

/** For a message: its body, and what brings the body's pictures from this phone into the cloud. */
export function getHtmlArray({ html }: RichValue): {
  data: RichNode[]
  uploadImg: typeof uploadPictures
} {
  return { data: writtenNodes(parseHtml(html)), uploadImg: uploadPictures }
}

/** Those that are there already stay, so it can be tried again. `onUploaded` gets the path of each that has come there. */
async function uploadPictures(body: RichNode[], onUploaded?: (path: string) => void): Promise<void> {
  await Promise.all(
    body.map(async (node) => {
      const attrs = node.type === 'text' ? undefined : node.attrs
      const path = attrs?.src
      if (!path?.startsWith('blob:')) return
      attrs!.src = await uploadToChat(path)
      onUploaded?.(path)
    }),
  )
}
