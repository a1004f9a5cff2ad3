import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { drawUserCard } from '@/services/card/poster'
import { feedback } from '@/services/feedback/feedback'
import { serverWith, type Answers } from '@/services/request/testing'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { sendRequest } from '@/shell/http'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ShareUserApp from './shareUserApp.vue'

vi.mock('@/services/card/poster')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')
vi.mock('@/shell/http')

const stored = 'https://pictures.example/stored.png'
const uploaded = 'https://pictures.example/uploaded.png'
const contact = { id: 4, name: '100%&周敏', share_cover: stored, share_cover_version: '009' }
const share = vi.fn()
const isInstalled = vi.fn()
let pages: TestPages
let answers: Answers

beforeEach(async () => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  vi.stubGlobal('hostServices', { share: { isInstalled, share } })
  isInstalled.mockReset().mockResolvedValue(true)
  share.mockReset().mockResolvedValue('sent')
  answers = { '/user/private/map/detail/4': () => ({ data: { ...contact, share_cover: stored } }) }
  vi.mocked(sendRequest).mockReset().mockImplementation((request) => serverWith(answers)(request))
  vi.mocked(drawUserCard).mockReset().mockResolvedValue('blob:card')
  vi.mocked(uploadCardImage).mockReset().mockResolvedValue(uploaded)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
})

async function open(data: string): Promise<void> {
  const history = memoryHistory(['/home', '/list', `/share?data=${encodeURIComponent(data)}`])
  pages = await openPages({ home: () => null, list: () => null, share: ShareUserApp }, { history })
  await flushPromises()
}

async function press(name: string): Promise<void> {
  const buttons = pages.wrapper.findAll('button')
  await buttons.find((each) => [each.text(), each.attributes('aria-label')].includes(name))!.trigger('click')
  await flushPromises()
}

it('sends a contact with the picture that it has, and is done', async () => {
  await open(JSON.stringify(contact))
  await press('发送')
  expect(drawUserCard).not.toHaveBeenCalled()
  expect(share.mock.lastCall![0]).toMatchObject({
    title: '分享了【100%&周敏】的名片，快来认识一下吧！',
    imageUrl: stored,
    miniProgram: { path: '/pagesSelfConnect/selfDetail/selfDetail?id=NA%3D%3D&type=share' },
  })
  await vi.waitFor(() => expect(topPage()?.route).toBe('list'))
})

it('reads the contact that the address names by its id alone', async () => {
  await open('{"id":4}')
  await press('发送')
  expect(share.mock.lastCall![0]).toMatchObject({ title: expect.stringContaining('100%&周敏'), imageUrl: stored })
})

it('names members who have given no name yet', async () => {
  await open(JSON.stringify(contact))
  expect(pages.wrapper.text()).toContain('Tavlo用户给你分享了他的人脉')
})

it('says why a contact can not be read, and closes', async () => {
  answers['/user/private/map/detail/4'] = () => ({ code: 400, message: '该人脉不存在或已删除' })
  await open('{"id":4}')
  await vi.waitFor(() => expect(topPage()?.route).toBe('list'))
  expect(feedback.toast).toHaveBeenCalledWith('该人脉不存在或已删除')
})

it('leaves the page below alone when it was closed before WeChat has answered', async () => {
  let answer = (_: unknown) => {}
  share.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await open(JSON.stringify(contact))
  await press('发送')
  await press('取消')
  answer({})
  await flushPromises()
  expect(topPage()?.route).toBe('list')
})

it('draws a new picture where the layout has changed, and whenever the member asks', async () => {
  await open(JSON.stringify({ ...contact, share_cover_version: '008' }))
  expect(drawUserCard).toHaveBeenCalledTimes(1)
  answers['/user/private/map/detail/4'] = () => ({ data: { ...contact, share_cover: uploaded } })
  vi.mocked(uploadCardImage).mockResolvedValue(`${uploaded}?2`)
  await press('重新生成封面')
  await press('发送')
  expect(share.mock.lastCall![0].imageUrl).toBe(`${uploaded}?2`)
})

const drawn = 'blob:card'
it.each([
  ['is drawn', () => vi.mocked(drawUserCard).mockRejectedValue(new Error('x')), '生成失败，请重试', undefined],
  ['is uploaded', () => vi.mocked(uploadCardImage).mockRejectedValue(new Error('x')), '封面上传失败：请稍后重试', drawn],
  [
    'is kept',
    () => (answers['/user/private/map/edit/4'] = () => ({ code: 500, message: '服务繁忙' })),
    '封面已上传，保存失败：服务繁忙',
    uploaded,
  ],
])('sends the best picture there is when it fails before it %s', async (_, fail, text, picture) => {
  fail()
  answers['/user/private/map/detail/4'] = () => ({ data: { ...contact, share_cover: '' } })
  await open(JSON.stringify({ ...contact, share_cover: '' }))
  expect(feedback.toast).toHaveBeenLastCalledWith(text)
  await press('发送')
  expect(share.mock.lastCall?.[0].imageUrl).toBe(picture)
  if (!picture) expect(feedback.toast).toHaveBeenLastCalledWith('分享封面未生成，请点击封面重新生成后再发送')
})

it('stays when there is no WeChat', async () => {
  isInstalled.mockResolvedValue(false)
  await open(JSON.stringify(contact))
  await press('发送')
  expect(feedback.toast).toHaveBeenCalledWith('未安装微信，无法分享')
  expect(topPage()?.route).toBe('share')
})

it('closes when nobody can tell whom to share', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  await open('{"name')
  expect(topPage()?.route).toBe('list')
})
