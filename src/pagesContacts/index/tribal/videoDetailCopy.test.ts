import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { appMonitor } from '@/services/tracking/appMonitor'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import VideoDetailCopy from './videoDetailCopy.vue'

const detail = 'pagesContacts/index/tribal/videoDetail'

it.each([
  ['opens the video of a push', { [detail]: () => null }, `/${detail}?id=42`],
  ['leaves nobody on an empty page when the video does not open', {}, '/home'],
])('%s', async (_, pages, shown) => {
  vi.spyOn(appMonitor, 'reportError').mockReturnValue(undefined as never)
  const history = memoryHistory(['/home', '/push?id=42'])
  await openPages({ home: () => null, push: VideoDetailCopy, ...pages }, { history })
  await flushPromises()
  await vi.waitFor(() => expect(topPage()!.url).toBe(shown))
})
