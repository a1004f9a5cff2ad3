/** Far more than an answer takes, and less than the servers' patience with a wrong time. */
const tolerance = 60_000

/** Milliseconds by which the server's clock is ahead of the phone's, which can be off by minutes or years. */
let lead = 0

export function serverTime(): number {
  return Date.now() + lead
}

/**
 * To be called before a request is signed. The returned function is given the "Date" of a refusal and learns from
 * it; it answers whether the request was signed at a wrong time.
 */
export function noteClock(): (date?: string) => boolean {
  const noted = lead
  const sentAt = Date.now()
  return (date = '') => {
    const answeredAt = Date.parse(date) - noted
    const isWrong = answeredAt < sentAt - tolerance || answeredAt > Date.now() + tolerance
    if (isWrong) lead = Date.parse(date) - Date.now()
    return isWrong
  }
}
