import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import ToastHost from '@/shell/widgets/ToastHost.vue'
import { loadPage } from './pageComponents'

const page: Component = { render: () => null }
let arrive: (file: { default: Component }) => void
vi.mock('./pageFiles', () => ({
  pageFiles: { '../pages/content/detail.vue': () => new Promise((resolve) => (arrive = resolve)) },
}))

const isBusy = (host: VueWrapper) =>
  host.get('[role=status]').attributes('aria-busy') === 'true' && host.find('.spinner').exists()
const route = 'pages/content/detail'
const openHome = () =>
  openPages(
    { home: page, list: page, [route]: page },
    { load: async (wanted, signal) => (wanted === route ? loadPage(wanted, signal) : page) },
  )

it('answers a tap while the code of the page is on its way', async () => {
  const host = mount(ToastHost)
  await openHome()
  expect(isBusy(host)).toBe(false)

  const opened = pushPage(`/${route}`)
  await flushPromises()
  expect(isBusy(host)).toBe(true)

  arrive({ default: page })
  await opened
  expect(isBusy(host)).toBe(false)
})

it('no longer waits for the page once the member has gone elsewhere, and does not call that a failure', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const host = mount(ToastHost)
  await openHome()
  const opened = pushPage(`/${route}`).catch((error) => feedback.failure(error, '打开失败'))
  await vi.advanceTimersByTimeAsync(1500)
  await pushPage('/list')
  await opened
  expect(topPage()?.route).toBe('list')
  expect([isBusy(host), host.text()]).toEqual([false, ''])
  vi.useRealTimers()
})
