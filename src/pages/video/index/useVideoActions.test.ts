import { flushPromises } from '@vue/test-utils'
import { computed, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { setPostLike } from '@/services/feed/setPostLike'
import { normalizeFeedVideo } from '@/services/feed/videoItems'
import { beginSessionGeneration } from '@/services/sessionGeneration'
import { openPages } from '@/shell/pages/testing'
import { useVideoActions } from './useVideoActions'

vi.mock('@/services/feed/setPostLike')

it('likes the video that a guest has tapped, though the next one is on by the time they have signed in', async () => {
  const items = ref([1, 2].map((id) => normalizeFeedVideo({ id, videos: [{ url: `https://media.example/${id}.mp4` }] }, '')!))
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
  beginSessionGeneration()
  goOn()
  await flushPromises()
  expect(vi.mocked(setPostLike).mock.calls).toEqual([[items.value[0]!.id, true]])
})
