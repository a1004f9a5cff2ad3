import { flushPromises } from '@vue/test-utils'
import { computed, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { setPostLike } from '@/services/feed/setPostLike'
import { normalizeFeedVideo } from '@/services/feed/videoItems'
import type { ApiResult } from '@/services/request/client'
import { openPages } from '@/shell/pages/testing'
import { useVideoActions } from './useVideoActions'

vi.mock('@/services/feed/contentApi')
vi.mock('@/services/feed/setPostLike')

it.each([
  ['likes', 0, [[1, true]]],
  ['finds liked already', 1, []],
])('%s the video that a guest has tapped, though the next one is on by the time they have signed in', async (_, is_user_like, calls) => {
  const send = vi.mocked(setPostLike).mockClear()
  const film = (id: number) => ({ id, videos: [{ url: `https://media.example/${id}.mp4` }] })
  const items = ref([1, 2].map((id) => normalizeFeedVideo(film(id))!))
  vi.mocked(contentApi.detail).mockResolvedValue({ data: { ...film(1), is_user_like } } as ApiResult<object>)
  const index = ref(0)
  const current = computed(() => items.value[index.value])
  let goOn: () => unknown = () => {}
  const gate = (action: () => unknown) => (goOn = action)
  let actions!: ReturnType<typeof useVideoActions>
  const setup = () => {
    actions = useVideoActions({ current, items: () => items.value, gate, refresh() {} })
    return () => null
  }
  await openPages({ video: { setup } })

  actions.like()
  index.value = 1
  goOn()
  goOn()
  await flushPromises()
  expect([send.mock.calls, items.value[0]!.liked]).toEqual([calls, true])
})
