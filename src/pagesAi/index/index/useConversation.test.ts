import { afterEach, beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import type { AiBotClient } from '@/services/ai/cozeClient'
import { feedback } from '@/services/feedback/feedback'
import { useConversation, type Conversation } from './useConversation'

const question = (id: string, content: string, created_at = 1) => ({ id, type: 'question', content, created_at })
const answer = (id: string, content: string, created_at = 1) => ({ id, type: 'answer', content, created_at })

let scope: EffectScope
let chat: Conversation
let isWatched: boolean
const client = {
  conversationId: '',
  sendText: vi.fn(),
  loadConversation: vi.fn(),
  deleteConversation: vi.fn(),
}
let toast: MockInstance
const said = () =>
  chat.items.map((item) => (item.type === 'demand' ? item.displayContent : 'content' in item && item.content))

function ask(text: string): Promise<void> {
  chat.input.value = text
  return chat.send()
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  client.conversationId = ''
  isWatched = true
  scope = effectScope()
  const options = { client: client as unknown as AiBotClient, greeting: '你好', isWatched: () => isWatched }
  chat = scope.run(() => useConversation(options))!
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

describe('a question', () => {
  it('is shown at once, and its answer typed below it before the next one can be asked', async () => {
    client.sendText.mockResolvedValue({ data: [question('1', '谁做餐饮'), answer('2', '林先生')] })
    const asked = ask(' 谁做餐饮 ')
    expect([said(), chat.input.value, chat.isThinking.value]).toEqual([['你好', '谁做餐饮'], '', true])
    await asked
    expect(said()).toEqual(['你好', '谁做餐饮', '林'])
    await ask('还有谁')
    vi.runAllTimers()
    expect(said()).toEqual(['你好', '谁做餐饮', '林先生'])
    expect([client.sendText.mock.calls, chat.canAsk.value]).toEqual([[['谁做餐饮']], true])
  })

  it('is answered whole when nobody looks', async () => {
    isWatched = false
    client.sendText.mockResolvedValue({ data: [answer('2', '林先生')] })
    await ask('谁做餐饮')
    expect(said()).toEqual(['你好', '谁做餐饮', '林先生'])
  })

  it.each([
    ['the bot fails', () => client.sendText.mockRejectedValue(new Error('AI 回复超时，请稍后重试')), 'AI 回复超时，请稍后重试'],
    ['it says nothing', () => client.sendText.mockResolvedValue({ data: [] }), 'AI 暂未返回可展示内容'],
  ])('goes back into the input when %s', async (_, prepare, text) => {
    prepare()
    await ask('谁做餐饮')
    expect([said(), chat.input.value, chat.canAsk.value]).toEqual([['你好'], '谁做餐饮', true])
    expect(toast).toHaveBeenCalledWith(text)
  })

  it('stays, to be asked again, when something else was written meanwhile', async () => {
    client.sendText.mockRejectedValueOnce(new Error('AI 服务网络异常'))
    const asked = ask('谁做餐饮')
    chat.input.value = '谁做物流'
    await asked
    expect([said(), chat.input.value]).toEqual([['你好', '谁做餐饮'], '谁做物流'])
    const [, failed] = chat.items
    expect(chat.failed.has(failed!.id)).toBe(true)

    client.sendText.mockResolvedValue({ data: [answer('2', '林')] })
    await chat.askAgain(failed as Parameters<Conversation['askAgain']>[0])
    expect(said()).toEqual(['你好', '谁做餐饮', '林'])
    expect(chat.failed.has(chat.items[1]!.id)).toBe(false)
  })

  it.each([
    ['answer', () => client.sendText.mockResolvedValue({ data: [answer('2', '林')] })],
    ['failure', () => client.sendText.mockRejectedValue(new Error('AI 服务网络异常'))],
  ])('has no use for an %s once the page is closed', async (_, prepare) => {
    prepare()
    const asked = ask('谁做餐饮')
    scope.stop()
    await asked
    expect(said()).toEqual(['你好', '谁做餐饮'])
    expect(toast).not.toHaveBeenCalled()
  })
})

describe('an earlier conversation', () => {
  const first = [question('1', '谁做餐饮', 1), answer('2', '林', 1)]
  const second = [question('3', '谁做物流', 2), answer('4', '周', 2)]

  it.each([
    ['in order', [...first, ...second]],
    ['newest first', [...first, ...second].reverse()],
  ])('that comes %s has each answer below its question', async (_, messages) => {
    client.loadConversation.mockResolvedValue({ data: messages })
    expect(await chat.reopen('7')).toBe(true)
    expect(said()).toEqual(['谁做餐饮', '林', '谁做物流', '周'])
  })

  it('without messages says so', async () => {
    client.loadConversation.mockResolvedValue({ data: [] })
    await chat.reopen('7')
    expect(said()).toEqual(['该历史对话暂无可展示内容'])
  })

  it('that can’t be read leaves the chat as it is', async () => {
    client.loadConversation.mockRejectedValue(new Error('Bad Gateway'))
    expect(await chat.reopen('7')).toBe(false)
    expect([said(), chat.canAsk.value]).toEqual([['你好'], true])
    expect(toast).toHaveBeenCalledWith('历史对话加载失败')
  })

  it.each([
    ['7', ['你好']],
    ['8', ['谁做餐饮', '林']],
  ])('of which number %s is deleted leaves %j', async (id, left) => {
    client.loadConversation.mockResolvedValue({ data: first })
    client.deleteConversation.mockResolvedValue({})
    client.conversationId = '7'
    await chat.reopen('7')
    expect(await chat.forget(id)).toBe(true)
    expect(said()).toEqual(left)
  })
})
