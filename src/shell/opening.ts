import { painted } from './painted'

/** Milliseconds after which the first page has its content on most phones. */
const openingTime = 1500

/** What nobody misses yet waits for this, so that the first page has the phone to itself. */
export const opening = new Promise<void>((resolve) => setTimeout(resolve, openingTime))

let tell = () => {}
/** The first page is on the screen. */
export const firstPageShown = new Promise<void>((resolve) => (tell = resolve))

export async function tellFirstPage(): Promise<void> {
  await painted()
  tell()
}
