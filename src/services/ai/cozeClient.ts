import { currentMemberId } from '@/services/profile/memberId'
import { fieldsOf, firstPresent, firstText, parseJson, toText, type Fields, type Id } from '@/services/values/fields'
import { settings } from '@/settings'
import { isTimeout } from '@/shell/errors'
import { uploadFile } from '@/shell/upload'
import { aiConfigApi, readAiConfig, type AiConfig } from './api'
import {
  aiReplyTimeoutMessage,
  ExpiredTokenError,
  refusal,
  requestBotApi,
  requestWithTimeout,
  UnansweredError,
  type BotAnswer,
  type BotChat,
  type BotRequest,
} from './botApi'
import type { BotMessage } from './replies'

export type BotConversation = Fields<{ id: Id; name: string; created_at: number; updated_at: number }>

/** How long the bot may think about a question, in milliseconds. */
const patience = 150_000
const pollPause = 1000
/**
 * Milliseconds past the deadline. No call takes so long: the phone must have slept. The bot may have answered in that
 * time, so it is asked a little longer.
 */
const shortestSleep = 2000
const patienceAfterSleep = 10_000
const longestTranscription = 120_000

const userIdOf = (memberId?: Id) => `tavlo_${firstPresent(memberId) ?? 'guest'}`

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

async function ifAnswered<T>(call: () => Promise<T>): Promise<T | undefined> {
  try {
    return await call()
  } catch (error) {
    if (error instanceof UnansweredError) return undefined
    throw error
  }
}

/** Talks to the bot for one member, in one conversation at a time. Its failures are texts for members. */
export class AiBotClient {
  token: string
  readonly botId: string
  readonly userId: string
  /** The one that the next question continues; "" begins a new one. */
  conversationId = ''

  constructor({ token, botId, userId }: Partial<AiConfig> & { userId?: Id }) {
    this.token = token ?? ''
    this.botId = botId ?? ''
    this.userId = userIdOf(userId)
  }

  ensureReady(): void {
    if (!this.token || !this.botId) throw new Error('AI 服务配置不完整，请稍后重试')
  }

  async createConversation(name: string, deadline?: number): Promise<string> {
    const { data } = await this.call<Fields<{ id: Id }>>('/v1/conversation/create', {
      method: 'POST',
      data: { bot_id: this.botId, name: name || '新对话' },
      deadline,
    })
    if (!data?.id) throw new Error('AI 会话创建失败')
    return (this.conversationId = toText(data.id))
  }

  async listConversations(page = 1): Promise<BotAnswer<{ conversations?: BotConversation[] | null }>> {
    const bot = encodeURIComponent(this.botId)
    return this.call(`/v1/conversations?bot_id=${bot}&page_num=${page}&page_size=50&connector_id=1024`)
  }

  /** Reads a conversation and continues it; the one before stays when that fails. */
  async loadConversation(id: Id): Promise<BotAnswer<BotMessage[]>> {
    this.ensureReady()
    const wanted = toText(id)
    if (!wanted) throw new Error('缺少历史会话参数')
    const answer = await this.call<BotMessage[]>(
      `/v1/conversation/message/list?conversation_id=${encodeURIComponent(wanted)}`,
      { method: 'POST' },
    )
    this.conversationId = wanted
    return answer
  }

  /** The next question begins a new one if this was continued. */
  async deleteConversation(id: Id): Promise<BotAnswer> {
    const answer = await this.call(`/v1/conversations/${encodeURIComponent(id)}`, { method: 'DELETE' })
    if (this.conversationId === toText(id)) this.conversationId = ''
    return answer
  }

  /** Answers all messages that the bot has to say to the question. */
  async sendText(text: string): Promise<BotAnswer<BotMessage[]>> {
    this.ensureReady()
    const question = toText(text).trim()
    if (!question) throw new Error('请输入消息')
    const deadline = Date.now() + patience
    if (!this.conversationId) await this.createConversation(question, deadline)
    const { data } = await this.call<BotChat>(`/v3/chat?conversation_id=${encodeURIComponent(this.conversationId)}`, {
      method: 'POST',
      data: this.questionBody(question),
      deadline,
      chatStage: 'create',
    })
    if (!data?.id) throw new Error('AI 对话创建失败')
    return this.awaitReply(data.id, data.status, deadline)
  }

  async loadChatMessages(chatId: Id, deadline?: number): Promise<BotAnswer<BotMessage[]>> {
    return this.call(`/v3/chat/message/list?${this.chatQuery(chatId)}`, { deadline })
  }

  /** Writes down what was said in a recording. */
  async transcribe(filePath: string): Promise<string> {
    this.ensureReady()
    if (!filePath) throw new Error('录音文件不存在')
    const listen = () => this.withToken((token) => transcribe(filePath, token))
    try {
      return await listen()
    } catch (error) {
      if (!(error instanceof UnansweredError) || isTimeout(error.cause)) throw error
    }
    // The connection broke, as on phones that are put away: sends the recording once more.
    await wait(pollPause)
    return listen()
  }

  /** The bot goes on with the question, whatever becomes of our calls: only time ends the wait for it. */
  private async awaitReply(chatId: Id, status: BotChat['status'], deadline: number): Promise<BotAnswer<BotMessage[]>> {
    let isComplete = status === 'completed'
    const look = async () => {
      isComplete ||= await this.isAnswered(chatId, deadline)
      return isComplete ? this.loadChatMessages(chatId, deadline) : undefined
    }
    let reply = isComplete ? await ifAnswered(look) : undefined
    while (!reply) {
      const lateness = Date.now() - deadline
      if (lateness >= shortestSleep) deadline = Date.now() + patienceAfterSleep
      else if (lateness >= 0) throw new Error(aiReplyTimeoutMessage)
      await wait(Math.min(pollPause, deadline - Date.now()))
      reply = await ifAnswered(look)
    }
    return reply
  }

  private async isAnswered(chatId: Id, deadline: number): Promise<boolean> {
    const path = `/v3/chat/retrieve?${this.chatQuery(chatId)}`
    const { data } = await this.call<BotChat>(path, { deadline, chatStage: 'retrieve' })
    return data?.status === 'completed'
  }

  private questionBody(content: string) {
    return {
      bot_id: this.botId,
      user_id: this.userId,
      stream: false,
      auto_save_history: true,
      enable_card: false,
      additional_messages: [{ role: 'user', type: 'question', content_type: 'text', content }],
    }
  }

  private chatQuery(chatId: Id): string {
    return `conversation_id=${encodeURIComponent(this.conversationId)}&chat_id=${encodeURIComponent(chatId)}`
  }

  private async call<T>(path: string, request: Omit<BotRequest, 'url' | 'token'> = {}): Promise<BotAnswer<T>> {
    this.ensureReady()
    return this.withToken((token) => requestBotApi<T>({ ...request, url: settings.botApiBase + path, token }))
  }

  /** A page can be open for longer than its token holds. The next one belongs to whoever is signed in by now. */
  private async withToken<T>(send: (token: string) => Promise<T>): Promise<T> {
    try {
      return await send(this.token)
    } catch (error) {
      if (!(error instanceof ExpiredTokenError)) throw error
      const { token } = readAiConfig((await aiConfigApi.token()).data)
      if (!token || userIdOf(currentMemberId()) !== this.userId) throw error
      this.token = token
      return send(token)
    }
  }
}

async function transcribe(filePath: string, token: string): Promise<string> {
  const { statusCode, data: answer } = await requestWithTimeout(
    uploadFile,
    {
      url: `${settings.botApiBase}/v1/audio/transcriptions`,
      filePath,
      name: 'file',
      headers: { Authorization: `Bearer ${token}` },
    },
    { timeout: longestTranscription, timeoutMessage: '语音识别超时，请重试', failureMessage: '语音上传失败' },
  )
  const { code, msg, message, data } = fieldsOf(typeof answer === 'string' ? parseJson(answer) : answer)
  if (Number(code) !== 0) throw refusal(statusCode, firstText(msg, message) ?? '语音识别失败')
  const { text, content, result } = fieldsOf(data)
  return toText(firstPresent(text, content, result))
}
