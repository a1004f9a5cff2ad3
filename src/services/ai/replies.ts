import { formatLocalTime } from '@/services/values/dates'
import { fieldsOf, firstPresent, parseJson, toText, type Fields, type Id } from '@/services/values/fields'

/** One of what a question and its answer consist of on the bot platform. */
export type BotMessage = Fields<{
  id: Id
  chatItemId: Id
  /** "question", "answer", "tool_response" and "follow_up" are shown. */
  type: string
  content: string
  created_at: Id
  createdAt: Id
}>

/** Someone whom the bot recommends; a label that the app doesn't know keeps its own name. */
export interface RecommendedContact {
  /** The message that named them. */
  chatItemId: string
  userId?: string
  name?: string
  companyName?: string
  position?: string
  industry?: string
  scopeBusiness?: string
  province?: string
  city?: string
  regional?: string
  address?: string
  reason?: string
  /** Address of a picture. */
  icon?: string
  [label: string]: string | undefined
}

interface ViewItem {
  id: string
  sender: 'user' | 'ai'
  /** As shown; "" when unknown. */
  createdAt: string
}

export interface AiTextItem extends ViewItem {
  type: 'text'
  content: string
}

interface AiContactItem extends ViewItem {
  type: 'contact'
  contact: RecommendedContact
}

/** What the bot says: people below a title or, without any, a text that is typed out. */
export interface AiDemandItem extends ViewItem {
  type: 'demand'
  title: string
  contacts: RecommendedContact[]
  content: string
  /** As far as it is typed. */
  displayContent: string
  isTyping: boolean
}

interface AiFollowUpItem extends Omit<ViewItem, 'createdAt'> {
  type: 'follow-up'
  suggestions: { text: string; id: string }[]
}

export type AiViewItem = AiTextItem | AiContactItem | AiDemandItem | AiFollowUpItem

const labelFields: Record<string, string> = {
  编号: 'userId',
  姓名: 'name',
  公司名称: 'companyName',
  职位: 'position',
  行业: 'industry',
  营业范围: 'scopeBusiness',
  所在省份: 'province',
  所在城市: 'city',
  所在区域: 'regional',
  详细地址: 'address',
  推荐原因: 'reason',
  头像: 'icon',
}

/** A label can hold blanks: "职 位". */
const knownLabel = Object.keys(labelFields)
  .map((label) => [...label].join('\\s*'))
  .join('|')
/** A value can begin on the line after its label, unless that line is the next pair. */
const pairs = new RegExp(`^([^:\\r\\n]*[^:\\s])\\s*:(?!\\s*[\\r\\n]\\s*(?:${knownLabel})\\s*:)\\s*(.+)`, 'gm')

/** Reads lines of "label: value"; nobody without a name and a company. */
export function parseRecommendedContact(text: unknown, chatItemId: unknown = ''): RecommendedContact | null {
  if (typeof text !== 'string') return null
  const contact: RecommendedContact = { chatItemId: toText(chatItemId) }
  for (const [, label = '', value = ''] of text.matchAll(pairs)) {
    const name = label.replaceAll(/\s/g, '')
    contact[labelFields[name] ?? name] = value.trim()
  }
  return contact.name && contact.companyName ? contact : null
}

/** The bot escapes quotes in places where JSON has none. */
export function parseJsonArray(value: unknown): unknown[] {
  if (Array.isArray(value)) return value
  if (typeof value !== 'string') return []
  const list = parseJson(value) ?? parseJson(value.replaceAll('\\"', '"'))
  return Array.isArray(list) ? list : []
}

/** Turns all messages into what the page shows: questions first, then people, answers and suggestions. */
export function buildAiMessageItems(messageList: unknown): AiViewItem[] {
  const messages = messagesOf(messageList).filter(({ content }) => !['', '[]'].includes(toText(content)))
  const ofType = (wanted: string) => messages.filter(({ type }) => type === wanted)
  return [
    ...ofType('question').map((message) => textItem(message, 'user')),
    ...ofType('tool_response').flatMap(foundItems),
    ...ofType('answer').map(answerItem),
    ...followUpItems(ofType('follow_up')),
  ]
}

/** The platform wraps its messages differently from call to call. */
export function messagesOf(list: unknown): BotMessage[] {
  const { data } = fieldsOf(list)
  const messages = [list, data, fieldsOf(data).data].find(Array.isArray) ?? []
  return messages.map(fieldsOf)
}

const commonFields = (message: BotMessage) => ({
  id: aiMessageId(toText(message.type), message),
  createdAt: formatAiTime(firstPresent(message.created_at, message.createdAt)),
})

function textItem(message: BotMessage, sender: AiTextItem['sender']): AiTextItem {
  return { ...commonFields(message), type: 'text', sender, content: toText(message.content) }
}

/** Whom the bot's search has found, or what else it says. */
function foundItems(message: BotMessage): AiViewItem[] {
  const common = commonFields(message)
  const contacts = contactsIn(message.content, message)
  if (!contacts.length) return [textItem(message, 'ai')]
  return contacts.map((contact, index) => ({
    ...common,
    id: `${common.id}-${index}`,
    type: 'contact',
    sender: 'ai',
    contact,
  }))
}

function answerItem(message: BotMessage): AiDemandItem {
  const content = toText(message.content)
  const [list] = /\[[^]*\]/.exec(content) ?? []
  return {
    ...commonFields(message),
    type: 'demand',
    sender: 'ai',
    title: aiDemandTitle(content),
    contacts: contactsIn(list, message),
    content,
    displayContent: content,
    isTyping: false,
  }
}

function followUpItems(messages: BotMessage[]): AiFollowUpItem[] {
  if (!messages.length) return []
  const suggestions = messages.map((message) => ({ text: toText(message.content), id: commonFields(message).id }))
  const ids = suggestions.map(({ id }) => id).join('-')
  return [{ id: `follow-up-${ids}`, type: 'follow-up', sender: 'ai', suggestions }]
}

const contactsIn = (list: unknown, { id }: BotMessage) =>
  parseJsonArray(list).flatMap((text) => parseRecommendedContact(text, id) ?? [])

/** What the bot says that it looked for. */
export function aiDemandTitle(text: unknown): string {
  const after = (phrase: string) => new RegExp(`${phrase}([^"。，]+)`).exec(toText(text))?.[1]?.trim()
  const offered = after('我可以为你推荐一些')
  return offered === undefined ? (after('我将你的需求转化为：') ?? '我为您推荐的人脉') : `推荐${offered}`
}

export function aiMessageId(type: string, { id, chatItemId }: BotMessage): string {
  const random = Math.random().toString(36).slice(2, 8).padEnd(6, '0')
  return toText(firstPresent(id, chatItemId, `${type}-${Date.now()}-${random}`))
}

const lastSecond = 9_999_999_999

/** "2024/03/01 08:05" by the phone's clock, of seconds or milliseconds; what is no number stays as it came. */
export function formatAiTime(value: unknown): string {
  const number = Number(value ?? 0)
  if (number === 0) return ''
  const date = new Date(number > lastSecond ? number : number * 1000)
  if (Number.isNaN(date.getTime())) return toText(value)
  return formatLocalTime(date).slice(0, 16).replaceAll('-', '/')
}

export function aiGreetingMessage(text?: string | null): AiTextItem {
  return {
    id: `guide-${Date.now()}`,
    type: 'text',
    sender: 'ai',
    content: text || '你好，我是AI助手，有什么可以帮您？',
    createdAt: '',
  }
}
