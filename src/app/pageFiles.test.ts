import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { routes, sharedPages } from '@/services/routes'
import { pageFiles, prepareFirstTaps } from './pageFiles'

it('finds the file of every page', () => {
  const found = Object.keys(routes).filter((route) => `../${sharedPages[route] ?? route}.vue` in pageFiles)
  expect(found).toEqual(Object.keys(routes))
})

it('gets the pages that are opened first one after the other, and none for members who save data', async () => {
  vi.useFakeTimers()
  const asked: string[] = []
  let fail = () => {}
  for (const path in pageFiles) {
    pageFiles[path] = () => {
      asked.push(path)
      return new Promise((_resolve, reject) => (fail = () => reject(new Error('offline'))))
    }
  }
  vi.stubGlobal('navigator', { connection: { saveData: true } })
  await prepareFirstTaps()
  expect(asked).toEqual([])

  vi.unstubAllGlobals()
  void prepareFirstTaps()
  for (const page of ['mine/index', 'content/detail', 'message/index', 'platform/index']) {
    await vi.advanceTimersByTimeAsync(500)
    await flushPromises()
    expect(asked.splice(0)).toEqual([`../pages/${page}.vue`])
    fail()
  }
  vi.useRealTimers()
})
