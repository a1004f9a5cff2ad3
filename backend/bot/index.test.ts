/*
 * Tests the bot platform over its HTTP routes, from the token to the answers, conversations and
 * voice input. openBot signs a member in, fetches an access token and returns helpers that send it
 * with each call. Each test gets a new backend with its own clock, and moves that clock by hand to
 * let answers become ready or tokens expire.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

type Backend = ReturnType<typeof startBackend>
type Bot = Awaited<ReturnType<typeof openBot>>

/** The bot platform as a member's phone meets it. */
async function openBot(backend: Backend, member: string) {
  const { post } = await backend.as(member)
  const { data } = await post('/ai/get/token')

  // Sends one request with the member's token and returns the parsed body alone, so tests judge
  // refusals by code or message. A form goes out untouched, because the request must set its
  // multipart boundary itself; anything else is sent as JSON.
  async function call(method: string, path: string, body?: object | FormData, cookie = '') {
    const response = await backend.app.request(`/bot${path}`, {
      method,
      headers: { Authorization: `Bearer ${data.access_token}`, cookie },
      body: body instanceof FormData ? body : JSON.stringify(body),
    })
    return response.json()
  }

  async function begin(name: string): Promise<string> {
    return (await call('POST', '/v1/conversation/create', { bot_id: data.bot_id, name })).data.id
  }

  // The user_id is the same for whichever member asks. The backend does not read it, as the token
  // tells who is calling.
  const ask = (conversation: string, content: string) =>
    call('POST', `/v3/chat?conversation_id=${conversation}`, {
      bot_id: data.bot_id,
      user_id: 'tavlo_1',
      additional_messages: [{ role: 'user', content }],
    })

  /** All that the bot says to a question in a conversation of its own. */
  async function replies(question: string): Promise<{ type: string; content: string }[]> {
    const conversation = await begin(question)
    const { data: chat } = await ask(conversation, question)
    // Moves the clock past the time for thinking; before that the list of replies would be empty.
    backend.wait(10_000)
    return (await call('GET', `/v3/chat/message/list?conversation_id=${conversation}&chat_id=${chat.id}`)).data
  }

  const list = async () =>
    (await call('GET', `/v1/conversations?bot_id=${data.bot_id}&page_num=1&page_size=50`)).data.conversations
  return { call, begin, ask, replies, list }
}

let backend: Backend
let bot: Bot

// A new backend for each test keeps conversations, blocks and the moved clock from reaching the
// next one.
beforeEach(async () => {
  backend = startBackend()
  bot = await openBot(backend, 'zhoujianing')
})

/**
 * The pattern ends at a backslash followed by the letter n, not at a real line break, because the
 * names stand in JSON text where line breaks are escaped.
 */
const namesIn = (text: string) => [...text.matchAll(/姓名: (.+?)\\n/g)].map(([, name]) => name)

describe('what the bot says', () => {
  it.each([
    ['谁做餐饮供应链', ['马晓峰', '阿布都热合曼', '吴俊杰', '丁俊熙']],
    ['你好，认识做法律的人吗？', ['黄思敏']],
    ['深圳有哪些做供应链金融的', ['丁俊熙']],
    ['黄思敏是谁', ['黄思敏']],
  ])('to “%s” names %j', async (question, names) => {
    // Takes the first reply that names anybody. The names are then compared as a list, so their
    // order counts too.
    const found = (await bot.replies(question)).find(({ content }) => content.includes('姓名: '))
    expect(namesIn(found!.content)).toEqual(names)
  })

  it.each([
    ['你好', 'TavloAI'],
    ['谢谢！', '不客气'],
    ['怎样更换手机号？', '修改号码'],
    ['给我讲个笑话', '没有找到'],
  ])('to “%s” is plain text about %s', async (question, text) => {
    const [reply] = await bot.replies(question)
    expect(reply).toMatchObject({ type: 'answer', content: expect.stringContaining(text) })
    // Square brackets and asterisks would be Markdown marks, which plain text must not contain.
    expect(reply!.content).not.toMatch(/[[\]*]/)
  })

  it('names nobody who hides from the member', async () => {
    const member = backend.world.members.find(({ handle }) => handle === 'huangsimin')!
    // Put straight into the world. The two questions then try both ways to find her, by trade and
    // by name.
    backend.world.blocks.add({ owner_id: member.id, user_id: 1, type: 'user_info' })
    for (const question of ['认识做法律的人吗？', '黄思敏是谁']) {
      expect(JSON.stringify(await bot.replies(question))).not.toContain('姓名: 黄思敏')
    }
  })

  it('can answer what it suggests', async () => {
    const suggestions = (await bot.replies('谁做餐饮供应链')).filter(({ type }) => type === 'follow_up')
    expect(suggestions).toHaveLength(2)
    // Each suggestion is asked in a conversation of its own and must lead to at least one person.
    for (const { content } of suggestions) expect(JSON.stringify(await bot.replies(content))).toContain('姓名: ')
  })
})

it('thinks for some seconds, and keeps the conversation', async () => {
  const conversation = await bot.begin('你好')
  const { data: chat } = await bot.ask(conversation, '你好')
  const messages = async () =>
    (await bot.call('POST', `/v1/conversation/message/list?conversation_id=${conversation}`)).data
  expect(chat.status).toBe('in_progress')
  // Before the answer is ready, the conversation shows the question alone.
  expect(await messages()).toHaveLength(1)
  backend.wait(5000)
  const path = `/v3/chat/retrieve?conversation_id=${conversation}&chat_id=${chat.id}`
  expect((await bot.call('GET', path)).data.status).toBe('completed')
  // Only the first two messages are compared, since suggestions may follow the answer.
  expect((await messages()).slice(0, 2)).toMatchObject([{ type: 'question', content: '你好' }, { type: 'answer' }])
})

it('lets nobody list, read, continue or delete the conversations of others', async () => {
  const conversation = await bot.begin('你好')
  const { data: chat } = await bot.ask(conversation, '你好')
  const stranger = await openBot(backend, 'chenguodong')
  expect(await stranger.list()).toEqual([])
  const query = `conversation_id=${conversation}`
  // The stranger holds a valid token, so these calls get past the token check and must fail on the
  // ownership of the conversation. The list below then shows that the refused deletion removed
  // nothing.
  for (const refused of [
    stranger.call('POST', `/v1/conversation/message/list?${query}`),
    stranger.call('GET', `/v3/chat/message/list?${query}&chat_id=${chat.id}`),
    stranger.ask(conversation, '你好'),
    stranger.call('DELETE', `/v1/conversations/${conversation}`),
  ]) {
    expect(await refused).toMatchObject({ message: '对话不存在' })
  }
  expect(await bot.list()).toMatchObject([{ id: conversation, name: '你好' }])
  await bot.call('DELETE', `/v1/conversations/${conversation}`)
  expect(await bot.list()).toEqual([])
})

it('takes a token for a day', async () => {
  const request = { headers: { Authorization: 'Bearer unknown' } }
  // Checked on the raw response, because the call helper drops the HTTP status.
  expect((await backend.app.request('/bot/v1/conversations', request)).status).toBe(401)
  await bot.begin('你好')
  // Twenty-five hours, one more than the token's day.
  backend.wait(25 * 60 * 60 * 1000)
  expect(await bot.call('GET', '/v1/conversations')).toMatchObject({ code: 4100 })
})

describe('the recogniser', () => {
  // The start of an MP3 frame without an ID3 tag in front, the second of the two forms that the
  // backend accepts.
  const mp3 = new Uint8Array([0xff, 0xfb, 0x90])

  it.each([
    ['what the phone pretends', mp3, `speech=${encodeURIComponent('你好')}`, { code: 0, data: { text: '你好' } }],
    ['nothing', mp3, 'speech=none', { code: 0, data: { text: '' } }],
    ['no recording but mp3', new Uint8Array([1, 2, 3]), '', { message: '录音格式不支持' }],
  ])('hears %s', async (_, sound, cookie, answer) => {
    // The sound only decides whether the format is accepted; the text that is heard comes from the
    // cookie.
    const form = new FormData()
    form.append('file', new File([sound], 'voice.mp3'))
    expect(await bot.call('POST', '/v1/audio/transcriptions', form, cookie)).toMatchObject(answer)
  })
})
