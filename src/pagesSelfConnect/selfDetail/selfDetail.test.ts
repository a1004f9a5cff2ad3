import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { drawUserCard } from '@/services/card/poster'
import { feedback } from '@/services/feedback/feedback'
import { serverWith, type Answers } from '@/services/request/testing'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { emit } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import SelfDetail from './selfDetail.vue'

vi.mock('@/services/card/poster')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')
vi.mock('@/shell/http')

const cover = 'https://pictures.example/cover.png'
const share = vi.fn()
let pages: TestPages
let answers: Answers
let contact: Record<string, unknown>

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.stubGlobal('hostServices', { share: { isInstalled: async () => true, share } })
  share.mockReset().mockResolvedValue('sent')
  contact = {
    id: 4,
    name: '100%&周敏',
    address: '北京路1号',
    share_cover: cover,
    user_tags: [{ tag_id: 30, tag: { id: 30, tag_name: '餐饮' } }],
    pu_tags: [{ tag_id: 8, tag_name: '客户' }],
  }
  answers = {
    '/user/private/map/detail/4': () => ({ data: { ...contact } }),
    '/private/user/share/detail': () => ({ data: { ...contact } }),
  }
  vi.mocked(sendRequest).mockReset().mockImplementation((request) => serverWith(answers)(request))
  vi.mocked(drawUserCard).mockReset().mockResolvedValue('blob:card')
  vi.mocked(uploadCardImage).mockResolvedValue(cover)
  store.commit('session/CLEAR_SESSION')
})

const signIn = () => store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
const sent = (path: string) =>
  vi.mocked(sendRequest).mock.calls.filter(([{ url }]) => url.includes(path)).map(([{ data }]) => data)
const time = async (length: number) => {
  await vi.advanceTimersByTimeAsync(length)
  await flushPromises()
}

async function open(query: string): Promise<void> {
  const detail = () => h(PageView, () => h(SelfDetail))
  const blank = () => h('main')
  const history = memoryHistory(['/home', '/list', `/detail?${query}`])
  pages = await openPages({ home: blank, list: blank, detail, form: blank }, { history })
  await time(0)
}

async function press(name: string): Promise<void> {
  await pages.wrapper.findAll('button').find((each) => each.text() === name)!.trigger('click')
  await flushPromises()
}

describe('a contact of the own book', () => {
  beforeEach(signIn)

  it('gets a picture when it has none, once the page is there', async () => {
    contact.share_cover = ''
    await open('id=4')
    expect(drawUserCard).not.toHaveBeenCalled()
    await time(500)
    expect(sent('/edit/4')).toEqual([expect.objectContaining({ share_cover: cover, pu_tags: [8] })])
    await press('分享')
    expect(share.mock.lastCall![0]).toMatchObject({
      title: '分享了私域人脉【100%&周敏】，快来认识一下吧！',
      imageUrl: cover,
      miniProgram: { path: '/pagesSelfConnect/selfDetail/selfDetail?id=NA%3D%3D&type=share' },
    })
  })

  it('gets none when the member has left before', async () => {
    contact.share_cover = ''
    let answer = () => {}
    const late = new Promise<void>((resolve) => (answer = resolve))
    answers['/user/private/map/detail/4'] = () => late.then(() => ({ data: contact }))
    await open('id=4')
    await backPage()
    answer()
    await time(500)
    expect(drawUserCard).not.toHaveBeenCalled()
  })

  it('keeps the picture that it has', async () => {
    await open('id=4')
    await time(500)
    expect(drawUserCard).not.toHaveBeenCalled()
  })

  it('is read anew when the member comes back from editing it', async () => {
    await open('id=4')
    await pushPage('/form')
    contact.name = '周晓敏'
    emit('connectMy:updateItem', { id: 4 })
    await time(0)
    expect(sent('/detail/4')).toHaveLength(1)
    await backPage()
    await time(0)
    expect(pages.wrapper.text()).toContain('周晓敏')
  })

  it.each([
    ['\u202e敏周', '敏周', '敏周的人脉详情'],
    ['', '未命名用户', '人脉详情'],
  ])('is called as in the lists: "%s"', async (name, shown, title) => {
    contact.name = name
    await open('id=4')
    expect([pages.wrapper.get('main h1').text(), topPage()?.title]).toEqual([shown, title])
    await press('分享')
    expect(share.mock.lastCall![0].title).toBe(`分享了私域人脉【${shown}】，快来认识一下吧！`)
  })

  it('is deleted, and the page left once', async () => {
    vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
    await open('id=4')
    await press('删除')
    expect(sent('/batch/delete')).toEqual([{ ids: [4] }])
    await backPage()
    await time(1000)
    expect(pages.history.index).toBe(1)
  })

  it('leaves the page alone that the member has opened meanwhile', async () => {
    vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
    await open('id=4')
    await press('删除')
    await pushPage('/form')
    await time(1000)
    expect(topPage()?.route).toBe('form')
  })
})

describe('a contact that somebody has handed on', () => {
  it('is saved by a guest who signs in, without the tags of the other member', async () => {
    await open(`id=${encodeURIComponent(encodeURIComponent('NA=='))}&type=share`)
    expect(sent('/share/detail')).toEqual([{ id: 'NA==' }])
    await press('存入我的私有人脉')
    expect(sent('/map/add')).toEqual([])

    await signIn()
    ;(pages.wrapper.findComponent(AppLoginPopup).props() as { onSuccess: () => void }).onSuccess()
    await time(0)
    await press('已添加')
    const copies = sent('/map/add')
    expect(copies).toEqual([expect.objectContaining({ name: '100%&周敏', tags: [30], pu_tags: [] })])
    expect(copies[0]).not.toHaveProperty('id')
  })

  it('says what it lacks, which only its owner can add', async () => {
    const ask = vi.spyOn(feedback, 'confirm')
    await open('id=NA==&type=share')
    await press('拨打电话')
    expect(feedback.toast).toHaveBeenCalledWith('手机号码未完善')
    expect(ask).not.toHaveBeenCalled()
  })

  it('can be asked for again when it does not come', async () => {
    answers['/private/user/share/detail'] = () => ({ code: 400, message: '分享的人脉不存在或已删除' })
    await open('id=NA==&type=share')
    expect(pages.wrapper.text()).toContain('分享的人脉不存在或已删除')
    answers['/private/user/share/detail'] = () => ({ data: contact })
    await press('重新加载')
    expect(pages.wrapper.text()).toContain('北京路1号')
  })
})
