import { h, renderSlot, type Slot, type VNode } from 'vue'

interface ListItemProps {
  item: unknown
  previous?: unknown
  draw: Slot
}

/** An item of a long list. It is drawn by itself, so that it costs nothing when others come or go. */
export function ListItem({ item, previous, draw }: ListItemProps): VNode {
  return h('li', [renderSlot({ default: draw }, 'default', { item, previous }, undefined, true)])
}
ListItem.props = ['item', 'previous', 'draw']
