import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { toVideo } from '@/services/feed/media'
import { Page, pageKey } from '@/shell/pages/page'
import FeedVideoCard from './FeedVideoCard.vue'

vi.mock('@/services/tracking/autoTrack')

const video = toVideo({ url: 'https://videos.example/v.mp4' })

it('plays the video of the post that is told to play, and shows a picture of the others', async () => {
  const card = mount(FeedVideoCard, {
    props: { video, itemId: 'a/b 1', activeVideoId: '' },
    global: { provide: { [pageKey as symbol]: new Page('/feed', {}) } },
  })
  expect(card.find('video').exists()).toBe(false)
  await card.get('button').trigger('click')
  expect(card.emitted('play')).toHaveLength(1)
  await card.setProps({ activeVideoId: 'a/b 1' })
  expect(card.get('video').attributes()).toMatchObject({ id: 'feed-video-a-b-1', src: video.url })
  expect(card.find('img').exists()).toBe(false)
})
