import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import AddActivity from './addActivityDefault.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const stored = {
  id: 8,
  title: '周末茶会',
  content: '一起喝茶',
  cover: 'https://a.example/cover.png',
  activity: { number: 20, begin_at: '2026-05-02', end_at: '2026-05-02', apply_end_at: '2026-05-01' },
  locations: { area: '天河区', area_id: 3, address: '天河路1号' },
}

let pages: TestPages
let answers: Answers
const saved = vi.fn<(body: unknown) => object>()

beforeEach(async () => {
  localStorage.clear()
  vi.spyOn(console, 'info').mockReturnValue()
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['activity'])
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
  saved.mockReset().mockReturnValue({})
  answers = {
    '/activity/detail/8': () => ({ data: stored }),
    '/activity/user/edit/8': ({ data }) => saved(data),
  }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
})

async function open(query = ''): Promise<void> {
  pages = await openPages({ home: () => null, form: AddActivity }, { history: memoryHistory(['/home', `/form${query}`]) })
  await flushPromises()
}

async function press(name: string): Promise<void> {
  const buttons = pages.wrapper.findAll('button')
  await buttons.find((button) => button.text().startsWith(name))!.trigger('click')
  await flushPromises()
}

const toast = () => toastState.toast.value?.text
const title = () => pages.wrapper.get<HTMLInputElement>('input').element.value

function fail(draft: object): void {
  store.commit('publish/RECALL_FAILED', { type: 'activity', place: '@1', draft, failure: '内容包含敏感词' })
}

it.each([
  ['', { id: '' }, '失败的活动', '发布'],
  ['', { id: '9' }, '', '发布'],
  ['?retry=1', { id: '9' }, '失败的活动', '提交'],
  ['?id=8', { id: '9' }, '周末茶会', '提交'],
])('opened with "%s" after a failure of %o shows "%s"', async (query, draft, shown, verb) => {
  fail({ ...draft, form: { title: '失败的活动' } })
  await open(query)
  expect(title()).toBe(shown)
  expect(pages.wrapper.text().includes('内容包含敏感词')).toBe(shown === '失败的活动')
  expect(pages.wrapper.findAll('button').map((button) => button.text())).toContain(verb)
})

it.each(['as a draft', 'to be sent again'])('brings back only what was changed of an activity while the edit waits %s', async (way) => {
  const imgs = ['https://a.example/1.png']
  answers['/activity/detail/8'] = () => ({ data: { ...stored, imgs } })
  await open('?id=8')
  await pages.wrapper.get('input').setValue('周日茶会')
  if (way === 'as a draft') store.commit('app/SET_BACKGROUNDED', true)
  else {
    saved.mockReturnValueOnce({ code: 400, message: '内容包含敏感词' })
    await press('提交')
  }
  await flushPromises()
  store.commit('app/SET_BACKGROUNDED', false)

  const newer = { ...stored, title: '茶会', content: '一起喝红茶', imgs: [...imgs, 'https://a.example/2.png'] }
  answers['/activity/detail/8'] = () => ({ data: newer })
  await open(way === 'as a draft' ? '?id=8' : '?retry=1')
  await press('提交')
  expect(saved.mock.lastCall![0]).toMatchObject({ title: '周日茶会', content: '一起喝红茶', imgs: newer.imgs })
})

it('changes nothing that another phone has changed while the form was open', async () => {
  await open('?id=8')
  await pages.wrapper.get('input').setValue('周日茶会')
  answers['/activity/detail/8'] = () => ({ data: { ...stored, title: '茶会', content: '一起喝红茶' } })
  await press('提交')
  expect(saved.mock.lastCall![0]).toMatchObject({ title: '周日茶会', content: '一起喝红茶', desc: '一起喝红茶' })
})

it('opens an edit that has failed also when the activity is gone: it can be thrown away', async () => {
  fail({ id: '9', begun: { form: { title: '活动' } }, form: { title: '失败的活动' }, coverPreview: stored.cover })
  answers['/activity/detail/9'] = () => ({ code: 400, message: '活动不存在或已删除' })
  await open('?retry=1')
  expect(title()).toBe('失败的活动')
})

it('finds an edit that has failed again when the app is loaded anew', async () => {
  fail({ id: '9', form: { title: '失败的活动' } })
  await open('?retry=1')
  expect(topPage()!.url).toBe('/form?id=9')
})

it('changes a published activity, but neither its time nor its place', async () => {
  await open('?id=8')
  await press('活动时间')
  expect(toast()).toBe('活动时间不能修改')
  await press('活动地址')
  expect(toast()).toBe('活动地址不能修改')
  await pages.wrapper.get('input').setValue('周日茶会')
  await pages.wrapper.get('input[placeholder^=多个选项]').setValue('嘉宾，会员,朋友')
  await press('提交')
  expect(toast()).toBe('活动修改完成')
  expect(saved.mock.lastCall![0]).toMatchObject({
    title: '周日茶会',
    desc: '一起喝茶',
    cover: stored.cover,
    group: '嘉宾,会员,朋友',
    address: '天河路1号',
    area_id: '3',
  })
})

it('sends nothing while something else is being published, or in another member’s name', async () => {
  await open('?id=8')
  store.commit('publish/START_UPLOAD', { preview: '', task: { type: 'dynamic', place: '@1', draft: {} } })
  await press('提交')
  expect(toast()).toBe('已有内容正在发布，请等待发布完成')
  store.commit('publish/FINISH_UPLOAD')
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '6' })
  await press('提交')
  expect(toast()).toBe('登录账号已变更，请重新进入发布页')
  expect(saved).not.toHaveBeenCalled()
})

it('shows no empty form for an activity that could not be read', async () => {
  answers['/activity/detail/8'] = () => ({ code: 500, message: 'Server error' })
  await open('?id=8')
  expect(pages.wrapper.text()).toContain('活动加载失败')
  answers['/activity/detail/8'] = () => ({ data: stored })
  await press('重新加载')
  expect(title()).toBe('周末茶会')
})
