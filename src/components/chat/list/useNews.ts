import { computed, shallowRef, toRaw, watch } from 'vue'
import type { ImMessage, ImUserId } from '@/chat'
import { addedAfter, firstUnread } from './news'

interface Reading {
  messages: () => readonly ImMessage[]
  member: () => ImUserId | undefined
  isAtEnd: () => boolean
}

/** Which messages are new: those that were unread at the opening, and those that come while older ones are read. */
export function useNews({ messages, member, isAtEnd }: Reading) {
  let unread = 0
  /** The last message at the opening, and the last one now. */
  let opened: ImMessage | undefined
  let last: ImMessage | undefined
  const firstNew = shallowRef<ImMessage>()
  const unseen = shallowRef<ImMessage[]>([])

  /** Thousands are looked through, which takes long through proxies. */
  const all = () => toRaw(messages()).map(toRaw)

  function follow(): void {
    const list = all()
    firstNew.value ??= firstUnread(list, opened, unread, member())
    const added = addedAfter(list, last).filter(({ from_uid }) => from_uid !== member())
    if (!isAtEnd() && added.length) unseen.value = [...unseen.value, ...added]
    last = list.at(-1)
  }
  watch(() => messages().length, follow, { immediate: true, flush: 'sync' })

  /** The line before the new ones stays where it is from now on. */
  function begin(count: number): void {
    unread = count
    opened = all().at(-1)
    firstNew.value = undefined
    follow()
  }

  function see(message: ImMessage): void {
    const index = unseen.value.indexOf(toRaw(message))
    if (index >= 0) unseen.value = unseen.value.slice(index + 1)
  }

  return {
    begin,
    see,
    isFirstNew: (message: ImMessage) => toRaw(message) === firstNew.value,
    unseenCount: computed(() => unseen.value.length),
  }
}
