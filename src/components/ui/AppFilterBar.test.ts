import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import AppFilterBar from './AppFilterBar.vue'

vi.mock('@/services/tracking/autoTrack')

it('goes to the top of what was found last, and stays there when an older answer comes', async () => {
  const answers: (() => void)[] = []
  const list = { state: { items: [] }, search: () => new Promise<void>((resolve) => answers.push(resolve)) }
  const tabs = ['past', 'coming'].map((value) => ({ value, label: value }))
  const bar = () => h(AppFilterBar, { list, tabs, tab: 'all', isFiltered: false } as never)
  const { wrapper } = await openPages({ 'pages/list': bar })
  const scrollTo = vi.spyOn(topPage()!, 'scrollTo')
  for (const tab of wrapper.findAll('[role="tab"]')) await tab.trigger('click')
  for (const answer of answers.reverse()) {
    answer()
    await flushPromises()
  }
  expect(scrollTo).toHaveBeenCalledOnce()
})
