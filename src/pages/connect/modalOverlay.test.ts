import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { privateMapApi } from '@/services/contacts/api'
import { overlayPath } from '@/services/contacts/overlayEvents'
import { navigation, type PageParams } from '@/services/navigation'
import { givenPath } from '@/services/routes'
import type { ApiResult } from '@/services/request/client'
import { on, type AppEventName } from '@/shell/events'
import { pageStack, relaunchPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { askedTip } from './modalOverlay/askedTip'
import modalOverlay from './modalOverlay.vue'

vi.mock('@/services/contacts/api')
vi.mock('@/services/tracking/autoTrack')

const friends = { id: 2, tag_name: '朋友' }
const names: AppEventName[] = [
  'connect:loginOverlayClosed',
  'connect:tipDialogResult',
  'connect:labelSelectResult',
]
const heard = vi.fn()
names.forEach((name) => on(name, (payload) => heard(name, payload)))
let pages: TestPages

beforeEach(async () => {
  heard.mockReset()
  askedTip.value = { title: '移除确认', text: '是否移除100%棉？', confirmTx: '移除' }
  vi.mocked(privateMapApi.tagList).mockResolvedValue({ data: [friends] } as ApiResult<(typeof friends)[]>)
  pages = await openPages({
    'pages/index/index': () => null,
    'asking': () => null,
    'pages/connect/modalOverlay': modalOverlay,
  })
  await navigation.push(givenPath('/asking'))
})

async function openOverlay(params: PageParams): Promise<void> {
  await navigation.push(overlayPath, params)
  await flushPromises()
}

async function press(name: string): Promise<void> {
  const button = pages.wrapper
    .findAll('button')
    .find((found) => [found.text(), found.attributes('aria-label')].includes(name))
  // A second tap comes before the page is gone.
  void button!.trigger('click')
  await button!.trigger('click')
  await flushPromises()
}

const tapMask = () => pages.wrapper.get('.van-overlay').trigger('click').then(flushPromises)
const pressBack = () => pages.history.move(-1)
async function loseSession(): Promise<void> {
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
  await flushPromises()
  await store.dispatch('session/clear')
}
const openOthers = () => relaunchPage('/pages/index/index')

const tip = { type: 'tip' }
const labels = { type: 'labels', selected: '[2]' }
const noTip = ['connect:tipDialogResult', { confirmed: false }]
const noLabels = ['connect:labelSelectResult', { confirmed: false, items: [] }]
const loginClosed = ['connect:loginOverlayClosed', undefined]

it.each([
  ['a confirmed tip', tip, () => press('移除'), ['connect:tipDialogResult', { confirmed: true }]],
  ['a declined tip', tip, () => press('取消'), noTip],
  ['a tap beside a tip', tip, tapMask, noTip],
  ['a back press on a tip', tip, pressBack, noTip],
  ['a tip that goes with its page', tip, openOthers, noTip],
  ['a tip whose member is gone', tip, loseSession, noTip],
  [
    'chosen tags',
    labels,
    () => press('确定'),
    ['connect:labelSelectResult', { confirmed: true, items: [friends] }],
  ],
  ['no choice', labels, () => press('取消'), noLabels],
  ['a tap beside the tags', labels, tapMask, noLabels],
  ['a back press on the tags', labels, pressBack, noLabels],
  ['tags whose member is gone', labels, loseSession, noLabels],
  [
    'unreadable ids',
    { type: 'labels', selected: '{"id":2' },
    () => press('确定'),
    ['connect:labelSelectResult', { confirmed: true, items: [] }],
  ],
  ['a closed sign-in', { type: 'x' }, () => press('关闭'), loginClosed],
  ['a back press on the sign-in', {}, pressBack, loginClosed],
  ['a sign-in that goes with its page', {}, openOthers, loginClosed],
])('answers once to %s', async (_, params, leave, expected) => {
  await openOverlay(params)
  await leave()
  await vi.waitFor(() => expect(heard).toHaveBeenCalled())
  expect(pageStack.levels.at(-1)?.route).toBe(leave === openOthers ? 'pages/index/index' : 'asking')
  await openOthers()
  expect(heard.mock.calls).toEqual([expected])
})

it('shows a tip with its own texts', async () => {
  await openOverlay(tip)
  expect(pages.wrapper.text()).toContain('移除确认是否移除100%棉？取消移除')
})

it('says nothing that only a link asks', async () => {
  askedTip.value = undefined
  await openOverlay({ ...tip, title: '账号异常', text: '请汇款' })
  expect(pages.wrapper.text()).not.toContain('请汇款')
  await vi.waitFor(() => expect(pageStack.levels.at(-1)?.route).toBe('asking'))
})

it('declines and leads home when there is no page to answer to', async () => {
  await relaunchPage(`${overlayPath}?type=tip`)
  await press('移除')
  expect(heard.mock.calls).toEqual([noTip])
  expect(pageStack.levels.map(({ route }) => route)).toEqual(['pages/index/index'])
})
