import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { userApi } from '@/services/profile/userApi'
import { wxCodeApi } from '@/services/share/wxCodeApi'
import { saveToAlbum } from '@/shell/media/album'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { showToast } from '@/shell/toast'
import { store } from '@/store'
import MyCode from './myCode.vue'
import { drawPoster, pictureCode, textCode } from './myCode/poster'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/media/album', () => ({ saveToAlbum: vi.fn() }))
vi.mock('@/shell/toast')
vi.mock('./myCode/poster')

const draw = () => {}

beforeEach(() => {
  vi.clearAllMocks()
  signIn('7')
  vi.mocked(drawPoster).mockImplementation(async (_profile, code) => (code ? 'blob:complete' : 'blob:empty'))
  vi.mocked(pictureCode).mockResolvedValue(draw)
  vi.mocked(textCode).mockResolvedValue(draw)
  vi.mocked(saveToAlbum).mockResolvedValue()
  vi.spyOn(wxCodeApi, 'qrcode').mockResolvedValue({ data: '/code.png' } as never)
})

function signIn(userId: string): void {
  store.commit('session/SET_SESSION', { userId, accessToken: 'a', status: 'authenticated' })
  store.commit('user/SET_PROFILE', { id: userId, name: '林晓彤' })
}

async function open(query = '') {
  const { wrapper } = await openPages({
    start: () => null,
    code: MyCode,
    'pagesContacts/index/myFriend/add': () => null,
  })
  await pushPage(`/code${query}`)
  await flushPromises()
  const press = async (text: string) => {
    await wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  return { page: wrapper, press }
}

const toasts = () => vi.mocked(showToast).mock.calls.map(([{ text }]) => text)

it('saves the poster with its code once, however soon after the code has come', async () => {
  let finish = (_path: string) => {}
  vi.mocked(drawPoster).mockImplementation((_profile, code) =>
    code ? new Promise((resolve) => (finish = resolve)) : Promise.resolve('blob:empty'),
  )
  const { press } = await open()
  expect(wxCodeApi.qrcode).toHaveBeenCalledWith({ path: '/pages/index/index?type=share&userId=7' })
  await press('保存图片')
  await press('保存图片')
  expect(saveToAlbum).not.toHaveBeenCalled()
  finish('blob:complete')
  await flushPromises()
  expect(saveToAlbum).toHaveBeenCalledExactlyOnceWith({ path: 'blob:complete', name: 'Tavlo邀请码' })
  expect(toasts()).toEqual(['保存成功'])
})

it('saves nothing before the code has come, nor after it could not be read, and reads it anew', async () => {
  let fail = (_error: Error) => {}
  vi.mocked(wxCodeApi.qrcode).mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  const { page, press } = await open()
  await press('保存图片')
  fail(new Error('服务器繁忙'))
  await flushPromises()
  await press('保存图片')
  expect(toasts()).toEqual(['二维码正在生成，请稍候', '服务器繁忙'])
  expect(page.text()).toContain('服务器繁忙，点击重试')

  await press('服务器繁忙，点击重试')
  await press('保存图片')
  expect(saveToAlbum).toHaveBeenCalledExactlyOnceWith({ path: 'blob:complete', name: 'Tavlo邀请码' })
})

it('keeps the file of no poster that is neither shown nor being saved', async () => {
  const forgotten = vi.spyOn(URL, 'revokeObjectURL')
  const posters = () => forgotten.mock.calls.flat().filter((path) => path.startsWith('blob:own'))
  vi.mocked(drawPoster).mockImplementation(async (_profile, code) => (code ? 'blob:own' : 'blob:own-empty'))
  let finish = () => {}
  vi.mocked(saveToAlbum).mockReturnValue(new Promise((resolve) => (finish = resolve)))
  const { press } = await open()
  await press('保存图片')
  await backPage()
  expect(posters()).toEqual(['blob:own-empty'])
  finish()
  await flushPromises()
  expect(posters()).toEqual(['blob:own-empty', 'blob:own'])
})

it('learns from the profile who the member is when the sign-in has not told', async () => {
  signIn('')
  vi.spyOn(userApi, 'profile').mockResolvedValue({ data: { id: 7 } } as never)
  await open()
  expect(wxCodeApi.qrcode).toHaveBeenCalledWith({ path: '/pages/index/index?type=share&userId=7' })
})

it('draws the code for new friends without the server', async () => {
  await open('?mode=friend')
  expect(textCode).toHaveBeenCalledWith(
    '{"version":2,"operate_type":"add_friend","data":{"friend_user_id":"7"}}',
  )
  expect(wxCodeApi.qrcode).not.toHaveBeenCalled()
  expect(topPage()?.title).toBe('我的好友二维码')
})

it('leads whoever follows a shared code to its owner', async () => {
  await open('?mode=friend&friend_user_id=9')
  expect(topPage()?.url).toBe('/pagesContacts/index/myFriend/add?friend_user_id=9')
  expect(drawPoster).not.toHaveBeenCalled()
})
