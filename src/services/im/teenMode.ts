import { chat, type ImConversation } from '@/chat'
import { storage } from '@/services/storage'

const key = 'teenMode'

/** On this phone, teenagers write only to their friends and in groups. */
export const isTeenMode = (): boolean => Boolean(storage.get(key))

export function setTeenMode(isOn: boolean): void {
  storage.set(key, isOn)
}

export const teenModeRefusal = '青少年模式开启，禁止与非好友发送消息'

/** For messages that leave from other pages than the chat's, which knows its peer. */
export async function checkTeenMode({ friend_uid }: ImConversation): Promise<void> {
  if (!friend_uid || !isTeenMode()) return
  const isFriend = chat.friends.find(friend_uid) !== undefined || (await chat.friends.isRecorded(friend_uid))
  if (!isFriend) throw new Error(teenModeRefusal)
}
