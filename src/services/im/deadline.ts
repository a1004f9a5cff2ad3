import { withTimeout } from '@/services/timeLimit'

/** The time that the preparations of one message may take together. */
export interface ChatDeadline {
  /** Fails when the time is up, or the member has gone on to something else. */
  check(): void
  cancel(): void
  /** Takes a step within the time that is left. */
  wait<T>(task: () => T | Promise<T>): Promise<T>
}

const tooLate = '聊天准备超时，请检查网络后重试'
export const chatChanged = '聊天会话已切换，请重新发送'

export function chatDeadline({ timeoutMs = 8000, isCurrent = (): boolean => true } = {}): ChatDeadline {
  const end = performance.now() + timeoutMs
  let isCancelled = false

  function check(): void {
    if (isCancelled || performance.now() >= end) throw new Error(tooLate)
    if (!isCurrent()) throw new Error(chatChanged)
  }

  function cancel(): void {
    isCancelled = true
  }

  async function wait<T>(task: () => T | Promise<T>): Promise<T> {
    try {
      check()
      const result = await withTimeout(task, tooLate, end - performance.now())
      check()
      return result
    } catch (error) {
      cancel()
      throw error
    }
  }

  return { check, cancel, wait }
}

export function withChatTimeout<T>(
  task: () => T | Promise<T>,
  message = '聊天加载超时，请重试',
  milliseconds = 20_000,
): Promise<T> {
  return withTimeout(task, message, milliseconds)
}
