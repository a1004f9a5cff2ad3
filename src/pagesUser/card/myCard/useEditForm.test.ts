import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { openPages } from '@/shell/pages/testing'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import { useEditForm } from './useEditForm'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/upload/storageUpload')

const company = {
  address: '华夏路32号',
  province: '广东省',
  city: '广州市',
  longitude: '113.3',
  latitude: '23.1',
}
const shownAddress = '广东省广州市华夏路32号'
const edit = vi.fn()

async function open(name = '周嘉宁') {
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/v2/user/detail': () => ({ data: { name, company } }),
      '/v2/user/edit': ({ data }) => edit(data),
    }),
  )
  let form!: ReturnType<typeof useEditForm>
  await openPages({ card: { setup: () => ((form = useEditForm()), () => null) } })
  await form.load()
  return form
}

beforeEach(() => edit.mockReset())

type Form = Awaited<ReturnType<typeof open>>

it.each<[string, (form: Form) => unknown, object]>([
  ['that is left alone', () => {}, company],
  ['that is typed and put back', (form) => ((form.address.value = 'A'), (form.address.value = shownAddress)), company],
  ['that is emptied', (form) => (form.address.value = ' '), company],
  [
    'that is typed',
    (form) => (form.address.value = '华夏路33号'),
    { address: '华夏路33号', longitude: '113.3', latitude: '23.1' },
  ],
  [
    'that is picked',
    (form) => form.takePlace({ address: '体育西路', longitude: '113.4', latitude: '23.2' }),
    { address: '体育西路', longitude: '113.4', latitude: '23.2' },
  ],
])('sends an address %s with a region only where it is the stored one', async (_, change, sent) => {
  const form = await open()
  expect(form.address.value).toBe(shownAddress)
  change(form)
  expect(await form.save()).toBe(true)
  const { address, province, city, longitude, latitude } = edit.mock.lastCall![0]
  expect(JSON.parse(JSON.stringify({ address, province, city, longitude, latitude }))).toEqual(sent)
})

it('asks members whom the app has named for their own name', async () => {
  const tell = vi.spyOn(feedback, 'toast')
  const form = await open('Tavlo人脉用户')
  expect(await form.save()).toBe(false)
  form.form.value!.name = '阿布都热合曼江'
  expect(await form.save()).toBe(false)
  expect(tell.mock.calls).toEqual([['请输入姓名'], ['姓名最多6个字符']])
  expect(edit).not.toHaveBeenCalled()
  form.form.value!.name = ' 阿布都热合曼 '
  expect(await form.save()).toBe(true)
  expect(edit.mock.lastCall![0].name).toBe('阿布都热合曼')
})

it('uploads no picture twice when the save has to be repeated', async () => {
  const upload = vi.mocked(uploadProfileImage).mockImplementation(async (path) => path.replace('blob:', 'https://a.example/'))
  const form = await open()
  form.form.value!.environment_imgs = ['blob:1', 'blob:2', 'blob:3']
  upload.mockImplementationOnce(async () => 'https://a.example/1')
  upload.mockRejectedValueOnce(new Error('图片上传失败，请重试'))
  expect(await form.save()).toBe(false)
  upload.mockClear()
  expect(await form.save()).toBe(true)
  expect(upload.mock.calls.map(([path]) => path).filter((path) => path.startsWith('blob:'))).toEqual(['blob:2', 'blob:3'])
  expect(edit.mock.lastCall![0].environment_imgs).toEqual([1, 2, 3].map((number) => `https://a.example/${number}`))
})

it('says why the server refuses the changes, and keeps them', async () => {
  const tell = vi.spyOn(feedback, 'toast')
  const form = await open()
  form.form.value!.scope = '茶叶'
  edit.mockReturnValueOnce({ code: 400, message: '内容包含敏感词' })
  expect(await form.save()).toBe(false)
  await flushPromises()
  expect(tell).toHaveBeenLastCalledWith('内容包含敏感词')
  expect(form.form.value!.scope).toBe('茶叶')
})
