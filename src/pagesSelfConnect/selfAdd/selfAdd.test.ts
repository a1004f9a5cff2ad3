import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { scannedCard } from '@/services/contacts/scannedCard'
import { handleUnauthorized } from '@/services/lostSession'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { pushPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import SelfAdd from './selfAdd.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const nameField = 'input[placeholder="请输入姓名或其他称谓"]'
const signIn = () => store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })

beforeEach(async () => {
  sessionStorage.clear()
  vi.spyOn(console, 'info').mockReturnValue()
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  await store.dispatch('session/clear')
})

async function open(route = '/form') {
  const form = () => h(PageView, () => h(SelfAdd))
  const { wrapper } = await openPages({ home: () => null, form }, { history: memoryHistory(['/home', route]) })
  await flushPromises()
  return wrapper
}

it('keeps what was typed when the session ends, and lets the member sign in there', async () => {
  await signIn()
  const page = await open()
  await page.find(nameField).setValue('林志远')
  await handleUnauthorized()
  expect(page.findComponent(AppLoginPopup).props('modelValue')).toBe(true)
  await signIn()
  expect(page.findComponent(AppLoginPopup).props('modelValue')).toBe(false)
  expect(page.find<HTMLInputElement>(nameField).element.value).toBe('林志远')
})

it('has what was read from a scanned card after a reload, too', async () => {
  await signIn()
  await open('/home')
  await scannedCard.handOver({ dataJson: '{"name":"林志远"}' }, () => pushPage('/form'))
  const page = await open()
  expect(page.find<HTMLInputElement>(nameField).element.value).toBe('林志远')
})

it.each([
  ['', true],
  ['23.12', false],
])('says when an address has no point on the map: latitude "%s"', async (latitude, isSaid) => {
  const contact = { id: 5, name: '林志远', address: '建中路50号', latitude, longitude: '113.3' }
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/user/private/map/detail/5': () => ({ data: contact }) }))
  await signIn()
  const page = await open('/form?id=5')
  expect(page.text()).toContain('建中路50号')
  expect(page.text()).not.toContain('识别完成')
  expect(page.text().includes('该地址还没有地图位置，请点击选择')).toBe(isSaid)
})

it('has guests sign in before they fill in what they can not save', async () => {
  const page = await open()
  expect(page.text()).toContain('登录后添加人脉')
  expect(page.find(nameField).exists()).toBe(false)
})
