import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { chatQuotaApi } from '@/services/im/allowance'
import { logChatEntry } from '@/services/im/entryLog'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'
import { markChatAction } from './markChatAction'
import type { useBusinessMessages } from './useBusinessMessages'

/** Phrases to begin a talk with. */
export function useGreeting({ sendInTime }: ReturnType<typeof useBusinessMessages>) {
  const quickPhrases = ref<string[]>([])
  const isOpen = ref(false)
  const greetingSending = ref(false)

  async function loadQuickPhrases(): Promise<void> {
    const answer = await chatQuotaApi.quickPhrases().catch(() => null)
    // The member may already choose from those of another answer.
    if (answer) quickPhrases.value = phrasesIn(answer.data)
  }

  async function chooseGreeting(): Promise<void> {
    markChatAction('chooseGreeting', '打开快捷打招呼')
    if (!quickPhrases.value.length) await feedback.withLoading('加载中', loadQuickPhrases)
    if (quickPhrases.value.length) isOpen.value = true
    else feedback.toast('暂无快捷语')
  }

  async function confirmGreeting(phrase?: string): Promise<void> {
    if (greetingSending.value || !phrase) return
    greetingSending.value = true
    markChatAction('sendGreeting', '发送快捷打招呼')
    const start = Date.now()
    const elapsed = () => ({ elapsedMs: Date.now() - start })
    logChatEntry('greeting.prepare')
    try {
      const queued = await sendInTime('text', () => phrase)
      if (queued) isOpen.value = false
      logChatEntry('greeting.prepared', { queued, ...elapsed() })
    } catch (error) {
      logChatEntry('greeting.prepare-failed', elapsed(), error)
      feedback.failure(error, '打招呼发送失败，请重试')
    } finally {
      greetingSending.value = false
    }
  }

  return { quickPhrases, isOpen, greetingSending, loadQuickPhrases, chooseGreeting, confirmGreeting }
}

/** The server sends texts or records, bare or in one of several fields. */
function phrasesIn(data: unknown): string[] {
  const fields = fieldsOf(data)
  const list = [data, fields.list, fields.data, fields.rows].find(Array.isArray) ?? []
  return list.map(phraseOf).filter(Boolean)
}

function phraseOf(entry: unknown): string {
  if (typeof entry === 'string') return entry
  const { text, title, content, name } = fieldsOf(entry)
  return toText(firstPresent(text, title, content, name))
}
