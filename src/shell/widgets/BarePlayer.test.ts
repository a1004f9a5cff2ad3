import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import BarePlayer from './BarePlayer.vue'

it('begins anew when it comes on again, and only once it plays', async () => {
  const player = mount(BarePlayer, { props: { src: '/a.mp4' } })
  const video = player.get('video')
  vi.spyOn(video.element, 'play').mockResolvedValue()
  const tellTime = async (seconds: number) => {
    video.element.currentTime = seconds
    await video.trigger('timeupdate')
  }
  await video.trigger('loadeddata')
  await tellTime(4)
  await player.setProps({ active: false })
  await player.setProps({ active: true })
  expect(video.element.currentTime).toBe(4)
  await tellTime(4.1)
  await video.trigger('playing')
  expect(video.element.currentTime).toBe(0)
  await video.trigger('seeked')
  await tellTime(1)
  expect(player.emitted('time')?.map(([position]) => position)).toEqual([4, 1])
})

it('keeps its picture while its page slides away, and then gives the video up', () => {
  vi.useFakeTimers()
  const player = mount(BarePlayer, { props: { src: '/a.mp4' } })
  const { element } = player.get('video')
  player.unmount()
  expect([element.paused, element.hasAttribute('src')]).toEqual([true, true])
  vi.runAllTimers()
  expect(element.hasAttribute('src')).toBe(false)
  vi.useRealTimers()
})
