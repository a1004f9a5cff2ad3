import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import ToastHost from '@/shell/widgets/ToastHost.vue'
import { loadPage } from './pageComponents'

const page: Component = { render: () => null }
let arrive: (file: { default: Component }) => void
vi.mock('./pageFiles', () => ({
  pageFiles: { '../pages/content/detail.vue': () => new Promise((resolve) => (arrive = resolve)) },
}))

it('answers a tap while the code of the page is on its way', async () => {
  const host = mount(ToastHost)
  const isBusy = () => host.get('[role=status]').attributes('aria-busy') === 'true' && host.find('.spinner').exists()
  const route = 'pages/content/detail'
  await openPages({ home: page, [route]: page }, { load: async (wanted) => (wanted === route ? loadPage(wanted) : page) })
  expect(isBusy()).toBe(false)

  const opened = pushPage(`/${route}`)
  await flushPromises()
  expect(isBusy()).toBe(true)

  arrive({ default: page })
  await opened
  expect(isBusy()).toBe(false)
})
