import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import MyCard from '@/pagesUser/card/myCard.vue'
import { drawUserCard } from '@/services/card/poster'
import type { CardDetail } from '@/services/card/records'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { serverWith, type Answers } from '@/services/request/testing'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { emit, on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import MyCardImagePopup from './MyCardImagePopup.vue'

vi.mock('@/services/card/poster')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')
vi.mock('@/shell/http')

const coverNumbered = (number: number) => `https://a.example/${number}.png?version=009`

let pages: TestPages
let card: CardDetail
let answers: Answers
let codes: number
const share = vi.fn()

beforeEach(() => {
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(navigation, 'push').mockResolvedValue()
  vi.stubGlobal('hostServices', { share: { isInstalled: async () => true, share } })
  share.mockReset().mockResolvedValue('sent')
  store.commit('session/CLEAR_SESSION')
  store.commit('user/RESET')
  card = { id: 3, name: '林晓彤', card_info: { card_img_url: '' } }
  codes = 0
  answers = {
    '/user/card/info': () => ({ data: card }),
    '/user/independent-card/detail': () => ({ data: { card, card_img_url: '' } }),
    '/user/independent-card/share/create': () => ({ data: { share_code: `code${++codes}` } }),
    '/v2/user/check': () => ({ data: { need_type_in_info: false } }),
  }
  vi.mocked(sendRequest).mockReset().mockImplementation(async (request) => serverWith(answers)(request))
  vi.mocked(drawUserCard).mockReset().mockResolvedValue('blob:card')
  let uploads = 0
  vi.mocked(uploadCardImage)
    .mockReset()
    .mockImplementation(async () => `https://a.example/${++uploads}.png`)
})

const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: 't', userId })

async function open(query = ''): Promise<void> {
  const history = memoryHistory([`/myCard${query}`])
  const myCard = () => h(PageView, () => h(MyCard))
  pages = await openPages({ myCard }, { history })
  await flushPromises()
}

const popup = (title: string) =>
  pages.wrapper.findAllComponents(MyCardImagePopup).find((each) => each.props('title') === title)!
const sharePopup = () => popup('分享名片')

async function press(name: string): Promise<void> {
  await pages.wrapper.findAll('button').find((each) => each.text() === name)!.trigger('click')
  await flushPromises()
}

async function report(event: 'confirm' | 'regenerate' | 'imageError'): Promise<void> {
  sharePopup().vm.$emit(event as 'confirm')
  await flushPromises()
}

/** What the server was told at a path. */
const sent = (path: string) =>
  vi.mocked(sendRequest).mock.calls.filter(([{ url }]) => url.endsWith(path)).map(([{ data }]) => data)
const drawnKinds = () =>
  vi.mocked(drawUserCard).mock.calls.map(([, options]) => (options?.fromShareCode ? 'independent' : 'card'))

describe('the owner', () => {
  beforeEach(async () => {
    await signIn('3')
    await open()
  })

  it('has a picture with a code ready before the first share, and keeps it', async () => {
    await press('发送名片')
    await report('confirm')
    expect(sent('/share/create')).toEqual([{ card_img_url: coverNumbered(1), expire_days: 0 }])
    expect(drawnKinds()).toEqual(['independent'])
    expect(share.mock.lastCall![0]).toMatchObject({
      title: '我是林晓彤，邀请您创建电子名片和您的专属人脉地图',
      imageUrl: coverNumbered(1),
      miniProgram: { path: '/pagesUser/card/myCard?share_code=code1' },
    })
    expect(sharePopup().props('modelValue')).toBe(false)
  })

  it('keeps a popup that was opened anew when WeChat tells late how an earlier share has ended', async () => {
    let end = (_: string) => {}
    share.mockReturnValueOnce(new Promise((resolve) => (end = resolve)))
    await press('发送名片')
    await report('confirm')
    sharePopup().vm.$emit('update:modelValue', false)
    await press('发送名片')
    end('sent')
    await flushPromises()
    expect(sharePopup().props('modelValue')).toBe(true)
  })

  it('is no longer kept waiting for a share after leaving the card', async () => {
    let answer = () => {}
    answers['/v2/user/check'] = () =>
      new Promise((resolve) => (answer = () => resolve({ data: { need_type_in_info: false } })))
    const waits = vi.spyOn(feedback, 'withLoading')
    await press('发送名片')
    topPage()!.emit('unload')
    answer()
    await flushPromises()
    expect(waits.mock.calls.map(([title]) => title)).toEqual(['正在检查名片资料'])
  })

  it('hands out new pictures after each change, also one that comes while they are drawn', async () => {
    const change = async (name: string) => {
      card = { ...card, name }
      emit("userInfo's message is change", { source: 'myCard', action: 'profile-completed' })
      await flushPromises()
    }
    let finish = () => {}
    vi.mocked(drawUserCard).mockImplementationOnce(
      () => new Promise((resolve) => (finish = () => resolve('blob:card'))),
    )
    await change('林晓')
    await change('林彤')
    finish()
    await press('发送名片')
    const { name } = vi.mocked(drawUserCard).mock.lastCall![0]
    expect(name).toBe('林彤')
    expect(drawnKinds().slice(-2)).toEqual(['card', 'independent'])
    await report('confirm')
    expect(share.mock.lastCall![0].miniProgram.path).toContain(`code${codes}`)
  })

  it('hands out the card as it was read last, whoever asked for that', async () => {
    const answered: (() => void)[] = []
    answers['/user/card/info'] = () =>
      new Promise((resolve) => answered.push(() => resolve({ data: { ...card, name: '林彤' } })))
    emit("userInfo's message is change", { source: 'myCard', action: 'profile-completed' })
    await flushPromises()
    topPage()!.emit('pullDownRefresh')
    await flushPromises()
    for (const answer of answered) {
      answer()
      await flushPromises()
    }
    expect(vi.mocked(drawUserCard).mock.calls.slice(1).map(([{ name }]) => name)).toEqual(['林彤', '林彤'])
  })

  it('sees when a picture could not be drawn, and tries again', async () => {
    await press('发送名片')
    vi.mocked(uploadCardImage).mockRejectedValueOnce(new Error('Failed to fetch'))
    const forget = vi.spyOn(URL, 'revokeObjectURL')
    sharePopup().vm.$emit('imageError')
    await flushPromises()
    expect(forget).toHaveBeenCalledWith('blob:card')
    expect(feedback.toast).toHaveBeenLastCalledWith('封面生成失败，请重试')
    expect(sharePopup().text()).toContain('点击重新生成')
    await report('regenerate')
    expect(feedback.toast).toHaveBeenLastCalledWith('封面生成成功')
    expect(sharePopup().props('image')).toBe(coverNumbered(2))
    // A picture that never loads isn't drawn for ever.
    await report('imageError')
    expect(sharePopup().props('image')).toBe(coverNumbered(2))
  })
})

describe('somebody else', () => {
  it.each([
    ['without a picture', '', 1],
    ['with one of an earlier layout', 'https://a.example/old.png?version=008', 1],
    ['with a good one', coverNumbered(7), 0],
  ])('hands on a card %s, and changes nothing of it', async (_, card_img_url, drawn) => {
    card.card_info = { card_img_url }
    await signIn('7')
    await open('?id=3')
    await press('发送名片')
    await report('confirm')
    expect([...sent('/edit/cover/user'), ...sent('/edit/cover')]).toEqual([])
    expect(drawnKinds()).toEqual(Array(drawn).fill('card'))
    expect(share.mock.lastCall![0]).toMatchObject({
      imageUrl: drawn ? coverNumbered(1) : card_img_url,
      miniProgram: { path: '/pagesUser/card/myCard?id=Mw%3D%3D&type=share' },
    })
  })

  it('hands on the card as it is now, not as it was when it was opened', async () => {
    card.mobile = '13800200003'
    card.card_info = { card_img_url: coverNumbered(7) }
    await signIn('7')
    await open('?id=3')
    card = { ...card, mobile: '', is_show_mobile: 0, card_info: { card_img_url: '' } }
    await press('发送名片')
    expect(vi.mocked(drawUserCard).mock.lastCall?.[0]).toMatchObject({ mobile: '', is_show_mobile: 0 })
    expect(sharePopup().props('image')).toBe(coverNumbered(1))
  })

  it('gets no share of a card that could not be read again', async () => {
    card.card_info = { card_img_url: coverNumbered(7) }
    await signIn('7')
    await open('?id=3')
    answers['/user/card/info'] = () => ({ code: 400, message: '服务器忙' })
    await press('发送名片')
    expect(feedback.toast).toHaveBeenLastCalledWith('服务器忙')
    expect(sharePopup().props('modelValue')).toBe(false)
  })

  it('signs in first where a picture has to be made', async () => {
    await open('?id=Mw==&type=share')
    await press('发送名片')
    const login = pages.wrapper.findComponent(AppLoginPopup)
    expect(login.props('modelValue')).toBe(true)
    expect(drawUserCard).not.toHaveBeenCalled()
    await signIn('7')
    ;(login.props() as { onSuccess: () => void }).onSuccess()
    await flushPromises()
    expect(sharePopup().props()).toMatchObject({ modelValue: true, image: coverNumbered(1) })
  })

  it('hands on a card by the code that opened it', async () => {
    await signIn('7')
    await open('?share_code=abc')
    await press('发送名片')
    await report('confirm')
    expect(drawnKinds()).toEqual(['independent'])
    expect(sent('/share/create')).toEqual([])
    expect(share.mock.lastCall![0].miniProgram.path).toBe('/pagesUser/card/myCard?share_code=abc')
  })
})

describe('"生成名片"', () => {
  it('gives a visitor a card of their own, and saves its owner', async () => {
    const saved = vi.fn()
    const stop = on('contacts.saved', saved)
    await signIn('7')
    await open('?id=3')
    await press('生成名片')
    stop()
    expect(saved).toHaveBeenCalledExactlyOnceWith({ userId: 3, isSaved: true })
    expect(sent('/generate-bind')).toEqual([{ user_id: 3 }])
    expect(navigation.push).toHaveBeenCalledWith('/pagesUser/card/myCard')
  })

  it('stays on the card when the server refuses', async () => {
    answers['/user/card/generate-bind'] = () => ({ code: 400, message: '名片不存在' })
    await signIn('7')
    await open('?id=3')
    await press('生成名片')
    expect(feedback.toast).toHaveBeenCalledWith('名片不存在')
    expect(navigation.push).not.toHaveBeenCalled()
  })

  it('gives the owner, who was a guest until now, the picture that everybody may see', async () => {
    await open('?id=Mw==&type=share')
    await press('生成名片')
    await signIn('3')
    ;(pages.wrapper.findComponent(AppLoginPopup).props() as { onSuccess: () => void }).onSuccess()
    await flushPromises()
    expect(popup('保存名片').props('modelValue')).toBe(true)
    // The picture has none.
    expect(popup('保存名片').text()).not.toContain('二维码')
    expect(sent('/edit/cover')).toEqual([{ card_img_url: popup('保存名片').props('image') }])
    expect(sent('/generate-bind')).toEqual([])
  })
})
