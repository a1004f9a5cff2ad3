import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { chat, type ImMessage, type ImUser } from '@/chat'
import ImMessageContent from '@/components/chat/ImMessageContent.vue'
import { feedback } from '@/services/feedback/feedback'
import { openConversation } from '@/services/im/conversations'
import { navigation } from '@/services/navigation'
import { openExternalLink } from '@/shell/externalLink'
import { previewImages } from '@/shell/media/preview'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import RichText from '@/shell/widgets/RichText.vue'
import { neighbours } from './preview'

vi.mock('@/services/im/conversations')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/externalLink')
vi.mock('@/shell/media/preview')

const load = vi.fn<typeof chat.users.load>()
const conversation = { id: 'single_1' } as Awaited<ReturnType<typeof chat.conversations.get>>

beforeEach(() => {
  vi.mocked(previewImages).mockReset()
  vi.spyOn(navigation, 'push').mockResolvedValue()
  Object.assign(chat, {
    state: { currentUser: { _id: 'me' } },
    files: { provider: 'aliyun', urlOf: async (source: string) => source.replace('cloud:', 'https:') },
    users: { load },
    conversations: { get: async () => conversation },
  })
})

function show(msg: Partial<ImMessage>, others: Partial<ImMessage>[] = []) {
  const provide = { [neighbours as symbol]: () => others }
  return mount(ImMessageContent, { props: { msg }, global: { provide } })
}

const picture = (url: string): Partial<ImMessage> =>
  reactive({ type: 'image', state: 0 as const, body: { url, width: 400, height: 300 } })

it('keeps showing a picture of this phone once it is uploaded', async () => {
  const msg = picture('blob:a')
  const message = show(msg)
  expect(message.find('[aria-label="正在上传"]').exists()).toBe(true)
  Object.assign(msg.body as object, { url: 'cloud://x.example/a' })
  await flushPromises()
  expect(message.find('[aria-label="正在上传"]').exists()).toBe(false)
  expect(message.get('img').attributes('src')).toBe('blob:a')
  await message.setProps({ msg: picture('cloud://x.example/b') })
  await flushPromises()
  expect(message.get('img').attributes('src')).toBe('https://x.example/b')
})

it('shows a picture among those around it, and loads one again that failed', async () => {
  const msg = picture('cloud://x.example/a')
  const others = [picture('cloud://x.example/0'), { type: 'text', body: 'a' }, { type: 'image', body: null }]
  const message = show(msg, [...others, msg])
  await message.trigger('click')
  await flushPromises()
  const urls = ['https://x.example/0', 'https://x.example/a']
  expect(previewImages).toHaveBeenCalledWith({ urls, current: urls[1] })
  expect(message.emitted('viewMsg')).toEqual([[msg]])

  await message.get('img').trigger('error')
  expect(message.get('img').attributes('src')).toContain('placeholder')
  await message.trigger('click')
  await flushPromises()
  expect(message.get('img').attributes('src')).toBe(urls[1])
  expect(previewImages).toHaveBeenCalledTimes(1)
})

it('hands the address of a video over whole', async () => {
  const url = 'https://x.example/a.mp4?sign=1&until=2'
  const message = show({ type: 'video', body: { url, width: 1920, height: 1080 } })
  await flushPromises()
  expect(message.get('img').attributes('src')).toMatch(/a\.mp4\?sign=1&until=2&x-oss-process=video/)
  await message.trigger('click')
  await flushPromises()
  expect(navigation.push).toHaveBeenCalledWith('/pagesPackages/im/video', { url })
})

it('shows the picture of a video once its address is found at last', async () => {
  const url = 'https://x.example/a.mp4'
  Object.assign(chat.files, { urlOf: vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(url) })
  const message = show({ type: 'video', body: { url: 'cloud://x.example/a.mp4' } })
  await flushPromises()
  const poster = () => message.find('img.poster').exists()
  expect(poster()).toBe(false)
  await message.trigger('click')
  await flushPromises()
  expect(poster()).toBe(true)
})

it('draws of a rich text only what a member can write, and opens its links and pictures', async () => {
  const message = show({
    type: 'rich-text',
    body: [
      { name: 'span', attrs: { class: 'nickname', user_id: '3' }, children: [{ type: 'text', text: '@<i>林' }] },
      { name: 'script', children: [{ type: 'text', text: 'alert(1)' }] },
      { name: 'a', attrs: { href: 'https://a.example' }, children: [{ type: 'text', text: '说明' }] },
      { name: 'a', attrs: { href: 'https://b.example' }, children: [{ type: 'text', text: 'bank.example' }] },
      { name: 'img', attrs: { src: 'cloud://x.example/a', onerror: 'alert(1)' } },
    ],
  })
  await flushPromises()
  expect(message.text()).toBe('@<i>林alert(1)说明https://b.example/')
  expect(message.getComponent(RichText).props('html')).toMatch(/^<b>@&lt;i&gt;林<\/b>alert\(1\)<a [^>]*>说明<\/a><a [^>]*>https:\/\/b.example\/<\/a><img [^>]*>$/)
  expect(message.get('img').attributes()).not.toHaveProperty('onerror')
  await message.get('a').trigger('click')
  expect(openExternalLink).toHaveBeenCalledWith('https://a.example/')
  await message.get('img').trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: ['https://x.example/a'], current: 'https://x.example/a' })
})

it('reads what there is of a rich text that nobody could have written here', async () => {
  const text = { type: 'text', text: '好' }
  const body = [null, 5, { type: 'text' }, { name: 'img', attrs: null }, { name: 'p', children: [null, text] }, { name: 'b', children: 5 }]
  const msg = { type: 'rich-text', body }
  expect(show(msg).text()).toBe('好')
  expect(chat.messages.noteOf(msg)).toBe('[图片]好')
})

it.each([
  ['林晓彤', async () => ({ nickname: '林晓彤' }) as ImUser],
  ['Tavlo用户', async () => undefined],
  ['Tavlo用户', () => Promise.reject(new Error('offline'))],
])('names the person of a card "%s"', async (name, answer) => {
  load.mockImplementation(answer)
  const message = show({ type: 'userinfo-card', group_id: 'g', body: { user_id: 'she' } })
  expect(message.text()).toContain('[...加载中]')
  await flushPromises()
  expect(message.text()).toContain(name)
  await message.trigger('click')
  await flushPromises()
  expect(conversation.source).toEqual({ group_id: 'g' })
  expect(openConversation).toHaveBeenCalledWith('single_1')
})

it.each([
  ['image', { url: 'cloud://x.example/a' }],
  ['video', { url: 'cloud://x.example/a' }],
  ['userinfo-card', { user_id: 'she' }],
])('opens no %s once the member has gone on to another page', async (type, body) => {
  vi.mocked(openConversation).mockClear()
  vi.mocked(navigation.push).mockClear()
  await openPages({ chat: () => null, other: () => null })
  let answer = () => {}
  const waiting = new Promise<void>((resolve) => (answer = resolve))
  const message = show({ type, body })
  await flushPromises()
  Object.assign(chat, {
    files: { urlOf: (source: string) => waiting.then(() => source) },
    conversations: { get: () => waiting.then(() => conversation) },
  })
  await message.trigger('click')
  await pushPage('/other')
  answer()
  await flushPromises()
  for (const open of [previewImages, navigation.push, openConversation]) expect(open).not.toHaveBeenCalled()
})

it('opens no chat with oneself', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  await show({ type: 'userinfo-card', body: { user_id: 'me' } }).trigger('click')
  expect(toast).toHaveBeenCalledWith('不能和自己聊天')
})
