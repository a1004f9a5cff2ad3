import { redactJson } from '@/services/maskedLog'

/** A code shows the number that the card's owner hides from everybody else. */
const codes = /(share_code(?:=|%3D|"\s*:\s*"))[^&"\s]+?(?=&|%26|"|\s|$)/gi

/** Tells developers on which ways cards are opened and handed on. It never fails. */
export function logCardShare(event: string, data: object): void {
  try {
    console.info(`[card-share] ${event}`, redactJson(data).replace(codes, '$1[redacted]'))
  } catch {
    // The card matters more than a line about it.
  }
}
