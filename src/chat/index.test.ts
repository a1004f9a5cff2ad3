/*
 * Tests the chat through its public `chat` object against a played cloud. `playCloud` takes the
 * answers by call name, `say` delivers live events, and `asked` and `connections` record what the
 * chat did. Promises from `later` let a test choose the order in which answers and events come.
 * `restart` loads the modules anew over the same storage, which shows what outlives a run of the
 * app.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { setPhone } from '@/shell/phone'
import { chat, ChatCloudError, messageStates, type ImMessage, type ImUserId } from '.'
import { tokenExpired, type LiveEvent, type MessageRecord } from './protocol'
import { conversationAt, friend, me, messageAt, playCloud, user, withFriend } from './testing'

// The rest of the HTTP module stays real; only `sendRequest` is replaced, so that no request
// leaves the test.
vi.mock('@/shell/http', async (original) => ({ ...(await original<object>()), sendRequest: vi.fn() }))
vi.mock('@/shell/socket')

beforeEach(async () => {
  await chat.initialize({ isSignedIn: () => true })
  // The module state is shared by the tests, so the member of the last one is signed out here.
  // Storage is emptied afterwards, which also takes what the earlier steps have written.
  chat.identity.clear()
  localStorage.clear()
})

async function signIn(token = 'token') {
  // Tests whose `start` answers by token change the member by signing in with another one.
  chat.identity.store({ token, expiresAt: 1 })
  await chat.whenLoaded()
}

/** Answers when the test says so. */
function later<T>() {
  let settle!: { resolve: (value: T) => void; reject: (error: unknown) => void }
  // The executor runs at once, so `settle` is set before the function returns.
  const promise = new Promise<T>((resolve, reject) => (settle = { resolve, reject }))
  return { promise, ...settle }
}

/**
 * It has no `client_id` yet: tests that need one read it from the message that `msg.add` returns.
 */
const written = (body: string, client_create_time = 1): ImMessage => ({
  conversation_id: withFriend,
  from_uid: me,
  to_uid: friend,
  type: 'text',
  body,
  client_create_time,
  state: messageStates.sending,
})

/** The app as it is after a reload. */
async function restart(answers: Parameters<typeof playCloud>[0]) {
  // Fresh modules start with empty variables, while localStorage keeps its content. The testing
  // helpers are imported again too, so that they work with the new copies and not with those of
  // the first run.
  vi.resetModules()
  const { chat: restarted } = await import('.')
  const { playCloud: playAgain } = await import('./testing')
  playAgain(answers)
  restarted.identity.store({ token: 'token', expiresAt: 1 })
  await restarted.whenLoaded()
  return restarted
}

const bodies = (messages: readonly ImMessage[]) => messages.map(({ body }) => body)
const event = (number: number, more: LiveEvent) => ({ number, event: more })
const conversationEvent: LiveEvent = { name: 'conversation', conversation: conversationAt(5) }
const live = (message: LiveEvent & { name: 'message' }) => message

it.each(['answer', 'echo'])('shows a message once whose %s comes first', async (first) => {
  const answer = later<{ _id: string; create_time: number }>()
  const cloud = playCloud({ sendMessage: () => answer.promise })
  await signIn()
  const conversation = await chat.conversations.get({ user_id: friend })
  await conversation.msg.start()
  const message = conversation.msg.add(written('你好'))
  const sending = chat.messages.send(message)
  // The shared `client_id` is what ties the echo to the message that was written here.
  const echo = messageAt(5, { client_id: message.client_id, from_uid: me, body: '你好' })
  const sayEcho = () =>
    cloud.say(event(1, live({ name: 'message', message: echo, conversation: conversationAt(5) })))

  if (first === 'echo') sayEcho()
  else answer.resolve(echo)
  // In the echo case the cloud hasn't answered yet, so the live event alone has to settle the
  // sending.
  expect(await sending).toMatchObject({ _id: 'm5', create_time: 5 })
  if (first === 'echo') answer.resolve(echo)
  else sayEcho()

  // Both ways must end with the very object that was added, now also found by the cloud's id, and
  // not with a second copy.
  expect(conversation.msg.loaded).toEqual([message])
  expect(conversation.msg.find('m5')).toBe(message)
  expect(conversation).toMatchObject({ is_temp: false, note: '', time: 5 })
})

it('keeps the order in which the cloud has put messages, and unsent ones last', async () => {
  const answers = [later<{ _id: string; create_time: number }>(), later<{ _id: string; create_time: number }>()]
  const cloud = playCloud({
    messages: () => [messageAt(1), messageAt(2)],
    // The comparison gives 0 for the first message and 1 for the second, which picks the answer
    // that belongs to it.
    sendMessage: ({ body }) => answers[Number(body === '二')]!.promise,
  })
  await signIn()
  const { msg } = await chat.conversations.get({ user_id: friend })
  await msg.start()
  const sending = ['一', '二'].map((body) => chat.messages.send(msg.add(written(body))))
  // A message from the friend arrives while two are unsent, and goes before both.
  cloud.say(event(1, live({ name: 'message', message: messageAt(5), conversation: conversationAt(5) })))
  expect(bodies(msg.loaded)).toEqual(['1', '2', '5', '一', '二'])

  // The cloud's time decides once it is known: 4 moves the first message ahead of 5, and further
  // down 6 leaves the second one behind it.
  answers[0]!.resolve({ _id: 'm4', create_time: 4 })
  await sending[0]
  expect(bodies(msg.loaded)).toEqual(['1', '2', '一', '5', '二'])
  answers[1]!.resolve({ _id: 'm6', create_time: 6 })
  await sending[1]
  expect(bodies(msg.loaded)).toEqual(['1', '2', '一', '5', '二'])
})

it('repeats what waited once the app has renewed the token, for which it is asked once', async () => {
  const cloud = playCloud({
    sendMessage(_, token) {
      // The cloud refuses only the old token, so the same message gets through when it is repeated
      // with the new one.
      if (token === 'old') throw new ChatCloudError(tokenExpired, '')
      return { _id: 'm1', create_time: 1 }
    },
  })
  await signIn('old')
  const renew = vi.fn()
  const stop = chat.onTokenExpired(renew)
  const { msg } = await chat.conversations.get({ user_id: friend })
  const sending = ['一', '二'].map((body) => chat.messages.send(msg.add(written(body))))
  await vi.waitFor(() => expect(renew).toHaveBeenCalled())
  chat.identity.store({ token: 'new', expiresAt: 1 })
  await Promise.all(sending)
  stop()
  expect(renew).toHaveBeenCalledOnce()
  // Three calls are the first message with the old token, the same one with the new token, and the
  // second message, which waited its turn and never went out with the old one.
  expect(cloud.asked.filter((name) => name === 'sendMessage')).toHaveLength(3)
  expect(bodies(msg.loaded)).toEqual(['一', '二'])
})

it('sends again after lost answers, not after a refusal', async () => {
  // Two lost answers are worth another try, while the cloud's own refusal is final. That makes
  // three calls, and the caller gets the refusal rather than an earlier loss.
  const failures = [new Error('lost'), new Error('lost'), new ChatCloudError(7, '对方已注销')]
  const cloud = playCloud({
    sendMessage() {
      throw failures.shift()
    },
  })
  await signIn()
  await expect(chat.messages.send(written('你好'))).rejects.toMatchObject({ code: 7, message: '对方已注销' })
  expect(cloud.asked.filter((name) => name === 'sendMessage')).toHaveLength(3)
})

it('sends from a phone that lets nothing be stored', async () => {
  playCloud({ sendMessage: () => ({ _id: 'm1', create_time: 1 }) })
  await signIn()
  const { msg } = await chat.conversations.get({ user_id: friend })
  // Even reaching for the storage throws here, not just writing to it. The conversation is opened
  // before that, so adding and sending are what has to cope.
  const storage = vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied', 'SecurityError')
  })
  try {
    expect(await chat.messages.send(msg.add(written('你好')))).toEqual({ _id: 'm1', create_time: 1 })
  } finally {
    // Later tests need the storage again, also when this one fails.
    storage.mockRestore()
  }
})

it('gives messages up after a minute without an answer, which stops no later one', async () => {
  let isReachable = false
  playCloud({
    sendMessage() {
      if (isReachable) return { _id: 'm1', create_time: 1 }
      throw new Error('lost')
    },
  })
  await signIn()
  vi.useFakeTimers()
  try {
    const outcomes = ['一', '二'].map((body) => chat.messages.send(written(body)).catch(String))
    await vi.advanceTimersByTimeAsync(50_000)
    // `race` takes the first entry that is settled already, so the plain string wins only while
    // both messages are still pending.
    expect(await Promise.race([...outcomes, 'waiting'])).toBe('waiting')
    // At 80 seconds both are given up. The second one's minute therefore can't have begun only
    // when the first one's ended, which would take it to 120.
    await vi.advanceTimersByTimeAsync(30_000)
    expect(await Promise.all(outcomes)).toEqual(['Error: lost', 'Error: lost'])
    isReachable = true
    // The earlier failures must not block the queue for what is written next.
    expect(await chat.messages.send(written('三'))).toEqual({ _id: 'm1', create_time: 1 })
  } finally {
    vi.useRealTimers()
  }
})

// After event 1 only event 2 would be taken, so event 3 shows a gap. The other two cases lose the
// connection without any event: by nine seconds of silence, and by the phone reporting no network.
it.each([
  ['an event is missing', (cloud: ReturnType<typeof playCloud>) => cloud.say(event(3, conversationEvent))],
  ['it has died without a word', () => vi.advanceTimersByTime(9000)],
  ['the network went', () => setPhone({ network: 'none' })],
])('connects again where it was when %s', async (_case, breakOff) => {
  const cloud = playCloud()
  await signIn()
  await vi.waitFor(() => expect(chat.state.isConnected).toBe(true))
  vi.useFakeTimers()
  try {
    cloud.say(event(1, conversationEvent))
    breakOff(cloud)
    await nextTick()
    expect(chat.state.isConnected).toBe(false)
    // The case without a network needs it back before it can connect; for the others this changes
    // nothing.
    setPhone({ network: undefined })
    await vi.advanceTimersByTimeAsync(200)
    expect(chat.state.isConnected).toBe(true)
    // The second connection goes on after event 1, the last one taken. Event 3 was refused and
    // must not count as known.
    expect(cloud.connections.map(({ after }) => after)).toEqual([0, 1])
  } finally {
    vi.useRealTimers()
  }
})

it('keeps the list when it is asked for more than there is', async () => {
  // The times run from 100 down to 70. The first page ends at 71, so the second finds just the one
  // at 70, and later ones are empty.
  const all = Array.from({ length: 31 }, (_, index) => conversationAt(100 - index, { id: `single_${index}_me` }))
  playCloud({
    conversations: ({ before = Infinity, limit }) => all.filter(({ time }) => time < before).slice(0, limit),
  })
  await signIn()
  const counts = []
  for (let page = 0; page < 4; page++) {
    await chat.conversations.loadMore()
    counts.push(chat.conversations.loaded.length)
  }
  expect(counts).toEqual([30, 31, 31, 31])
})

it('leaves nothing of a member who was replaced, late answers neither', async () => {
  const late = later<[]>()
  const cloud = playCloud({
    // The token decides who is signed in, so the second sign-in brings another member.
    start: (_, token) => ({ user: user(token === 'token' ? me : friend), unread: 0, event: 0 }),
    friends: () => late.promise,
  })
  await signIn()
  cloud.say(
    event(1, { name: 'conversation', conversation: conversationAt(5, { unread_count: 3 }) }),
  )
  expect(chat.state.unreadCount).toBe(3)
  const friends = chat.friends.loadMore()
  await signIn('other')
  // The answer to the first member's question comes after the change. `withToken` must throw it
  // away, or the old friend would show up in the new member's list.
  late.resolve([{ friend_uid: friend, user: user(friend), remark: '' }] as never)
  await expect(friends).rejects.toMatchObject({ errMsg: 'chat:fail signed out' })
  expect(chat.state).toMatchObject({ currentUser: { _id: friend }, unreadCount: 0 })
  expect([...chat.conversations.loaded, ...chat.friends.loaded]).toEqual([])
})

it('tells of every friendship that ends, whether the friend was loaded or not', async () => {
  const cloud = playCloud()
  await signIn()
  const before = chat.friends.loaded
  const record = { friend_uid: friend, user: user(friend), remark: '' }
  cloud.say(event(1, { name: 'friend', friend: record, isRemoved: true }))
  expect(chat.friends.loaded).toEqual([])
  // Both lists are empty, so only a new array can tell watchers that a friendship has ended.
  expect(chat.friends.loaded).not.toBe(before)
})

it('counts what came while the member was signed out, also where they had read before', async () => {
  const cloud = playCloud({
    start: () => ({ user: user(me), unread: 4, event: 0 }),
    unreadCounts: () => ({ total: 4, conversations: [{ id: withFriend, unread_count: 4 }] }),
  })
  await signIn()
  cloud.say(event(1, conversationEvent))
  // The event has left nothing unread, although `start` spoke of 4.
  expect(chat.state.unreadCount).toBe(0)
  chat.identity.clear()
  await signIn()
  // What the first session knew about the conversation must not be set against the 4 of the new
  // start.
  expect(chat.state.unreadCount).toBe(4)
})

it('never sends what one member wrote in the name of the next', async () => {
  const tokens = new Set<string>()
  playCloud({
    start: (_, token) => ({ user: user(token === 'token' ? me : friend), unread: 0, event: 0 }),
    sendMessage(_, token) {
      tokens.add(token)
      throw new Error('lost')
    },
  })
  await signIn()
  const sending = ['一', '二'].map((body) => chat.messages.send(written(body)))
  // The outcomes are watched before the member changes, so that the rejections don't count as
  // unhandled.
  const outcomes = Promise.allSettled(sending)
  // The first message has to be tried under the old member before the change, or the test would
  // prove nothing.
  await vi.waitFor(() => expect(tokens.size).toBe(1))
  await signIn('other')
  expect((await outcomes).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  // Each attempt notes its token. A retry after the change would add `other` to the set.
  expect([...tokens]).toEqual(['token'])
})

it('reads again what is loaded when the cloud no longer knows what was missed', async () => {
  const cloud = playCloud({
    messages: () => [messageAt(1)],
    // Only what is newer than `after` is given: with message 1 loaded, that is 2 and 3.
    messagesSince: ({ after }) => [messageAt(2), messageAt(3)].filter(({ create_time }) => create_time > after),
    unreadCounts: () => ({ total: 2, conversations: [{ id: withFriend, unread_count: 2 }] }),
  })
  await signIn()
  const conversation = await chat.conversations.get({ user_id: friend })
  await conversation.msg.start()
  // `catchUp` reads the messages of the current conversation again and clears its unread count, so
  // the test has to say which one is open.
  chat.state.currentConversationId = conversation.id
  cloud.say({ restart: 90 })
  await vi.waitFor(() => expect(bodies(conversation.msg.loaded)).toEqual(['1', '2', '3']))
  // The member looks at them.
  await vi.waitFor(() => expect(cloud.asked.at(-1)).toBe('changeConversation'))
  expect(chat.state.unreadCount).toBe(0)
  // The count of events goes on from 90, so 91 is the next one in order and is taken at once.
  cloud.say(event(91, live({ name: 'message', message: messageAt(4), conversation: conversationAt(4) })))
  expect(bodies(conversation.msg.loaded)).toEqual(['1', '2', '3', '4'])
})

it('reads only what came since when events are lost while a chat opens', async () => {
  const newest = later<MessageRecord[]>()
  const since: number[] = []
  const cloud = playCloud({
    messages: () => newest.promise,
    // Notes where each read begins, and has message 6 to give only to those that begin before it.
    messagesSince: ({ after }) => (since.push(after), after < 6 ? [messageAt(6)] : []),
  })
  await signIn()
  const { msg } = await chat.conversations.get({ user_id: friend })
  const started = msg.start()
  // The loss falls between the question for the newest messages and its answer.
  cloud.say({ restart: 90 })
  newest.resolve([messageAt(4), messageAt(5)])
  await started
  expect(bodies(msg.loaded)).toEqual(['4', '5', '6'])
  // One read from 5, the newest message of the first answer, closes the gap; nothing is read from
  // the start again.
  expect(since).toEqual([5])
})

it('finds out after a restart of the app which messages have arrived, and keeps the draft', async () => {
  // An answer that never comes leaves the message under way, as when the app ends in the middle of
  // sending.
  playCloud({ sendMessage: () => new Promise(() => {}) })
  await signIn()
  const before = await chat.conversations.get({ user_id: friend })
  before.chatInputContent = '还没写完'
  // Both messages are added, but only the first is sent. The second stays behind as one that the
  // cloud has never seen.
  const [arrived, lost] = ['到了', '没到'].map((body) => before.msg.add(written(body, 9)))
  void chat.messages.send(arrived!).catch(() => {})

  const restarted = await restart({
    messages: () => [messageAt(8, { client_id: arrived!.client_id, body: '到了' })],
    // The cloud finds messages by `client_id` and knows just the first. The other has to come back
    // as failed, so that the member can see it.
    arrivedMessages: ({ client_ids }) =>
      client_ids.flatMap((client_id) => (client_id === arrived!.client_id ? messageAt(8, { client_id }) : [])),
  })
  const after = await restarted.conversations.get({ user_id: friend })
  await after.msg.start()
  expect(after.chatInputContent).toBe('还没写完')
  expect(after.msg.loaded).toMatchObject([
    { body: '到了', state: messageStates.sent },
    { body: '没到', state: messageStates.failed, client_id: lost!.client_id },
  ])
  // `beforeEach` signs out only the `chat` imported at the top, so the restarted copy has to be
  // signed out here.
  restarted.identity.clear()
})

it('keeps a picture for the next run of the app once its file is in the cloud, unless it was deleted', async () => {
  playCloud()
  await signIn()
  const { msg } = await chat.conversations.get({ user_id: friend })
  // A `blob:` address ends with the page, so a picture that has nothing else can't be restored in
  // the next run.
  const pictures = ['a', 'b', 'c'].map((name) => msg.add({ ...written('', 9), type: 'image', body: { url: `blob:${name}` } }))
  msg.remove(pictures[1]!)
  // The first two get a cloud address and are kept, but the second was removed before, and keeping
  // it must not bring it back. The third is never kept. So one picture returns.
  for (const picture of pictures.slice(0, 2)) {
    picture.body = { url: 'cloud://picture' }
    chat.messages.keep(picture)
  }

  const restarted = await restart({ messages: () => [], arrivedMessages: () => [] })
  const after = await restarted.conversations.get({ user_id: friend })
  await after.msg.start()
  expect(after.msg.loaded).toMatchObject([{ client_id: pictures[0]!.client_id, state: messageStates.failed }])
  restarted.identity.clear()
})

it('puts what could not be sent back to where it was written, as soon as that is loaded', async () => {
  playCloud()
  await signIn()
  const { msg } = await chat.conversations.get({ user_id: friend })
  // The halves place each unsent message between two whole times: after 20 and after 50.
  for (const time of [20.5, 50.5]) msg.add(written(`没到${time}`, time))

  const all = Array.from({ length: 60 }, (_, index) => messageAt(index + 1))
  const restarted = await restart({
    // Answers like the cloud, with the newest messages before the given time, in rising order.
    messages: ({ before = Infinity, limit }) => all.filter(({ create_time }) => create_time < before).slice(-limit),
    arrivedMessages: () => [],
  })
  const after = await restarted.conversations.get({ user_id: friend })
  await after.msg.start()
  // The first page holds 31 to 60, so index 18 is message 49, and 50.5 stands after 50. With it
  // there are 31 entries; 20.5 lies before the page and isn't shown yet.
  expect(bodies(after.msg.loaded).slice(18, 22)).toEqual(['49', '50', '没到50.5', '51'])
  expect(after.msg.loaded).toHaveLength(31)
  await after.msg.loadOlder()
  expect(bodies(after.msg.loaded).slice(18, 22)).toEqual(['19', '20', '没到20.5', '21'])
  // The older page adds 1 to 30 and now the one from 20.5 as well: 60 messages and two unsent
  // ones.
  expect(after.msg.loaded).toHaveLength(62)
  restarted.identity.clear()
})

it('names everybody in a group, also those who were deleted, so that they can be removed', async () => {
  const row = { _id: '1', group_id: 'a', role: 0, active_time: 0 } as const
  const [stranger, turner] = ['stranger', 'turner'] as ImUserId[]
  playCloud({
    // The four rows are a missing record, an empty one that comes as an array, an empty nickname,
    // and a nickname with signs that turn the direction of text. The first two have no `_id` and
    // count as unknown; the third has one and gets the general name.
    groupMembers: () => [
      { ...row, user_id: friend, user: null },
      { ...row, user_id: stranger!, user: [] as never },
      { ...row, user_id: me, user: { ...user(me), nickname: '' } },
      { ...row, user_id: turner!, user: { ...user(turner!), nickname: '\u202e悦林\u2066' } },
    ],
  })
  await signIn()
  expect((await chat.groups.members('a', { limit: 9 })).map((member) => member.user)).toEqual([
    { _id: friend, nickname: '未知用户', avatar_file: null },
    { _id: stranger, nickname: '未知用户', avatar_file: null },
    { _id: me, nickname: 'Tavlo用户', avatar_file: null },
    { _id: turner, nickname: '悦林', avatar_file: null },
  ])
  // `members` hands the users on as they came, so the store of users has to take the turning signs
  // out too.
  expect(chat.users.find(turner!)?.nickname).toBe('悦林')
})

it('hangs up while the app is hidden, once all is sent, so that the cloud sends pushes', async () => {
  const answer = later<{ _id: string; create_time: number }>()
  const cloud = playCloud({ sendMessage: () => answer.promise })
  const show = (isVisible: boolean) => {
    // `document.hidden` can't be assigned, so its getter is replaced, and the event tells the chat
    // to look again.
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(!isVisible)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  await signIn()
  await vi.waitFor(() => expect(chat.state.isConnected).toBe(true))
  const sending = chat.messages.send(written('你好'))
  show(false)
  await nextTick()
  // The message is still under way, so hiding the app must not cut the connection yet.
  expect(chat.state.isConnected).toBe(true)
  answer.resolve({ _id: 'm1', create_time: 1 })
  await sending
  await vi.waitFor(() => expect(chat.state.isConnected).toBe(false))
  // Nor does whatever else would hurry the connection.
  setPhone({ network: 'none' })
  setPhone({ network: 'wifi' })
  // Waits in real time, long enough for a new connection to show if the network's return had
  // started one.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(cloud.connections).toHaveLength(1)
  // Only showing the app again may open the second connection.
  show(true)
  await vi.waitFor(() => expect(cloud.connections).toHaveLength(2))
})
