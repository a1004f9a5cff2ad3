import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import Popup from './popup.vue'

const build = vi.hoisted(() => ({ isLocalBuild: true }))
vi.mock('@/settings', async (original) => ({
  ...(await original<object>()),
  get isLocalBuild() {
    return build.isLocalBuild
  },
}))
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

it.each(['preview=update&update_type=1', 'preview=maintenance'])('shows %s in local builds alone', async (query) => {
  const open = async () => {
    const history = memoryHistory(['/home', `/popup?${query}&content=请到别处下载`])
    const { wrapper } = await openPages({ home: () => null, popup: Popup }, { history })
    await flushPromises()
    return [topPage()?.route, wrapper.text().includes('请到别处下载')]
  }
  build.isLocalBuild = true
  expect(await open()).toEqual(['popup', true])
  build.isLocalBuild = false
  expect(await open()).toEqual(['home', false])
})
