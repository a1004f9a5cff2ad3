export interface CarouselLook {
  /** Goes on by itself, where the member lets things move. */
  turns: boolean
  /** Begins anew after the last item. */
  loops: boolean
  /** Milliseconds that each item is shown. */
  pause: number
  dots: boolean
  /** Of the dot for the item that is shown. */
  dotColor: string
}
