/** A call that the server turns down; the code and the message reach the caller in the envelope. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
    readonly data: unknown = null,
  ) {
    super(message)
    this.name = 'Refusal'
  }
}
