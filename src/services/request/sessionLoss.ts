import type { UnauthorizedError } from './errors'

/** Tells the app that its session is lost: once, however many calls find out, until it is reset. */
export class SessionLoss {
  handler?: (error: UnauthorizedError) => unknown
  private isAnnounced = false
  private announcement?: Promise<unknown>

  /** Resolves when the app has dealt with the loss. */
  async announce(error: UnauthorizedError): Promise<void> {
    if (this.isAnnounced) return
    this.isAnnounced = true
    this.announcement ??= this.tell(error)
    await this.announcement
  }

  reset(): void {
    this.isAnnounced = false
  }

  private async tell(error: UnauthorizedError): Promise<void> {
    try {
      await this.handler?.(error)
    } finally {
      this.announcement = undefined
    }
  }
}
