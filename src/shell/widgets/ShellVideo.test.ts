import { expect, it } from 'vitest'
import { h } from 'vue'
import { pushPage } from '../pages/stack'
import { openPages } from '../pages/testing'
import ShellVideo from './ShellVideo.vue'

it('plays no longer when its page is covered', async () => {
  const { wrapper } = await openPages({ card: () => h(ShellVideo, { src: '/company.mp4' }), chat: () => null })
  const { element } = wrapper.get('video')
  await element.play()
  await pushPage('/chat')
  expect(element.paused).toBe(true)
})
