import { reactive, toRaw } from 'vue'
import { messageStates, type GroupMember, type ImConversation, type ImMessage, type ImUser, type ImUserId } from '@/chat'
import type { ChatSource } from '@/components/chat/useChat'

const minute = 60_000
const pageSize = 40
const memberCount = 500
/** Some messages answer the one so many before them. */
const answeredBefore = 30
const families = '王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗'
const givenNames = ['伟', '芳', '建国', '秀英', '敏', '静', '志强', '丽', '磊', '洋', '晓燕', '子涵']
const sentences = [
  '好的',
  '收到，谢谢！',
  '周五下午三点在会展中心见，您看方便吗？',
  '我把方案又改了一遍，主要是交付时间和付款方式两处。您先看看，有问题随时说，我们这边都可以再商量。',
  '报价单发您邮箱了',
  '上次您提到的那家供应商我联系过了：产能没有问题，样品下周二寄出。他们希望先签一个框架协议，具体的量按季度确认。' +
    '合同模板我让法务看过，有两条要改，改完我再发您。另外物流这一块，他们可以送到佛山的仓库，运费由他们承担。',
  '😄',
  '没问题，那就这么定了',
]

const userId = (index: number) => `user-${index}` as ImUserId
const people = Array.from({ length: memberCount }, (_, index): ImUser => {
  const nickname = families[index % families.length]! + givenNames[(index * 7) % givenNames.length]!
  return { _id: userId(index), nickname, avatar_file: null }
})

/** The same for each index, so that everybody sees the same conversation. */
const pick = (index: number, choices: number) => ((index * 7919) ^ (index >> 3)) % choices

function writeMessage(index: number, total: number, isGroup: boolean): ImMessage {
  const from_uid = userId(pick(index, isGroup ? 6 : 2))
  const time = Date.now() - (total - index) * 3 * minute - pick(index, 4) * minute
  return {
    _id: `message-${index}`,
    client_id: `client-${index}`,
    conversation_id: 'sample',
    from_uid,
    type: 'text',
    body: sentences[pick(index, sentences.length)],
    about_msg_id: index % 9 === 4 && index > answeredBefore ? `message-${index - answeredBefore}` : undefined,
    client_create_time: time,
    create_time: time,
    state: messageStates.sent,
  }
}

/** A conversation of so many messages, of which some are loaded at once. The member is "user-0". */
export function sampleChat({ total, loaded, isGroup }: { total: number; loaded: number; isGroup: boolean }) {
  const all = Array.from({ length: total }, (_, index) => writeMessage(index, total, isGroup))
  const state = reactive({ messages: [] as ImMessage[] })
  let first = total

  function load(count: number): void {
    const from = Math.max(0, first - count)
    state.messages = [...all.slice(from, first), ...toRaw(state.messages)]
    first = from
  }

  const msg: ImConversation['msg'] = {
    get loaded() {
      return state.messages
    },
    get hasOlder() {
      return state.messages.length > 0 && first > 0
    },
    async start() {
      if (!state.messages.length) load(loaded)
    },
    async loadOlder() {
      await new Promise((resolve) => setTimeout(resolve, 150))
      load(pageSize)
    },
    add(message) {
      state.messages.push(message)
      return state.messages.at(-1)!
    },
    find: (id) => {
      const index = toRaw(state.messages).findIndex(({ _id }) => _id === id)
      return state.messages[index]
    },
    remove: (message) => (state.messages = state.messages.filter((other) => other !== message)),
  }

  const source = {
    state: { currentUser: people[0]!, isConnected: true, unreadCount: 0, currentConversationId: 'sample' },
    users: { find: (id: ImUserId) => people.find(({ _id }) => _id === id) },
    messages: { noteOf: ({ type, body }: ImMessage) => (type === 'text' ? String(body) : '[消息]') },
    groups: {
      async members(group_id: string, { skip = 0, limit, keyword = '' }: { skip?: number; limit: number; keyword?: string }) {
        const found = people.filter(({ nickname }) => nickname.includes(keyword)).slice(skip, skip + limit)
        return found.map((user): GroupMember => ({ _id: user._id, group_id, user, role: 0, active_time: 0 }))
      },
    },
  } as unknown as ChatSource

  let received = total
  function receive(change: Partial<ImMessage> = {}): ImMessage {
    const index = received++
    const time = Date.now()
    const message = { ...writeMessage(index, total, isGroup), create_time: time, client_create_time: time }
    return msg.add({ ...message, about_msg_id: undefined, from_uid: userId(1), ...change })
  }

  const conversation = { id: 'sample', group_id: isGroup ? 'sample' : undefined, msg } as ImConversation
  return { conversation, source, receive, member: people[0]!._id }
}
