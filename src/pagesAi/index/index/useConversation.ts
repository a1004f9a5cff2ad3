import { computed, onScopeDispose, reactive, ref, shallowReactive } from 'vue'
import type { AiBotClient } from '@/services/ai/cozeClient'
import { aiGreetingMessage, buildAiMessageItems, type AiTextItem, type AiViewItem } from '@/services/ai/replies'
import { feedback } from '@/services/feedback/feedback'
import { turnsOf } from './turns'
import { createTypewriterRenderer } from './typewriter'

interface Options {
  client: AiBotClient
  greeting: string
  /** Answers that nobody looks at are not typed out. */
  isWatched: () => boolean
}

/** What the member and the bot say to each other, in one conversation at a time. */
export function useConversation({ client, greeting, isWatched }: Options) {
  const items = reactive<AiViewItem[]>([aiGreetingMessage(greeting)])
  const input = ref('')
  const isThinking = ref(false)
  /** A spoken question is being written down. */
  const isListening = ref(false)
  /** The earlier conversation that is being read or deleted. */
  const changing = ref<string>()
  /** The questions that got no answer and could not go back into the input. */
  const failed = shallowReactive(new Set<string>())
  const typewriter = createTypewriterRenderer(items)
  const isBusy = computed(() => isThinking.value || isListening.value || changing.value !== undefined)
  const canAsk = computed(() => !isBusy.value && !typewriter.isRendering.value)
  let isGone = false

  onScopeDispose(() => {
    isGone = true
    typewriter.dispose()
  })

  const show = (shown: readonly AiViewItem[]) => items.splice(0, Infinity, ...shown)
  const remove = (id: string) => items.splice(items.findIndex((item) => item.id === id), 1)

  async function send(): Promise<void> {
    const question = input.value.trim()
    if (!question || !canAsk.value) return
    input.value = ''
    await ask(question)
  }

  async function ask(content: string): Promise<void> {
    const id = `local-user-${Date.now()}`
    items.push({ id, type: 'text', sender: 'user', content, createdAt: '' })
    isThinking.value = true
    try {
      const answer = buildAiMessageItems(await client.sendText(content)).filter(({ sender }) => sender === 'ai')
      if (!answer.length) throw new Error('AI 暂未返回可展示内容')
      typewriter.append(answer)
      if (!isWatched()) typewriter.finish()
    } catch (error) {
      if (isGone) return
      takeBack(id, content)
      feedback.failure(error, '发送失败，请稍后重试')
    } finally {
      isThinking.value = false
    }
  }

  /** The question goes back to where it was written, unless something else stands there by now. */
  function takeBack(id: string, question: string): void {
    if (input.value.trim()) return void failed.add(id)
    remove(id)
    input.value = question
  }

  async function askAgain({ id, content }: AiTextItem): Promise<void> {
    if (!canAsk.value) return
    failed.delete(id)
    remove(id)
    await ask(content)
  }

  /** Answers whether the earlier conversation is shown, and continued. */
  async function reopen(id: string): Promise<boolean> {
    typewriter.finish()
    const messages = await change(id, client.loadConversation(id), '历史对话加载失败')
    if (!messages) return false
    const shown = turnsOf(messages).flatMap(buildAiMessageItems)
    show(shown.length ? shown : [aiGreetingMessage('该历史对话暂无可展示内容')])
    return true
  }

  /** Answers whether it is gone. Whoever was in it begins a new one. */
  async function forget(id: string): Promise<boolean> {
    const isCurrent = client.conversationId === id
    const isDone = Boolean(await change(id, client.deleteConversation(id), '删除失败，请稍后重试'))
    if (isDone && isCurrent) show([aiGreetingMessage(greeting)])
    return isDone
  }

  async function change<T>(id: string, call: Promise<T>, failure: string): Promise<T | undefined> {
    changing.value = id
    try {
      const answer = await call
      return isGone ? undefined : answer
    } catch (error) {
      if (!isGone) feedback.failure(error, failure)
    } finally {
      changing.value = undefined
    }
  }

  return {
    items,
    input,
    failed,
    isThinking,
    isListening,
    isTyping: typewriter.isRendering,
    isBusy,
    changing,
    canAsk,
    send,
    askAgain,
    finishTyping: typewriter.finish,
    reopen,
    forget,
  }
}
export type Conversation = ReturnType<typeof useConversation>
