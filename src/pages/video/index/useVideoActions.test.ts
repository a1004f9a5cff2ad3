import { flushPromises } from '@vue/test-utils'
import { computed, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { setPostLike } from '@/services/feed/setPostLike'
import { normalizeFeedVideo } from '@/services/feed/videoItems'
import { navigation } from '@/services/navigation'
import type { ApiResult } from '@/services/request/client'
import type { Page } from '@/shell/pages/page'
import { pageStack } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { useVideoActions } from './useVideoActions'

vi.mock('@/services/feed/contentApi')
vi.mock('@/services/feed/setPostLike')

/** With two videos that a guest has read; `goOn` is the sign-in. */
async function openVideos() {
  const items = ref([1, 2].map((id) => normalizeFeedVideo(film(id))!))
  const index = ref(0)
  const current = computed(() => items.value[index.value])
  const waiting = { goOn: (): unknown => undefined }
  const gate = (action: () => unknown) => (waiting.goOn = action)
  let actions!: ReturnType<typeof useVideoActions>
  const setup = () => {
    actions = useVideoActions({ current, items: () => items.value, gate, refresh() {} })
    return () => null
  }
  await openPages({ video: { setup } })
  return { items, index, waiting, ...actions }
}
const film = (id: number) => ({ id, videos: [{ url: `https://media.example/${id}.mp4` }] })
const serve = (fields: object) =>
  vi.mocked(contentApi.detail).mockResolvedValue({ data: { ...film(1), ...fields } } as ApiResult<object>)

it.each([
  ['likes', 0, [[1, true]]],
  ['finds liked already', 1, []],
])('%s the video that a guest has tapped, though the next one is on by the time they have signed in', async (_, is_user_like, calls) => {
  const send = vi.mocked(setPostLike).mockClear()
  serve({ is_user_like })
  const { items, index, waiting, like } = await openVideos()

  like()
  index.value = 1
  waiting.goOn()
  waiting.goOn()
  await flushPromises()
  expect([send.mock.calls, items.value[0]!.liked]).toEqual([calls, true])
})

it('shows who likes a video that turns out to be the own one, unless its author has left meanwhile', async () => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  serve({ is_own: 1 })
  const { waiting, like } = await openVideos()
  like()
  waiting.goOn()
  pageStack.levels.push({} as Page)
  await flushPromises()
  expect(push).not.toHaveBeenCalled()
  pageStack.levels.pop()
  waiting.goOn()
  await flushPromises()
  expect(push).toHaveBeenCalledOnce()
})
