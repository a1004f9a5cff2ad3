import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import AppImageUploader from '@/components/form/AppImageUploader.vue'
import AppIndustryPopup from '@/components/form/AppIndustryPopup.vue'
import { handleUnauthorized } from '@/services/lostSession'
import { answerLost, type Answers, serverWith } from '@/services/request/testing'
import { uploadDemandImage } from '@/services/upload/storageUpload'
import { sendRequest } from '@/shell/http'
import { pressBack, pushPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import AddDemand from './add.vue'
import RegionRow from './add/RegionRow.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')
vi.mock('@/shell/http')

const stored = {
  title: '找二十把椅子',
  content: '木头的',
  businesses: { contacts: '吴俊杰', contact_number: '13800000000', industry: '家居建材', industry_id: 7 },
  locations: { province: '广东省', province_id: 1, city: '深圳市', city_id: 2, area: '福田区', area_id: 3 },
  tags: [{ tag_id: 12 }, '标签13'],
  imgs: ['https://a.example/old.png'],
}

let pages: TestPages
let answers: Answers
const saved = vi.fn<(body: unknown) => object>()

beforeEach(() => {
  localStorage.clear()
  store.commit('certification/RESET')
  store.commit('session/SET_SESSION', { accessToken: 't', userId: '5', status: 'authenticated' })
  store.commit('user/SET_PROFILE', { id: 5, name: ' 周嘉宁 ', mobile: '13800200001' })
  saved.mockReset().mockReturnValue({})
  vi.mocked(uploadDemandImage).mockReset().mockImplementation(async (path) => path.replace('blob:', 'https://'))
  answers = {
    '/user/prove/detail': () => ({ data: { status: 2 } }),
    '/tag/list': () => ({ data: [11, 12, 13].map((id) => ({ id, tag_name: `标签${id}` })) }),
    '/content/detail/8': () => ({ data: stored }),
    '/businesses/add': ({ data }) => saved(data),
    '/businesses/edit/8': ({ data }) => saved(data),
  }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
})

async function open(query = ''): Promise<void> {
  const history = memoryHistory(['/home', `/form${query}`])
  pages = await openPages({ home: () => null, form: AddDemand }, { history })
  await flushPromises()
}

async function press(name: string): Promise<void> {
  await pages.wrapper.findAll('button').find((button) => button.text() === name)!.trigger('click')
  await flushPromises()
}

const toast = () => toastState.toast.value?.text
const own = { title: '找三十张桌子', content: '可以叠放' }

async function fillIn(): Promise<void> {
  pages.wrapper.getComponent(RegionRow).vm.$emit('update:modelValue', { area_id: '3' })
  pages.wrapper.getComponent(AppIndustryPopup).vm.$emit('confirm', { all_arr: [{ id: 7, name: '家居建材' }] })
  await pages.wrapper.findAll('input')[2]!.setValue(own.title)
  await pages.wrapper.get('textarea').setValue(own.content)
  await press('标签11')
}

const take = (images: string[]) =>
  pages.wrapper.getComponent(AppImageUploader).vm.$emit('update:modelValue', images)

it('keeps the pictures in the member’s order, and uploads none twice', async () => {
  await open('?id=8')
  take(['blob:new', 'https://a.example/old.png', 'blob:newer'])
  vi.mocked(uploadDemandImage).mockResolvedValueOnce('https://new').mockRejectedValueOnce(new Error('图片太大'))
  await press('保存')
  expect([toast(), saved.mock.calls]).toEqual(['图片太大', []])

  saved.mockReturnValueOnce({ code: 400, message: '内容包含敏感词' })
  await press('保存')
  expect(toast()).toBe('内容包含敏感词')
  await press('标签11')
  await press('保存')
  const imgs = ['https://new', 'https://a.example/old.png', 'https://newer']
  expect(saved.mock.lastCall![0]).toMatchObject({ title: '找二十把椅子', area_id: '3', tag_ids: [11, 12, 13], imgs })
  const sent = vi.mocked(uploadDemandImage).mock.calls.map(([path]) => path)
  expect(sent.filter((path) => path === 'blob:new')).toHaveLength(1)
  expect(vi.mocked(uploadDemandImage).mock.calls.slice(-3).map(([path]) => path)).toEqual(imgs)
  expect(pages.wrapper.text()).toContain('已保存成功，待平台审核通过后，将自动展示在商机')
})

it('keeps what another phone has changed, while a demand is edited and while the edit waits as a draft', async () => {
  await open('?id=8')
  await pages.wrapper.get('textarea').setValue('可以叠放')
  store.commit('app/SET_BACKGROUNDED', true)
  await flushPromises()
  store.commit('app/SET_BACKGROUNDED', false)
  answers['/content/detail/8'] = () => ({ data: { ...stored, title: '找三十把椅子' } })
  await open('?id=8')
  expect(pages.wrapper.findAll('input').map(({ element }) => element.value)).toContain('找三十把椅子')

  const locations = { ...stored.locations, area: '南山区', area_id: 4 }
  answers['/content/detail/8'] = () => ({ data: { ...stored, title: '找三十把椅子', locations } })
  await press('保存')
  expect(saved.mock.lastCall![0]).toMatchObject({ title: '找三十把椅子', content: '可以叠放', area: '南山区', area_id: '4' })
})

it.each([
  ['', '发布'],
  ['?id=8', '保存'],
])('opened with "%s" finds again what was filled in when the app ends while its pictures are uploaded', async (query, verb) => {
  await open(query)
  await fillIn()
  take(['data:new'])
  vi.mocked(uploadDemandImage).mockReturnValue(new Promise(() => {}))
  await press(verb)
  expect(uploadDemandImage).toHaveBeenCalled()

  await open(query)
  expect(pages.wrapper.get('textarea').element.value).toBe(own.content)
  expect(pages.wrapper.getComponent(AppImageUploader).props('modelValue')).toEqual(['data:new'])
})

it('counts as published when only the answer of the server was lost', async () => {
  const made = { ...own, created_at: String(Date.now()) }
  answers['/businesses/add'] = answerLost
  answers['/businesses/user/businesses/list'] = () => ({ data: { data: [{ ...made, title: '找桌子' }] } })
  await open()
  await fillIn()
  await press('发布')
  expect(pages.wrapper.text()).not.toContain('已发布成功')
  answers['/businesses/user/businesses/list'] = () => ({ data: { data: [made] } })
  await press('发布')
  expect(pages.wrapper.text()).toContain('已发布成功')
})

it('lets a member publish who has been certified meanwhile', async () => {
  answers['/user/prove/detail'] = () => ({ data: { status: 1 } })
  await open()
  await press('发布')
  expect(toast()).toBe('请先完成身份认证')
  await pushPage('/home')
  answers['/user/prove/detail'] = () => ({ data: { status: 2 } })
  await pressBack()
  await flushPromises()
  expect(pages.wrapper.text()).toContain('你已通过身份认证')
  await press('发布')
  expect(toast()).toBe('请选择需求行业')
})

it('offers the member’s own name and number for a new demand, and what they left unfinished', async () => {
  await open()
  const values = () => pages.wrapper.findAll('input').map(({ element }) => element.value)
  expect(values()).toEqual(['周嘉宁', '13800200001', ''])
  await pages.wrapper.findAll('input')[2]!.setValue('找二十把椅子')
  await press('标签13')
  await pressBack()
  await flushPromises()
  await press('保存')
  await open()
  expect(values()).toEqual(['周嘉宁', '13800200001', '找二十把椅子'])
  expect(pages.wrapper.findAll('[aria-pressed=true]').map((tag) => tag.text())).toEqual(['标签13'])
})

it('tells why there is no form, and tries again', async () => {
  const { '/tag/list': tags } = answers
  answers['/tag/list'] = () => ({ code: 500, message: 'Server error' })
  await open()
  expect(pages.wrapper.text()).toContain('发布商机所需资料加载失败')
  answers['/tag/list'] = tags!
  await press('重新加载')
  expect(pages.wrapper.text()).toContain('标签11')
})

it('keeps what was typed when the session ends, and lets the member sign in there', async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  const signIn = (userId = '5') => store.dispatch('session/completeLogin', { accessToken: 't', userId })
  await signIn()
  await open()
  const title = () => pages.wrapper.findAll('input')[2]!
  await title().setValue('找二十把椅子')
  await handleUnauthorized()
  expect(pages.wrapper.findComponent(AppLoginPopup).props('modelValue')).toBe(true)
  await signIn()
  expect(title().element.value).toBe('找二十把椅子')
  await signIn('6')
  await press('发布')
  expect(toast()).toBe('登录账号已变更，请重新进入发布页')
})
