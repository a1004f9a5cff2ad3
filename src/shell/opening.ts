/** Milliseconds after which the first page has its content on most phones. */
const openingTime = 1500

/** What nobody misses yet waits for this, so that the first page has the phone to itself. */
export const opening = new Promise<void>((resolve) => setTimeout(resolve, openingTime))
