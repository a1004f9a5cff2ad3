import { messagesOf, type BotMessage } from '@/services/ai/replies'
import { firstPresent } from '@/services/values/fields'

const timeOf = (message?: BotMessage) => Number(firstPresent(message?.created_at, message?.createdAt) ?? NaN)

/** A conversation as questions, each with its answer; the platform may list the newest message first. */
export function turnsOf(messageList: unknown): BotMessage[][] {
  const messages = messagesOf(messageList)
  if (timeOf(messages[0]) > timeOf(messages.at(-1))) messages.reverse()
  const turns: BotMessage[][] = [[]]
  for (const message of messages) {
    if (message.type === 'question') turns.push([])
    turns.at(-1)!.push(message)
  }
  return turns
}
