/** Pixels to scroll by in each frame, how many frames, and the button to press meanwhile. */
export type Way = [pixels: number, frames: number, pressed?: string]

export interface Reading {
  /** The most pixels by which a message moved otherwise than it was scrolled, in any frame. */
  jump: number
  /** Frames in which nothing was to be seen. */
  blanks: number
  /** Pixels between the last message and the lower edge. */
  below: number
  /** The number of the first message that is drawn. */
  first: number
}

/** Scrolls the sample chat. It runs in the page, where it has nothing from outside. */
export async function readMessages([pixels, frames, pressed]: Way): Promise<Reading> {
  const scroller = document.querySelector('.still-list')!
  const nextFrame = () => new Promise(requestAnimationFrame)
  const messages = () =>
    [...scroller.querySelectorAll<HTMLElement>('[data-message]')].map((message) => ({
      id: message.dataset.message!,
      place: message.getBoundingClientRect(),
    }))
  const visible = () => {
    const { top, bottom } = scroller.getBoundingClientRect()
    const seen = messages().filter(({ place }) => place.bottom > top && place.top < bottom)
    return new Map(seen.map(({ id, place }) => [id, place.bottom]))
  }

  let jump = 0
  let blanks = 0
  for (let frame = 0; frame < frames; frame++) {
    const before = visible()
    const from = scroller.scrollTop
    scroller.scrollTop += pixels
    const scrolled = scroller.scrollTop - from
    if (frame === 5 && pressed) {
      const buttons = [...document.querySelectorAll('button')]
      buttons.find(({ textContent }) => textContent!.trim() === pressed)!.click()
    }
    await nextFrame()
    const after = visible()
    if (!after.size) blanks++
    for (const [id, place] of after) {
      if (before.has(id)) jump = Math.max(jump, Math.abs(place + scrolled - before.get(id)!))
    }
  }
  const drawn = messages()
  const below = scroller.getBoundingClientRect().bottom - drawn.at(-1)!.place.bottom
  return { jump, blanks, below, first: Number(drawn[0]!.id.split('-')[1]) }
}
