import { mount } from '@vue/test-utils'
import { h } from 'vue'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import type { RouteStyle } from '@/services/routes'
import PageStack from '@/shell/pages/PageStack.vue'
import { backPage, pushPage, startPages } from '@/shell/pages/stack'
import { memoryHistory } from '@/shell/pages/testing'
import PageFrame from './PageFrame.vue'

vi.mock('vant/es/pull-refresh/style', () => ({}))
vi.mock('@/services/tracking/usePageTracking')

it('leaves nobody waiting who asks on a page without dialogs', async () => {
  const routes: Record<string, RouteStyle> = { home: {}, chat: { feedback: false } }
  const load = async () => ({ render: () => null })
  mount(PageStack, { slots: { default: () => h(PageFrame) } })
  await startPages({ routes, tabs: [], entry: 'home', load }, memoryHistory())
  await pushPage('/chat')
  const answer = feedback.confirm({ title: '?' })
  await backPage()
  expect(await answer).toBe(false)
})
