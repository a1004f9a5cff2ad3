import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { openPages } from '@/shell/pages/testing'
import AppFilterBar from './AppFilterBar.vue'

vi.mock('@/services/tracking/autoTrack')

it('says that the list is on its way until the last answer that was asked for is there', async () => {
  const answers: (() => void)[] = []
  const list = { state: { items: ['old'] }, search: () => new Promise<void>((resolve) => answers.push(resolve)) }
  const tabs = ['past', 'coming'].map((value) => ({ value, label: value }))
  const bar = () => h(AppFilterBar, { list, tabs, tab: 'all', isFiltered: false } as never)
  const { wrapper } = await openPages({ 'pages/list': bar })
  for (const tab of wrapper.findAll('[role="tab"]')) await tab.trigger('click')
  for (const isUpdating of [true, false]) {
    answers.shift()!()
    await flushPromises()
    expect(wrapper.find('[role="status"]').exists()).toBe(isUpdating)
  }
})
