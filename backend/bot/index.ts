/*
 * Plays the bot platform on which members hold conversations with the assistant. A token check
 * guards all routes under /bot, and callerOf then finds the member from that same token.
 * Conversations and questions live in the world; conversationOf and questionOf are the way to
 * reach a single one, and refuse what is not the caller's. Replies are handed over with the
 * question but withheld until isAnswered agrees, so phones have to ask again for them.
 */
import { getCookie } from 'hono/cookie'
import { tokenOf, type Backend, type Call } from '../api/context'
import { bodyOf, isRecord, listOf, textOf } from '../api/fields'
import { meetTrouble } from '../local/trouble'
import { Refusal } from '../refusal'
import {
  assistantUser,
  beginConversation,
  isAnswered,
  putQuestion,
  type AssistantConversation,
  type AssistantQuestion,
} from '../world/assistant'
import type { Member } from '../world/member'
import { repliesTo } from './replies'

export const botId = 'tavlo-assistant'

/**
 * Records carry whole seconds while the world counts milliseconds; 1999 becomes 1.
 */
const seconds = (milliseconds: number) => Math.floor(milliseconds / 1000)

/** The platform of the AI assistant's bot, which the phones talk to themselves. */
export function botPlatform(app: Backend): void {
  // Handlers run in the order in which they are registered, so this and the token check must stay
  // above the routes.
  app.use('/bot/*', meetTrouble())
  app.use('/bot/*', async (c, next) => {
    // The routes rely on this check: callerOf asserts that a member exists, which holds only
    // because calls without a valid token end here.
    if (assistantUser(c.var.world, tokenOf(c))) return next()
    // By the status, phones know that they need a new token.
    return c.json({ code: 4100, msg: 'AI 服务授权已过期，请重新打开页面' }, 401)
  })

  app.post('/bot/v1/conversation/create', async (c) => {
    const member = callerOf(c)
    const { bot_id, name } = await bodyOf(c)
    checkBot(bot_id)
    return answer(c, conversationRecord(beginConversation(c.var.world, member, textOf(name))))
  })

  app.get('/bot/v1/conversations', (c) => {
    const { id } = callerOf(c)
    const { bot_id, page_num, page_size } = c.req.query()
    checkBot(bot_id)
    const own = c.var.world.assistantConversations
      .where(({ member_id }) => member_id === id)
      .sort((one, other) => other.updated_at - one.updated_at)
    // A missing, non-numeric or zero value falls back to page 1 and size 50. Page 2 then covers
    // rows 50 to 99, and has_more is true from 101 rows on.
    const [page, size] = [Number(page_num) || 1, Number(page_size) || 50]
    const conversations = own.slice((page - 1) * size, page * size).map(conversationRecord)
    return answer(c, { conversations, has_more: own.length > page * size })
  })

  app.delete('/bot/v1/conversations/:id', (c) => {
    // Refuses a foreign conversation before anything is removed. The id used below is the stored
    // one, not the text from the path.
    const { id } = conversationOf(c, c.req.param('id'))
    const { assistantConversations, assistantQuestions } = c.var.world
    // The questions go along with their conversation, or they would stay in the world with nothing
    // to reach them by.
    assistantQuestions.remove(({ conversation_id }) => conversation_id === id)
    assistantConversations.remove((conversation) => conversation.id === id)
    return answer(c, {})
  })

  app.post('/bot/v1/conversation/message/list', (c) => {
    const { id } = conversationOf(c)
    const questions = c.var.world.assistantQuestions.where(({ conversation_id }) => conversation_id === id)
    // Each question is followed by its own replies; one that is not answered yet adds only itself.
    return answer(
      c,
      questions.flatMap((question) => [questionRecord(question), ...replyRecords(c, question)]),
    )
  })

  app.post('/bot/v3/chat', async (c) => {
    const conversation = conversationOf(c)
    const { bot_id, additional_messages } = await bodyOf(c)
    checkBot(bot_id)
    // Only the first entry that is an object is read, and any further messages are ignored. With
    // none at all, the text is empty and the call is refused below.
    const [message] = listOf(additional_messages).filter(isRecord)
    const text = textOf(message?.content)
    if (!text) throw new Refusal('请输入消息')
    const { world } = c.var
    // The replies are worked out now, from the world as it is at the time of asking. The phone
    // gets only the state of the chat and fetches the replies later.
    return answer(c, chatRecord(c, putQuestion(world, conversation, text, repliesTo(world, callerOf(c), text))))
  })

  app.get('/bot/v3/chat/retrieve', (c) => answer(c, chatRecord(c, questionOf(c))))

  app.get('/bot/v3/chat/message/list', (c) => answer(c, replyRecords(c, questionOf(c))))

  app.post('/bot/v1/audio/transcriptions', async (c) => {
    const file = (await c.req.formData()).get('file')
    if (!(file instanceof File)) throw new Refusal('请上传录音')
    // Judged by the first bytes, so neither the file's name nor its declared type matters.
    if (!isMp3(new Uint8Array(await file.arrayBuffer()))) throw new Refusal('录音格式不支持')
    return answer(c, { text: heard(c) })
  })
}

/**
 * The envelope of a successful call: code 0, with the request's id as logid.
 */
const answer = (c: Call, data: unknown) => c.json({ code: 0, msg: '', data, detail: { logid: c.var.requestId } })

/** Whose token it is decides alone; the user that a phone names could be anybody. */
const callerOf = (c: Call): Member => assistantUser(c.var.world, tokenOf(c))!

function checkBot(id: unknown): void {
  if (id !== botId) throw new Refusal('机器人不存在', 4200)
}

/**
 * The id comes from the query unless the caller passes one, as the deletion does with its path. A
 * missing conversation and somebody else's get the same refusal, so the answer does not tell which
 * ids exist.
 */
function conversationOf(c: Call, id = c.req.query('conversation_id')): AssistantConversation {
  const { id: member_id } = callerOf(c)
  const conversation = c.var.world.assistantConversations.get(id)
  if (conversation?.member_id !== member_id) throw new Refusal('对话不存在', 4200)
  return conversation
}

/**
 * Checks in two steps: the conversation must be the caller's, and the question must belong to it.
 * A chat_id from another conversation is refused even if that one is the caller's too.
 */
function questionOf(c: Call): AssistantQuestion {
  const conversation = conversationOf(c)
  const question = c.var.world.assistantQuestions.get(c.req.query('chat_id'))
  if (question?.conversation_id !== conversation.id) throw new Refusal('对话不存在', 4200)
  return question
}

const conversationRecord = ({ id, name, created_at, updated_at }: AssistantConversation) => ({
  id: String(id),
  name,
  created_at: seconds(created_at),
  updated_at: seconds(updated_at),
})

/**
 * The status is worked out anew for each record, so nothing has to mark a chat as completed.
 */
const chatRecord = (c: Call, question: AssistantQuestion) => ({
  id: String(question.id),
  conversation_id: String(question.conversation_id),
  status: isAnswered(c.var.world, question) ? 'completed' : 'in_progress',
  created_at: seconds(question.asked_at),
})

/**
 * The suffix keeps this id apart from those of the replies: question 7 gives "7-question", its
 * replies "7-0", "7-1" and so on.
 */
const questionRecord = ({ id, text, asked_at }: AssistantQuestion) => ({
  id: `${id}-question`,
  type: 'question',
  content: text,
  created_at: seconds(asked_at),
})

/**
 * An empty list means that the answer is not ready yet; this check is what keeps the stored
 * replies from showing early.
 */
function replyRecords(c: Call, question: AssistantQuestion) {
  if (!isAnswered(c.var.world, question)) return []
  return question.replies.map(({ type, content }, index) => ({
    id: `${question.id}-${index}`,
    type,
    content,
    created_at: seconds(question.answered_at),
  }))
}

/**
 * Accepts a leading ID3 tag or a frame header, whose first eleven bits are all set: 0xff 0xfb
 * passes, 0xff 0x1f does not. Missing bytes count as 0, so an empty or very short file is simply
 * no MP3.
 */
const isMp3 = ([first = 0, second = 0, third = 0]: Uint8Array) =>
  String.fromCharCode(first, second, third) === 'ID3' || (first === 0xff && second >= 0xe0)

/** Nobody here understands speech: the phone tells what it pretends that was said. */
function heard(c: Call): string {
  // An empty cookie also leads to the default question, which is why silence needs a word of its
  // own, "none".
  const speech = getCookie(c, 'speech') || '谁做餐饮供应链？'
  return speech === 'none' ? '' : speech
}
