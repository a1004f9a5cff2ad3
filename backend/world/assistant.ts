import { randomUUID } from 'node:crypto'
import type { Member } from './member'
import { day, second } from './time'
import type { World } from './world'

/** A talk with the AI assistant, as its platform keeps it. Times are in milliseconds. */
export interface AssistantConversation {
  id: number
  member_id: number
  name: string
  created_at: number
  updated_at: number
}

export interface AssistantReply {
  /** What the bot's search has found, what it says itself, or what the member may want to ask next. */
  type: 'tool_response' | 'answer' | 'follow_up'
  content: string
}

export interface AssistantQuestion {
  id: number
  member_id: number
  conversation_id: number
  text: string
  asked_at: number
  /** The replies can be read from then on. */
  answered_at: number
  replies: AssistantReply[]
}

/** Lets a phone talk to the bot platform in a member's name. */
export interface AssistantToken {
  member_id: number
  expires_at: number
}

const thinkingTime = 3 * second

export function openAssistantToken({ assistantTokens, now }: World, { id }: Member): string {
  const token = randomUUID()
  assistantTokens.set(token, { member_id: id, expires_at: now() + day })
  return token
}

export function assistantUser({ assistantTokens, members, now }: World, token: string): Member | undefined {
  const held = assistantTokens.get(token)
  return held && held.expires_at > now() ? members.get(held.member_id) : undefined
}

export function beginConversation(world: World, { id }: Member, name: string, at = world.now()): AssistantConversation {
  return world.assistantConversations.add({ member_id: id, name, created_at: at, updated_at: at })
}

export function putQuestion(
  world: World,
  conversation: AssistantConversation,
  text: string,
  replies: AssistantReply[],
  at = world.now(),
): AssistantQuestion {
  conversation.updated_at = at
  const { id: conversation_id, member_id } = conversation
  const answered_at = at + thinkingTime
  return world.assistantQuestions.add({ member_id, conversation_id, text, asked_at: at, answered_at, replies })
}

export const isAnswered = ({ now }: World, { answered_at }: AssistantQuestion) => answered_at <= now()
