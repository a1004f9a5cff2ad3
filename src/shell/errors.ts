/** A failure of the shell; callers tell cancel, refusal and fault apart by its text. */
export class ShellError extends Error {
  readonly errMsg: string

  constructor(errMsg: string, options?: ErrorOptions) {
    super(errMsg, options)
    this.name = 'ShellError'
    this.errMsg = errMsg
  }
}
