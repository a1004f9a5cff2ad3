import { receivedNodes } from '@/shell/richText/received'
import { cutText } from '@/shell/signs'
import type { RichNode } from './types'

const notes = new Map([
  ['image', '[图片]'],
  ['video', '[视频]'],
  ['sound', '[语音]'],
  ['file', '[文件]'],
  ['location', '[位置]'],
  ['business-card', '[名片]'],
  ['userinfo-card', '[名片]'],
  ['goods-card', '[商品]'],
  ['history', '[聊天记录]'],
  ['code', '[代码]'],
  ['order', '[订单]'],
  ['pay-notify', '[支付通知]'],
  ['chat-confirm', '[聊天确认]'],
])

/** A message in a few words, for rows and pushes. The cloud writes its rows with the same ones. */
export function noteOf({ type, body }: { type: string; body: unknown }): string {
  if (type === 'text') return inOneLine(typeof body === 'object' ? '' : String(body ?? ''))
  if (type === 'rich-text') return inOneLine(receivedNodes(body).map(textOf).join(''))
  return notes.get(type) ?? '[消息]'
}

/** Longer than any row. */
const longestNote = 100

function inOneLine(text: string): string {
  return cutText(cutText(text, longestNote * 2).replace(/\s+/g, ' ').trim(), longestNote)
}

function textOf(node: RichNode): string {
  if (node.type === 'text') return node.text
  if (node.name === 'img') return '[图片]'
  return (node.children ?? []).map(textOf).join('')
}
