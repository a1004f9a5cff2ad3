/*
 * Keeps the member's notifications in one record list, fed by pages from the cloud, live events
 * and the member's own changes, and passes questions and answers about a single invitation
 * straight to the cloud.
 */
import { computed, reactive } from 'vue'
import { on } from '@/shell/events'
import { call } from './calls'
import type { ChatNotification } from './protocol'
import { cloudRecords } from './records'
import type { ChatPackage } from './types'

const list = cloudRecords<ChatNotification, ChatNotification>({
  idOf: ({ _id }) => _id,
  // A known notification is changed in place, so whoever holds it sees the new values.
  keep: (notification, known) => (known ? Object.assign(known, notification) : reactive(notification)),
  readPage: (last, limit) => call('notifications', { before: last?.create_time, limit }),
})

on('chat.live.notification', ({ notification }) => list.put(notification))

const loaded = computed(() => list.all().sort((one, other) => other.create_time - one.create_time))

export const invitations: ChatPackage['invitations'] = {
  find: (which) => call('invitation', which),
  async answer(_id, state) {
    await call('answerInvitation', { _id, state })
  },
  get notifications() {
    return loaded.value
  },
  loadNotifications: list.loadMore,
  notification: async (_id) => (await call('notifications', { _id, limit: 1 }))[0],
  async changeNotification(_id, change) {
    await call('changeNotification', { _id, ...change })
    const notification = list.find(_id)
    // Reached only once the cloud call has resolved; a notification not loaded here is left out.
    if (notification) list.put({ ...notification, ...change })
  },
}
