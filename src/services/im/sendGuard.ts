import type { ChatAllowance } from './allowance'
import { chatChanged, type ChatDeadline } from './deadline'
import { noteMember, type NotedMember } from './member'

export interface GuardOptions {
  /** Limits all that comes before the message goes out. */
  sendAttempt?: ChatDeadline
  /** False once the page has gone on to something else. */
  isCurrent?: () => boolean
  /** Gets what may be sent each time the server has told; null when it can't be read. */
  onAllowance?: (allowance: ChatAllowance | null) => void
}

/** Whether a message that waits to go out is still wanted, and who wants to know what the server says. */
export interface SendGuard {
  readonly member: NotedMember
  check(): void
  /** Takes a step that comes before the message goes out. */
  prepare<T>(task: () => Promise<T>): Promise<T>
  report(allowance: ChatAllowance | null): void
}

export function sendGuard({ sendAttempt, isCurrent, onAllowance }: GuardOptions): SendGuard {
  const page = noteMember(isCurrent)

  function check(): void {
    sendAttempt?.check()
    page.check(chatChanged)
  }

  return {
    member: noteMember(),
    check,
    async prepare(task) {
      const result = await (sendAttempt ? sendAttempt.wait(task) : task())
      check()
      return result
    },
    report(allowance) {
      if (page.isCurrent()) onAllowance?.(allowance)
    },
  }
}
