import type { ImMessage, ImUserId } from '@/chat'

/**
 * The first of so many unread messages, counted from one that was the last when the chat was opened; nothing while it
 * isn't loaded yet.
 */
export function firstUnread(
  messages: readonly ImMessage[],
  last: ImMessage | undefined,
  unread: number,
  member: ImUserId | undefined,
): ImMessage | undefined {
  let missing = unread
  let index = last && missing > 0 ? messages.lastIndexOf(last) : -1
  for (; index >= 0; index--) {
    if (messages[index]!.from_uid !== member && !--missing) return messages[index]
  }
}

/** What has come to the end of a list since a message was its last one. */
export function addedAfter(messages: readonly ImMessage[], last: ImMessage | undefined): ImMessage[] {
  const index = last ? messages.lastIndexOf(last) : -1
  return index < 0 ? [] : messages.slice(index + 1)
}
