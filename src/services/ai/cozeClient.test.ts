/*
 * Runs AiBotClient against a scripted platform on a fake clock. Each test may replace entries of
 * `steps`; the mocked sendRequest plays them back by path and notes each call with its time in
 * `sent`. Uploads bypass that script and are mocked one by one. Since the clock starts at 0,
 * expected times are plain milliseconds since the start of the test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { ApiResult } from '@/services/request/client'
import { ShellError } from '@/shell/errors'
import { sendRequest, type HttpAnswer, type HttpRequest } from '@/shell/http'
import { uploadFile } from '@/shell/upload'
import { store } from '@/store'
import { aiConfigApi } from './api'
import { AiBotClient } from './cozeClient'

vi.mock('@/shell/http')
vi.mock('@/shell/upload')

const second = 1000
const offline = new ShellError('request:fail')
/**
 * The mock recognises this very object and lets the call's whole timeout pass before it throws;
 * another error with the same text would fail at once.
 */
const slow = new ShellError('request:fail timeout')

/**
 * An error is thrown, an object with a statusCode is answered as it is, and anything else becomes
 * the body of a 200.
 */
type Step = ShellError | HttpAnswer | object
/** The platform's next answers to each call, the last of them again and again. */
let steps: Record<string, Step[]>
let sent: (HttpRequest & { path: string; at: number })[]
let client: AiBotClient

const http = (statusCode: number, data: unknown = '', headers = {}): HttpAnswer => ({ statusCode, data, headers })

beforeEach(() => {
  vi.useFakeTimers({ now: 0 })
  sent = []
  steps = {
    '/v1/conversation/create': [{ data: { id: 7 } }],
    '/v3/chat': [{ data: { id: 'c', status: 'created' } }],
    '/v3/chat/retrieve': [{ data: { status: 'completed' } }],
    '/v3/chat/message/list': [{ data: [{ content: '好' }] }],
  }
  // Replaces the network for every call but uploads. The path loses its /bot prefix and its query,
  // so one entry of `steps` serves all ids.
  vi.mocked(sendRequest).mockImplementation(async (request) => {
    const path = request.url.replace(/^\/bot|\?.*$/g, '')
    sent.push({ ...request, path, at: Date.now() })
    // A path without a script answers a success that has no data.
    const known = steps[path] ?? [{}]
    // The last step is never removed, so a single entry answers a poll for as long as it goes on.
    const step = known.length > 1 ? known.shift()! : known[0]!
    if (step === slow) await new Promise((resolve) => setTimeout(resolve, request.timeout))
    if (step instanceof Error) throw step
    // The step is spread after code 0 and can therefore turn the answer into a refusal with a code
    // of its own.
    return 'statusCode' in step ? (step as HttpAnswer) : http(200, { code: 0, ...step })
  })
  client = new AiBotClient({ token: 't', botId: 'b', userId: 5 })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => void vi.useRealTimers())

/** How a question ends, and after how many milliseconds. */
async function ask(question = ' 你好 '): Promise<{ reply?: unknown; failure?: string; time: number }> {
  // Both handlers are attached before the clock moves, so a failure on the way is never left
  // unhandled, and the time is taken at the moment the question ends.
  const asked = client.sendText(question).then(
    ({ data }) => ({ reply: data, time: Date.now() }),
    ({ message }) => ({ failure: message, time: Date.now() }),
  )
  await vi.runAllTimersAsync()
  return asked
}

describe('a question', () => {
  it('begins a conversation of its name, which the next one continues', async () => {
    expect(await ask()).toMatchObject({ reply: [{ content: '好' }] })
    await ask('再见')
    // The second question goes straight to the chat call, as the client still holds conversation
    // 7.
    expect(sent.map(({ method = 'GET', url }) => `${method} ${url}`)).toEqual([
      'POST /bot/v1/conversation/create',
      'POST /bot/v3/chat?conversation_id=7',
      'GET /bot/v3/chat/retrieve?conversation_id=7&chat_id=c',
      'GET /bot/v3/chat/message/list?conversation_id=7&chat_id=c',
      'POST /bot/v3/chat?conversation_id=7',
      'GET /bot/v3/chat/retrieve?conversation_id=7&chat_id=c',
      'GET /bot/v3/chat/message/list?conversation_id=7&chat_id=c',
    ])
    // The name is the question without the blanks around it.
    expect(sent[0]!.data).toEqual({ bot_id: 'b', name: '你好' })
    expect(sent[1]).toMatchObject({
      headers: { Authorization: 'Bearer t' },
      data: { user_id: 'tavlo_5', stream: false, additional_messages: [{ role: 'user', content: '你好' }] },
    })
  })

  // Polls come a second apart. Over the bad connection they fail at 1 s and 2 s, the one at 3 s
  // hangs for the 30 s that a call may take, and the one at 34 s succeeds. A lost message list is
  // read again at 2 s without asking for the status anew. Only polling outlives such failures: a
  // chat call that times out ends the question after 30 s.
  it.each<[string, Record<string, Step[]>, object]>([
    ['answered at once', { '/v3/chat': [{ data: { id: 'c', status: 'completed' } }] }, { time: 0 }],
    ['answered after a while', { '/v3/chat/retrieve': [{}, { data: { status: 'new' } }, { data: { status: 'completed' } }] }, { time: 3 * second }],
    ['asked for over a bad connection', { '/v3/chat/retrieve': [offline, http(502), slow, { data: { status: 'completed' } }] }, { time: 34 * second }],
    ['answered, but lost on the way', { '/v3/chat/message/list': [offline, { data: [] }] }, { time: 2 * second }],
    ['never answered', { '/v3/chat/retrieve': [{}] }, { failure: 'AI 回复超时，请稍后重试', time: 150 * second }],
    ['cut off for good', { '/v3/chat/retrieve': [offline] }, { failure: 'AI 回复超时，请稍后重试', time: 150 * second }],
    ['not taken', { '/v3/chat': [slow] }, { failure: 'AI 服务请求超时，请稍后重试', time: 30 * second }],
  ])('can be %s', async (_, answers, outcome) => {
    Object.assign(steps, answers)
    expect(await ask()).toMatchObject(outcome)
  })

  it('is answered to a phone that slept meanwhile', async () => {
    steps['/v3/chat/retrieve'] = [{}, { data: { status: 'completed' } }]
    const asked = client.sendText('你好')
    await vi.advanceTimersByTimeAsync(second)
    // Moves the clock without firing timers. The next look finds the deadline of 150 s missed by
    // far more than 2 s, which the client takes for sleep, so it grants 10 s more instead of
    // giving up.
    vi.setSystemTime(600 * second)
    await vi.runAllTimersAsync()
    expect(await asked).toMatchObject({ data: [{ content: '好' }] })
  })

  it('that is blank is not sent', async () => {
    expect(await ask('  ')).toMatchObject({ failure: '请输入消息' })
    expect(sent).toEqual([])
  })
})

describe('a refusal', () => {
  const chat = (status: string, last_error = {}, fail_reason = '') => ({ data: { id: 'c', status, last_error, fail_reason } })
  // A blank msg gives way to fail_reason, which is trimmed and followed by the code. One code has
  // a fixed text that replaces the platform's, whether it comes in last_error or in the answer
  // itself. The text "0" counts as success, so that case fails only later, for want of a chat id.
  it.each<[Step, string]>([
    [chat('requires_action'), 'AI 对话需要当前页面不支持的工具，请联系管理员'],
    [chat('cancelled'), 'AI 对话已取消，请重试'],
    [chat('canceled'), 'AI 对话已取消，请重试'],
    [chat('failed'), 'AI 对话失败，请稍后重试'],
    [chat('failed', { code: 5, msg: ' ' }, ' 太忙 '), '太忙（5）'],
    [chat('failed', { code: 708028048, msg: '太忙' }), 'AI 服务暂时异常，请稍后重试（708028048）'],
    [{ code: 708028048, msg: '太忙' }, 'AI 服务暂时异常，请稍后重试（708028048）'],
    [{ code: 3, msg: '参数错误' }, '参数错误'],
    [{ code: 3 }, 'AI 服务处理失败'],
    [http(500), 'AI 服务请求失败（500）'],
    [http(429, { message: '请求太多' }), '请求太多'],
    [{ code: '0', data: {} }, 'AI 对话创建失败'],
  ])('of %j reads “%s”', async (answer, failure) => {
    steps['/v3/chat'] = [answer]
    // Time 0 shows that a refused question is neither repeated nor polled for.
    expect(await ask()).toMatchObject({ failure, time: 0 })
  })

  // The header wins if it looks like an id: 1 to 100 letters, digits, "_" or "-". One with a blank
  // gives way to the id in the body, and one of 101 characters is left out as "-".
  it.each([
    [{ 'x-tt-logid': 'a_1-B' }, { logid: 'other' }, 'a_1-B'],
    [{ 'x-tt-logid': 'has blank' }, { logid: 'b' }, 'b'],
    [{}, { logid: 'x'.repeat(101) }, '-'],
  ])('is logged by its id, and by nothing that was said (%j, %j)', async (headers, detail, id) => {
    steps['/v3/chat'] = [http(200, { code: 3, msg: '你好', detail }, headers)]
    await ask()
    expect(vi.mocked(console.warn).mock.calls).toEqual([[`[tavlo-ai] stage=create status=request_error code=3 logId=${id}`]])
  })
})

describe('an earlier conversation', () => {
  const history = '/v1/conversation/message/list'

  it('is continued once it could be read', async () => {
    // The first load succeeds and the second breaks; the third, without an id, is stopped before
    // it reaches the script.
    steps[history] = [{ data: [] }, offline]
    await client.loadConversation('a/b')
    // The slash has to be encoded to stay part of the id.
    expect(sent[0]!.url).toBe(`/bot${history}?conversation_id=a%2Fb`)
    await expect(client.loadConversation('other')).rejects.toThrow('AI 服务网络异常')
    await expect(client.loadConversation('')).rejects.toThrow('缺少历史会话参数')
    expect(client.conversationId).toBe('a/b')
  })

  it('is no longer continued once it is deleted', async () => {
    await client.loadConversation(8)
    await client.deleteConversation(9)
    expect(client.conversationId).toBe('8')
    // The number 8 matches the stored "8" because ids are compared as text.
    await client.deleteConversation(8)
    expect(client.conversationId).toBe('')
  })
})

describe('a recording', () => {
  it.each([
    [{ code: 0, data: { text: '你好' } }, '你好'],
    [{ code: 0, data: { text: '', result: '再见' } }, '再见'],
    [{ code: 0, data: null }, ''],
  ])('answered with %j says “%s”', async (body, text) => {
    // Uploads answer with JSON as text, which the client has to parse first.
    vi.mocked(uploadFile).mockResolvedValue(http(200, JSON.stringify(body)))
    expect(await client.transcribe('blob:voice')).toBe(text)
  })

  // The 502 and the broken upload are each tried twice and fail the same way again; the refusal
  // with code 4 and the timeout end at the first try.
  it.each([
    [http(200, '{"code":4,"msg":"听不清"}'), '听不清'],
    [http(502, '<html>'), '语音识别失败'],
    [new ShellError('uploadFile:fail timeout'), '语音识别超时，请重试'],
    [new ShellError('uploadFile:fail'), '语音上传失败'],
  ])('answered with %j fails with “%s”', async (answer, failure) => {
    if (answer instanceof Error) vi.mocked(uploadFile).mockRejectedValue(answer)
    else vi.mocked(uploadFile).mockResolvedValue(answer)
    // Has to be set up before the timers run, since the rejection can come while they do.
    const failed = expect(client.transcribe('blob:voice')).rejects.toThrow(failure)
    await vi.runAllTimersAsync()
    await failed
  })

  it('is sent again after a connection broke, but not after a long wait', async () => {
    const heard = http(200, { code: 0, data: { text: '你好' } })
    // The third answer would succeed, so the test fails if the client ever sends the recording
    // more than twice.
    vi.mocked(uploadFile).mockRejectedValueOnce(offline).mockRejectedValueOnce(slow).mockResolvedValue(heard)
    const failed = expect(client.transcribe('blob:voice')).rejects.toThrow('语音识别超时，请重试')
    await vi.runAllTimersAsync()
    await failed
  })
})

describe('an expired token', () => {
  const expired = http(401, { code: 4100, msg: '授权已过期' })
  const found = { data: { conversations: [] } }
  const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: userId, userId })

  // Runs after the outer beforeEach, which has just built the `steps` that this adds to.
  beforeEach(() => {
    vi.spyOn(aiConfigApi, 'token').mockResolvedValue({ code: 200, data: { access_token: 'next' } } as ApiResult)
    steps['/v1/conversations'] = [expired, found]
  })

  it('is renewed by the call that it stops', async () => {
    // The client was made for user 5, and a new token is accepted only while that same member is
    // signed in.
    await signIn('5')
    expect(await client.listConversations()).toMatchObject(found)
    vi.mocked(uploadFile).mockResolvedValueOnce(expired).mockResolvedValue(http(200, { code: 0, data: { text: '你好' } }))
    expect(await client.transcribe('blob:voice')).toBe('你好')
    // Only two calls are listed because the upload isn't recorded in `sent`; its own renewal shows
    // in the second request for a token.
    expect(sent.map(({ headers }) => headers?.Authorization)).toEqual(['Bearer t', 'Bearer next'])
    expect(aiConfigApi.token).toHaveBeenCalledTimes(2)
  })

  it('is not replaced by the one of another member', async () => {
    await signIn('6')
    await expect(client.listConversations()).rejects.toThrow('授权已过期')
    // The call isn't repeated with the other member's token, and the first error is passed on.
    expect(sent).toHaveLength(1)
  })

  it('that can’t be renewed is asked for once', async () => {
    await signIn('5')
    steps['/v1/conversations'] = [expired]
    await expect(client.listConversations()).rejects.toThrow('授权已过期')
    // The repeated call runs outside the catch, so a second 401 ends it instead of starting
    // another renewal.
    expect(sent).toHaveLength(2)
  })
})

it('without a token nothing is sent', async () => {
  client = new AiBotClient({ botId: 'b' })
  expect(client.userId).toBe('tavlo_guest')
  // All three check the configuration before they send anything, and as async methods they reject
  // rather than throw.
  for (const call of [client.sendText('你好'), client.listConversations(), client.transcribe('blob:voice')]) {
    await expect(call).rejects.toThrow('AI 服务配置不完整，请稍后重试')
  }
  expect(sent).toEqual([])
})
