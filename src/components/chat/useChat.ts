import { inject, type InjectionKey } from 'vue'
import { chat, type ChatPackage } from '@/chat'

/** What the components of the chat page ask the chat for. */
export type ChatSource = Pick<ChatPackage, 'state' | 'users' | 'messages' | 'groups'>

/** A page that shows messages of its own, such as the gallery, provides its own source of them. */
export const chatSource: InjectionKey<ChatSource> = Symbol('chat')

export const useChat = (): ChatSource => inject(chatSource, chat)
