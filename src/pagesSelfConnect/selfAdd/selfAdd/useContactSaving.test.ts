import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { drawUserCard } from '@/services/card/poster'
import { feedback } from '@/services/feedback/feedback'
import { answerLost, serverWith } from '@/services/request/testing'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import { sendRequest } from '@/shell/http'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { formOf } from './contactForm'
import { useContactForm } from './useContactForm'
import { useContactSaving } from './useContactSaving'

vi.mock('@/shell/http')
vi.mock('@/services/card/poster')
vi.mock('@/services/upload/storageUpload')

const search = 'pagesSelfConnect/selfSearch/selfSearch'
const contact = { name: '周敏', city: '深圳市', address: '软件园路1号', latitude: '22.5', longitude: '113.9' }
const old = { ...contact, environment_imgs: ['https://a/1.jpg'], share_cover: 'https://a/old.png' }
const cover = { share_cover: 'https://a/cover.png', share_cover_version: '009' }

const add = vi.fn<(body: unknown) => unknown>()
const edit = vi.fn<(body: unknown) => unknown>()
const detail = vi.fn<() => unknown>()
let book: object[]
let tell: MockInstance<typeof feedback.toast>
let page: ReturnType<typeof useContactForm> & ReturnType<typeof useContactSaving>

beforeEach(() => {
  vi.useRealTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  tell = vi.spyOn(feedback, 'toast')
  add.mockReset().mockReturnValue({ message: '添加成功' })
  edit.mockReset().mockReturnValue({ message: '编辑成功' })
  detail.mockReset().mockReturnValue({ data: old })
  book = []
  vi.mocked(drawUserCard).mockReset().mockResolvedValue('cover')
  vi.mocked(uploadProfileImage).mockReset().mockImplementation(async (path) =>
    path.startsWith('https:') ? path : `https://a/${path}.png`,
  )
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/private/map/detail/4': () => detail(),
      '/user/private/map/list': () => ({ data: { data: book } }),
      '/user/private/map/add': ({ data }) => add(data),
      '/user/private/map/edit/4': ({ data }) => edit(data),
    }),
  )
})

async function openForm(id?: string, pages = {}): Promise<void> {
  const form = {
    setup() {
      const loaded = useContactForm(id)
      page = { ...loaded, ...useContactSaving(loaded, id) }
      void loaded.load()
      return () => null
    },
  }
  await openPages({ below: () => null, list: () => null, form, ...pages })
  await pushPage('/list')
  await pushPage('/form')
  await flushPromises()
  if (!id) page.form.value = formOf(contact)
}

it('adds a contact once, however often it is asked to, and shows it in the search', async () => {
  await openForm(undefined, { [search]: () => null })
  await Promise.all([page.save(), page.save()])
  expect(add).toHaveBeenCalledOnce()
  expect(add).toHaveBeenCalledWith(expect.objectContaining({ ...contact, ...cover }))
  expect(topPage()).toMatchObject({
    route: search,
    query: { contactName: '"周敏"', lat: '22.5', lng: '113.9' },
  })
  expect(tell).toHaveBeenCalledExactlyOnceWith('添加成功')
})

it('takes the place of no page that was opened meanwhile', async () => {
  await openForm(undefined, { [search]: () => null })
  add.mockImplementation(() => pushPage('/list'))
  await page.save()
  expect(topPage()?.route).toBe('list')
  await backPage()
  await page.save()
  expect([add.mock.calls.length, topPage()?.route]).toEqual([1, search])
})

it('adds no contact anew that has arrived, though nobody could tell at first', async () => {
  await openForm(undefined, { [search]: () => null })
  add.mockReturnValue(answerLost())
  let uploads = 0
  vi.mocked(uploadProfileImage).mockImplementation(async () => `https://a/${++uploads}.png`)
  await page.save()
  expect(tell).toHaveBeenCalledExactlyOnceWith('请求失败')
  book = [{ ...contact, share_cover: 'https://a/1.png' }]
  await page.save()
  expect(add).toHaveBeenCalledOnce()
  expect(topPage()?.route).toBe(search)
})

it('undoes nothing that another phone has saved of the contact since', async () => {
  await openForm('4')
  detail.mockReturnValue({ data: { ...old, remark: '同学', latitude: '22.6' } })
  page.form.value.scope = '茶叶'
  await page.save()
  expect(edit).toHaveBeenCalledWith(
    expect.objectContaining({ scope: '茶叶', remark: '同学', latitude: '22.6', ...cover }),
  )
})

it('keeps no cover that shows what another phone has changed', async () => {
  await openForm('4')
  detail.mockReturnValue({ data: { ...old, name: '周晓敏' } })
  await page.save()
  expect(edit).toHaveBeenCalledWith(expect.objectContaining({ name: '周晓敏', share_cover: '' }))
})

it('only looks for the search again when that did not open', async () => {
  await openForm()
  await page.save()
  await page.save()
  expect(add).toHaveBeenCalledOnce()
  expect(tell.mock.calls).toEqual(Array(2).fill(['已添加，点击「查看搜索结果」重试']))
})

it('sends that an edited contact has lost its pictures, and its cover when no new one can be drawn', async () => {
  await openForm('4')
  page.form.value.environment_imgs = []
  vi.mocked(drawUserCard).mockRejectedValue(new Error())
  await page.save()
  const lost = { environment_imgs: [], share_cover: '', share_cover_version: '' }
  expect(edit).toHaveBeenCalledWith(expect.objectContaining({ ...contact, ...lost }))
})

it('goes on without an avatar that can not be uploaded', async () => {
  await openForm('4')
  vi.mocked(uploadProfileImage).mockRejectedValueOnce(new Error())
  page.form.value.avatar = 'face'
  await page.save()
  expect(edit).toHaveBeenCalledWith(expect.objectContaining({ icon: '' }))
})

it('saves nothing while a picture is missing in the storage, and then uploads only that', async () => {
  await openForm('4')
  page.form.value.product_imgs = ['one', 'two']
  page.form.value.environment_imgs = []
  vi.mocked(uploadProfileImage).mockRejectedValueOnce(new Error())
  await page.save()
  expect(tell).toHaveBeenCalledExactlyOnceWith('部分图片上传失败，请重试')
  expect(edit).not.toHaveBeenCalled()

  await page.save()
  expect(edit).toHaveBeenCalledWith(
    expect.objectContaining({ product_imgs: ['https://a/one.png', 'https://a/two.png'] }),
  )
  const uploads = vi.mocked(uploadProfileImage).mock.calls.map(([path]) => path)
  expect(uploads).toEqual(['one', 'two', 'one', 'cover'])
})

it.each([
  [{ code: 400, message: '内容包含敏感词' }, '内容包含敏感词'],
  [{ code: 500, message: 'SQL state 42S02' }, '编辑失败'],
])('says why an edit failed: %j', async (answer, text) => {
  await openForm('4')
  edit.mockReturnValue(answer)
  await page.save()
  expect(tell).toHaveBeenCalledExactlyOnceWith(text)
  expect(topPage()?.route).toBe('form')
})

it('leaves an edited contact once, also when the member is quicker', async () => {
  await openForm('4')
  vi.useFakeTimers()
  await page.save()
  expect(page.savedText.value).toBe('编辑成功')
  await page.save()
  expect(edit).toHaveBeenCalledOnce()
  await backPage()
  await vi.runAllTimersAsync()
  expect(topPage()?.route).toBe('list')
})
