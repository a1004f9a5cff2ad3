import { extensionOf } from '@/services/im/files/upload'
import { beginningOf, textDisplayWidth } from '@/services/values/texts'
import { signsOf } from '@/shell/signs'

export interface FileKind {
  label: string
  color: string
}

const kinds: [endings: string[], FileKind][] = [
  [['pdf'], { label: 'PDF', color: '#e5484d' }],
  [['doc', 'docx', 'pages', 'wps'], { label: 'W', color: '#2f6fdb' }],
  [['xls', 'xlsx', 'csv', 'numbers', 'et'], { label: 'X', color: '#12a579' }],
  [['ppt', 'pptx', 'key', 'dps'], { label: 'P', color: '#f0713a' }],
  [['zip', 'rar', '7z', 'gz', 'tar'], { label: 'ZIP', color: '#e09a0b' }],
  [['txt', 'md', 'rtf', 'log'], { label: 'TXT', color: '#667085' }],
  [['mp3', 'm4a', 'wav', 'aac', 'flac'], { label: '♪', color: '#8e5bd9' }],
  [['mp4', 'mov', 'avi', 'mkv', 'webm'], { label: '▶', color: '#8e5bd9' }],
  [['jpg', 'jpeg', 'png', 'gif', 'webp', 'heic', 'bmp', 'svg'], { label: 'IMG', color: '#12a579' }],
]
const unknownKind: FileKind = { label: '?', color: '#98a2b3' }

export function fileKind(name: string): FileKind {
  const ending = extensionOf(name, '').toLowerCase()
  return kinds.find(([endings]) => endings.includes(ending))?.[1] ?? unknownKind
}

/** Leaves out the middle of a long name: its end tells what it is. */
export function shortName(name: string): string {
  if (textDisplayWidth(name) <= 40) return name
  return `${beginningOf(name, 28)}…${signsOf(name).slice(-8).join('')}`
}
