/** A failure of the shell: callers tell cancel, refusal and fault apart by `errMsg`, members read the message. */
export class ShellError extends Error {
  readonly errMsg: string

  constructor(errMsg: string, message = errMsg, options?: ErrorOptions) {
    super(message, options)
    this.name = 'ShellError'
    this.errMsg = errMsg
  }
}

/** Also for failures that were made of the shell's and kept its `errMsg`. */
export function isTimeout(failure: unknown): boolean {
  return /timeout/.test(String((failure as Partial<ShellError> | undefined)?.errMsg))
}
