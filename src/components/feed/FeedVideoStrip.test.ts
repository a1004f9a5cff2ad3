import { h } from 'vue'
import { expect, it } from 'vitest'
import { toVideo } from '@/services/feed/media'
import type { StripVideo } from '@/services/feed/videoStrip'
import { openPages } from '@/shell/pages/testing'
import FeedVideoStrip from './FeedVideoStrip.vue'

const texts = { type: 'video', title: '', author: '', avatar: '', views: 0, durationText: '', time: '' }
const videos: StripVideo[] = Array.from({ length: 20 }, (_, id) => ({ ...toVideo({}), ...texts, id }))

it.each(['pointerdown', 'focusin', 'scroll'])('draws the videos beyond the edge at a %s', async (reach) => {
  const { wrapper } = await openPages({ feed: () => h(FeedVideoStrip, { videos }) })
  const beyond = () => videos.length - wrapper.findAll('li').length
  expect(beyond()).toBeGreaterThan(0)
  await wrapper.get('.strip').trigger(reach)
  expect(beyond()).toBe(0)
})
