import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AppTabs from './AppTabs.vue'

vi.mock('@/services/tracking/autoTrack')

const items = [
  { value: 1, label: '全部', count: 0 },
  { value: '2', label: '申请中', count: 120 },
]

it.each([
  [1, ['全部']],
  ['1', []],
  [2, []],
  ['2', ['申请中 120']],
])('with the value %j chosen, %j is active', (modelValue, active) => {
  const tabs = mount(AppTabs, { props: { modelValue, items } })
  expect(tabs.findAll('[aria-selected="true"]').map((tab) => tab.text())).toEqual(active)
})

it('tells of a tap on any tab, also on the active one: the value first, then the change', async () => {
  const events: unknown[][] = []
  const tabs = mount(AppTabs, {
    props: {
      modelValue: 1,
      items,
      'onUpdate:modelValue': (value) => void events.push(['update', value]),
      onChange: (value) => void events.push(['change', value]),
    },
  })
  for (const tab of tabs.findAll('[role="tab"]')) await tab.trigger('click')
  expect(events).toEqual([
    ['update', 1],
    ['change', 1],
    ['update', '2'],
    ['change', '2'],
  ])
})

it('has one tab in the way of a keyboard, from which arrow keys reach the others', async () => {
  const tabs = mount(AppTabs, { props: { modelValue: '2', items }, attachTo: document.body })
  const [first, chosen] = tabs.findAll('[role="tab"]').map(({ element }) => element as HTMLElement)
  expect([first!.tabIndex, chosen!.tabIndex]).toEqual([-1, 0])
  await tabs.get('[tabindex="0"]').trigger('keydown', { key: 'ArrowRight' })
  expect(document.activeElement).toBe(first)
  await tabs.get('[role="tab"]').trigger('keydown', { key: 'ArrowLeft' })
  expect(document.activeElement).toBe(chosen)
  tabs.unmount()
})
