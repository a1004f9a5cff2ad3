/*
 * Makes the reactive object for one conversation. Its unread count and input text are accessors
 * over stores kept by id, so assigning a record onto the object goes through their setters, while
 * the other fields are plain values.
 */
import { shallowReactive } from 'vue'
import { draftIn } from './drafts'
import { messageListOf, type OwnMessageList } from './messageList'
import type { ImConversation } from './types'
import { setUnread, unreadIn } from './unread'

export type OwnConversation = ImConversation & { readonly msg: OwnMessageList }

type Actions = Pick<ImConversation, 'clearUnreadCount' | 'hide'>

export function newConversation(id: string, actions: Actions): OwnConversation {
  // The draft's storage key is fixed here with the member signed in now.
  const draft = draftIn(id)
  return shallowReactive({
    id,
    title: '',
    avatar_file: null,
    note: '',
    time: 0,
    hidden: false,
    leave: false,
    is_temp: true,
    msg: messageListOf(id),
    get unread_count() {
      return unreadIn(id)
    },
    set unread_count(count) {
      setUnread(id, count)
    },
    get chatInputContent() {
      return draft.get()
    },
    set chatInputContent(content) {
      draft.set(content)
    },
    ...actions,
  })
}
