/*
 * Keeps the member's friends as records that come in pages, one by one or through live events. A
 * change such as a new remark or a removal goes to the cloud first and reaches the list only once
 * that has succeeded. Ended friendships are also counted, so that `loaded` is worked out again
 * even when the friend was never in the list.
 */
import { computed, ref, shallowReactive } from 'vue'
import { on } from '@/shell/events'
import { call } from './calls'
import type { Friend, ImUserId } from './protocol'
import { cloudRecords } from './records'
import type { ChatPackage } from './types'
import { noteUsers } from './users'

const list = cloudRecords<Friend, Friend>({
  idOf: ({ friend_uid }) => friend_uid,
  keep(friend, known) {
    noteUsers([friend.user])
    // A known friend is changed in place, so whoever holds the object sees the new values.
    return known ? Object.assign(known, friend) : shallowReactive(friend)
  },
  readPage: (last, limit) => call('friends', { after: last?.friend_uid, limit }),
})

/** Friendships that have ended meanwhile. */
const endings = ref(0)

on('chat.live.friend', ({ friend, isRemoved }) => {
  if (!isRemoved) return void list.put(friend)
  list.drop(friend.friend_uid)
  endings.value++
})

const readOne = (friend_uid: ImUserId) => call('friends', { friend_uid, limit: 1 })

/** Another list after each ending: pages that go by it may know friends who aren't loaded here. */
const loaded = computed(() => {
  void endings.value
  return list.all()
})

export const friends: ChatPackage['friends'] = {
  get loaded() {
    return loaded.value
  },
  get hasMore() {
    return list.hasMore.value
  },
  find: list.find,
  loadMore: list.loadMore,
  async load(friend) {
    const [found] = await list.load(() => readOne(friend))
    // An empty answer means that the friendship is gone, so a friend still in the list is dropped.
    if (!found) list.drop(friend)
    return list.find(friend)
  },
  reset: list.reset,
  forget: list.drop,
  async remove(friend_uid) {
    await call('removeFriend', { friend_uid })
    list.drop(friend_uid)
  },
  isRecorded: async (friend) => (await readOne(friend)).length > 0,
  async remark(friend_uid, remark) {
    await call('changeRemark', { friend_uid, remark })
    const friend = list.find(friend_uid)
    // A friend who isn't loaded needs nothing here, since a later read brings the remark.
    if (friend) list.put({ ...friend, remark })
  },
  syncExternal: (user_ids) => call('syncExternalFriends', { user_ids }),
}
