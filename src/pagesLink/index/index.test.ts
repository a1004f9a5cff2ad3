import { flushPromises } from '@vue/test-utils'
import { effectScope, h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import type { ChainUser } from '@/services/chain/api'
import { feedback } from '@/services/feedback/feedback'
import { requestClient } from '@/services/request/client'
import { ApiError } from '@/services/request/errors'
import { shownLocation } from '@/shell/map/location'
import PageView from '@/shell/pages/PageView.vue'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ChainPage from './index.vue'
import { useChainGraph } from './index/useChainGraph'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/shell/widgets/GraphChart.vue', async () => {
  const { defineComponent, h } = await import('vue')
  return {
    default: defineComponent({
      props: { option: { type: Object, required: true }, visible: Boolean },
      emits: ['ready', 'error', 'node-click'],
      mounted() {
        this.$emit('ready')
      },
      render() {
        const nodes = this.option.series.data as { id: string; name: string }[]
        const draw = ({ id, name }: (typeof nodes)[0]) =>
          h('button', { onClick: () => this.$emit('node-click', id) }, name)
        return h('div', nodes.map(draw))
      },
    }),
  }
})

const toasts: string[] = []
/** What the server tells, by the end of the path; an error is thrown. */
let told: Record<string, unknown> = {}
const people = (...data: ChainUser[]) => ({ data, last_page: 1 })

async function tell(path: string): Promise<never> {
  const data = Object.entries(told).find(([end]) => path.endsWith(end))?.[1] ?? people()
  if (data instanceof Error) throw data
  return { data } as never
}

beforeEach(() => {
  toasts.length = 0
  told = {}
  shownLocation.value = undefined
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void toasts.push(text))
  vi.spyOn(requestClient, 'get').mockImplementation(tell)
  told['user/detail'] = { id: 7, is_link: 1 }
  store.commit('user/SET_PROFILE', { id: 7, is_link: 0 })
})

async function open() {
  const { wrapper } = await openPages({ 'pagesLink/index/index': () => h(PageView, () => h(ChainPage)) })
  await flushPromises()
  const press = async (text: string) => {
    await wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  return { wrapper, press }
}

it('tells those whom its owner keeps away why they see nothing', async () => {
  for (const degree of ['first', 'second', 'third']) {
    told[`${degree}/7`] = new ApiError('您已被该用户屏蔽', { code: 400 })
  }
  const { wrapper } = await open()
  expect(wrapper.get('[role="dialog"]:not([inert])').text()).toContain('你已被该用户屏蔽')
})

it.each<[ChainUser, string[]]>([
  [{ is_friends: '1' }, ['导航', '好友']],
  [{ is_friends: 0 }, ['导航', '直聊']],
  [{ is_friends: 2 }, ['导航']],
  [{}, ['导航']],
])('offers for %j: %j', async (row, texts) => {
  told['first/7'] = people({ id: 1, name: '林悦', ...row })
  const { wrapper } = await open()
  expect(wrapper.findAll('.actions button').map((button) => button.text())).toEqual(texts)
})

it.each([
  [{ latitude: '23.1', longitude: '113.2', company_name: '远山' }, { latitude: 23.1, longitude: 113.2 }, []],
  [{ latitude: '', longitude: '' }, undefined, ['位置信息无效']],
  [undefined, undefined, ['位置信息无效']],
])('shows the way to %j', async (company, place, texts) => {
  told['first/7'] = people({ id: 1, company })
  await (await open()).press('导航')
  if (place) expect(shownLocation.value).toMatchObject(place)
  else expect(shownLocation.value).toBeUndefined()
  expect(toasts).toEqual(texts)
})

it('reads a list again that could not be read', async () => {
  told['second/7'] = new Error('Bad Gateway')
  const { wrapper, press } = await open()
  told['second/7'] = people({ id: 1, name: '林悦' })
  await press('加载失败，点击重试')
  expect(wrapper.text()).toContain('林悦')
  expect(wrapper.text()).not.toContain('加载失败')
})

it('shows whether the chain is public only as the server says it', async () => {
  told['user/detail'] = new Error('Bad Gateway')
  const { wrapper, press } = await open()
  expect(wrapper.find('[role="switch"]').exists()).toBe(false)
  told['user/detail'] = { id: 7, is_link: 1 }
  await press('加载失败，点击重试')
  expect(wrapper.get('[role="switch"]').attributes('aria-checked')).toBe('true')
})

it('puts the switch back when the chain could not be made private', async () => {
  let refuse = (_error: Error) => {}
  const answer = new Promise<never>((_, reject) => (refuse = reject))
  const change = vi.spyOn(requestClient, 'post').mockReturnValue(answer)
  const { wrapper } = await open()
  const toggle = wrapper.get('[role="switch"]')
  await toggle.trigger('click')
  expect(toggle.attributes()).toMatchObject({ 'aria-checked': 'false', 'aria-busy': 'true' })
  refuse(new Error('Bad Gateway'))
  await flushPromises()
  expect(change).toHaveBeenCalledExactlyOnceWith('/link/change/open', { id: '7', is_link: '0' })
  expect([toggle.attributes('aria-checked'), toasts]).toEqual(['true', ['设置失败']])
})

const tree = [{ id: 7, name: '我', child: [{ id: 8, name: '林悦' }] }]
const page = { id: 7, name: '我', child: { data: [{ id: 9, name: '陈默' }], last_page: 1 } }

it.each([
  ['79', ['我', '林悦']],
  [80, ['我', '陈默', '展开']],
  [null, ['我', '陈默', '展开']],
])('draws a chain of %s relations', async (count, names) => {
  told = { 'number/7': count, relationlist: tree, 'one/list/7': page }
  const { wrapper, press } = await open()
  await press('脉链路径')
  expect(wrapper.findAll('.link-graph button').map((node) => node.text())).toEqual(names)
})

it('has a graph drawn once', async () => {
  told = { 'number/7': 2, relationlist: tree }
  const graph = effectScope().run(() => useChainGraph({ id: '7', isOwn: true }, () => true))!
  await graph.load()
  const { value } = graph.option
  graph.drawn()
  expect(value).toBeDefined()
  expect(graph.option.value).toBe(value)
})

it('keeps the graph when it could not be read further', async () => {
  told = { 'number/7': 80, 'one/list/7': page, 'one/list/9': page }
  const { wrapper, press } = await open()
  await press('脉链路径')
  await press('展开')
  expect(toasts).toEqual(['加载失败，请点击节点重试'])
  told['one/list/9'] = []
  await press('展开')
  expect(wrapper.findAll('.link-graph button').map((node) => node.text())).toEqual(['我', '陈默'])
})

it('draws a chain after a failure, and says when there is none', async () => {
  told['number/7'] = new Error('Bad Gateway')
  const { wrapper, press } = await open()
  await press('脉链路径')
  told = { 'number/7': 0, relationlist: [] }
  await press('脉链路径加载失败，点击重试')
  expect(wrapper.get('.graph').text()).toBe('暂无脉链路径')
})
