/** Lengths in pixels. */
export interface KeyboardPlace {
  /** 0 while it is closed. */
  keyboardHeight: number
  windowHeight: number
  /** The window's height before the keyboard came, for which some phones shrink it. */
  restingHeight: number
  /** What lies below the bar's place, such as the tab bar. Negative while the bar still slides in, which is no room. */
  spaceBelow?: number
}

/** How far a bar at the lower edge has to rise to stand just above the keyboard. */
export function keyboardLift({
  keyboardHeight,
  windowHeight,
  restingHeight,
  spaceBelow = 0,
}: KeyboardPlace): number {
  const madeRoom = Math.max(0, restingHeight - windowHeight)
  return Math.max(0, keyboardHeight - madeRoom - Math.max(0, spaceBelow))
}
