import { shallowReactive } from 'vue'

/** A question that the phone's system, or another app on it, would ask. */
interface SystemPrompt {
  title: string
  text?: string
  /** Address of a picture that the question is about. */
  picture?: string
  /** What the buttons say, by the answer that each of them gives. */
  answers: Readonly<Record<string, string>>
  answer(choice: string): void
}

/** The questions that are open, the one on screen first. */
export const systemPrompts = shallowReactive<SystemPrompt[]>([])

/**
 * Lets whoever uses a local build choose how a service of the phone turns out:
 *
 *     await askSystemPrompt({ title: '微信登录', answers: { ok: '同意', cancel: '取消' } })
 */
export function askSystemPrompt<T extends string>(question: {
  title: string
  text?: string
  picture?: string
  answers: Readonly<Partial<Record<T, string>>>
}): Promise<T> {
  return new Promise((resolve) => {
    const prompt: SystemPrompt = {
      ...question,
      answers: question.answers as SystemPrompt['answers'],
      answer(choice) {
        systemPrompts.splice(systemPrompts.indexOf(prompt), 1)
        resolve(choice as T)
      },
    }
    systemPrompts.push(prompt)
  })
}
