interface Box {
  top: number
  bottom: number
  left: number
  right: number
}

export interface MenuPlace {
  left: number
  top: number
  /** Where the tip stands, from the menu's left edge; none when the menu lies over the message. */
  tip?: number
  side: 'above' | 'below' | 'over'
}

/** Pixels to the edges of the screen, and to the message. */
const margin = 8
const tipReach = 20

const between = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** Puts a menu above a message, else below, and over one that fills the screen; never beyond the view's edges. */
export function placeMenu(message: Box, menu: { width: number; height: number }, view: Box): MenuPlace {
  const middle = (message.left + message.right) / 2
  const left = between(middle - menu.width / 2, view.left + margin, view.right - margin - menu.width)
  const tip = between(middle - left, tipReach, menu.width - tipReach)
  const above = message.top - margin - menu.height
  if (above >= view.top + margin) return { left, top: above, tip, side: 'above' }
  const below = message.bottom + margin
  if (below + menu.height <= view.bottom - margin) return { left, top: below, tip, side: 'below' }
  return { left, top: (view.top + view.bottom - menu.height) / 2, side: 'over' }
}
