/*
 * Collects the stage, the server's answers and the last error of one phone binding, and prints
 * them together. The caller advances the stage, wraps its requests, notes a failure and finally
 * writes the record.
 */
import { fieldsOf } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'

type BindingStage =
  | 'authorizeProvider'
  | 'verifySms'
  | 'readCredential'
  | 'bindAccount'
  | 'loginAndRedirect'
  | 'completed'

/** One console record tells how far a phone binding came. It carries no code, token or account. */
export class BindingLog {
  private readonly startedAt = Date.now()
  /**
   * Keyed by step: a step watched twice keeps its later answer.
   */
  private readonly responses: Record<string, object | undefined> = {}
  private error: object | undefined
  stage: BindingStage = 'authorizeProvider'

  constructor(private readonly bindType: string) {}

  /** Notes what the server answers to a step, also when it refuses. */
  async watch<T extends { response: HttpAnswer }>(step: string, call: Promise<T>): Promise<T> {
    try {
      const answer = await call
      this.responses[step] = summaryOf(answer.response)
      return answer
    } catch (error) {
      this.responses[step] = summaryOf(fieldsOf(error).response as HttpAnswer | undefined)
      // Thrown on, so the binding stops just as it would without the log.
      throw error
    }
  }

  fail(error: unknown): void {
    const { name = '', code, errCode, response } = fieldsOf(error)
    const { statusCode = null } = fieldsOf(response)
    this.error = { name, code: code ?? errCode ?? null, statusCode }
  }

  write(): void {
    const { bindType, stage, error, responses, startedAt } = this
    const durationMs = Date.now() - startedAt
    // The stage alone decides: a failure during bindAccount leaves that stage in place and reads
    // as no success.
    const success = stage === 'completed'
    console.info('[auth.phoneBinding]', { bindType, success, stage, durationMs, error, responses })
  }
}

function summaryOf(response?: HttpAnswer): object | undefined {
  if (!response) return undefined
  const { code, message } = fieldsOf(response.data)
  // Of the body just code and message are kept; its other fields stay out of the console.
  return { status: response.statusCode, code, message }
}
