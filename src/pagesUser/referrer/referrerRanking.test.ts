import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ReferrerRanking from './referrerRanking.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const route = 'pagesUser/referrer/referrerRanking'
const wallet = 'pagesUser/wallet/myWallet'

let pages: TestPages
let answers: Answers
const rowOf = (user_id: number, score: object) => ({ user_id, user: { name: `会员${user_id}` }, ...score })
const referrers = [1, 2, 3, 4, 5].map((id) => rowOf(id, { month_auth_user: 10 - id }))

beforeEach(() => {
  store.commit('session/CLEAR_SESSION')
  answers = {
    '/ranking/weekRanking/info': () => ({ data: { desc: '<p>奖励</p>' } }),
    '/ranking/monthAuthRanking': () => ({ data: { all: referrers, owner: rowOf(5, { month_auth_user: 5 }) } }),
    '/ranking/monthRanking': () => ({ data: { list: [rowOf(8, { month_tavlo: 70 })] } }),
    '/user/center/info': () => ({ data: { balance: { total_tavlo: 420 }, amount: 75 } }),
  }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
})

const signIn = () => store.commit('session/SET_SESSION', { userId: '5', accessToken: 'a', status: 'authenticated' })

async function open(query = ''): Promise<void> {
  const history = memoryHistory([`/${route}${query}`])
  pages = await openPages({ home: () => null, [route]: ReferrerRanking, [wallet]: () => null }, { history })
  await flushPromises()
}

const text = () => pages.wrapper.text()
const buttons = (name: string) => pages.wrapper.findAll('button').filter((button) => button.text() === name)
async function press(name: string): Promise<void> {
  await buttons(name)[0]!.trigger('click')
  await flushPromises()
}

it('numbers the rows that name somebody, and leaves out what is for members alone', async () => {
  answers['/ranking/monthAuthRanking'] = () => ({ data: { all: [{ user_id: 9 }, ...referrers] } })
  await open()
  expect(text()).toMatch(/会员1.*9人.*会员3.*7人.*4会员4.*6人.*5会员5.*5人— 没有更多了 —$/)
  expect(text()).not.toContain('Tavlo值：')
})

it.each([
  ['奖励活动未启动', '/ranking/weekRanking/info', { data: null }],
  ['暂无榜单数据', '/ranking/monthAuthRanking', { data: { all: 'none' } }],
])('says "%s"', async (message, path, answer) => {
  answers[path] = () => answer
  await open()
  expect(text()).toContain(message)
})

it('loads again after a failure', async () => {
  const answer = answers['/ranking/monthAuthRanking']!
  answers['/ranking/monthAuthRanking'] = () => ({ code: 500, message: 'boom' })
  await open()
  expect(text()).toContain('榜单加载失败，请重试')
  answers['/ranking/monthAuthRanking'] = answer
  await press('重新加载')
  expect(text()).toContain('会员5')
})

it('shows the board that was chosen last, whatever comes late', async () => {
  let arrive = (_: object) => {}
  answers['/ranking/monthAuthRanking'] = () => new Promise((resolve) => (arrive = resolve))
  await open()
  await press('Tavlo值榜单')
  arrive({ data: { all: referrers } })
  await flushPromises()
  expect(text()).toMatch(/年榜累计榜/)
  expect(text()).toContain('会员8')
  expect(text()).not.toContain('会员1')
})

it('asks a guest to sign in, and then shows them their own row on the same board', async () => {
  await open('?type=auth')
  await press('6人')
  expect(pages.wrapper.getComponent(AppLoginPopup).props()).toMatchObject({ modelValue: true, stayOnPage: true })
  expect(topPage()!.route).toBe(route)

  signIn()
  await flushPromises()
  expect(text()).toMatch(/Tavlo值：420Tavlo币：75/)
  expect(pages.wrapper.get('.mine').text()).toBe('--会员55人')
  expect(pages.wrapper.findAll('.list .own').map((row) => row.text())).toEqual([expect.stringContaining('会员5')])
})

it('opens the points of one member, where two were tapped at once', async () => {
  signIn()
  await open()
  await Promise.all(['6人', '7人'].map((name) => press(name)))
  expect(topPage()!.url).toBe(`/${wallet}?id=4`)
})
