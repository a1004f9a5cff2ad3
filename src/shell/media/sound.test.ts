import { beforeEach, expect, it, vi } from 'vitest'
import { pauseSound, playSound, soundState, stopSound } from './sound'

/** What the phone was told to do. */
const log: string[] = []
let refuses = false
let isTapped = true

class FakePlayer extends EventTarget {
  paused = true
  isAllowed = false
  load() {
    this.isAllowed ||= isTapped
  }
  set src(url: string) {
    log.push(url)
  }
  async play() {
    if (refuses || !this.isAllowed) throw new Error('no such file')
    this.paused = false
    log.push('play')
  }
  pause() {
    if (this.paused) return
    this.paused = true
    log.push('pause')
    queueMicrotask(() => this.dispatchEvent(new Event('pause')))
  }
}

beforeEach(() => {
  vi.stubGlobal('Audio', FakePlayer)
  stopSound()
  log.length = 0
  refuses = false
})

// The first, as the player stays the same.
it('plays what is found only after the tap, which iPhones allow a player that was used in it', async () => {
  const playing = playSound('a', Promise.resolve('blob:a'))
  isTapped = false
  await playing
  expect(log).toEqual(['blob:a', 'play'])
})

it('goes on after a pause, and gives way to the next one', async () => {
  await playSound('a', 'blob:a')
  pauseSound()
  expect(soundState).toEqual({ name: 'a', isPlaying: false })
  await playSound('a', 'blob:a')
  await playSound('b', Promise.resolve('blob:b'))
  expect(log).toEqual(['blob:a', 'play', 'pause', 'play', 'pause', 'blob:b', 'play'])
  expect(soundState).toEqual({ name: 'b', isPlaying: true })
})

it('plays nothing that was paused or overtaken before it was found', async () => {
  let find = (_: string) => {}
  const first = playSound('a', new Promise((resolve) => (find = resolve)))
  pauseSound()
  const second = playSound('b', 'blob:b')
  find('blob:a')
  await Promise.all([first, second])
  expect(log).toEqual(['blob:b', 'play'])
  await playSound('a', 'blob:a')
  expect(log).toEqual(['blob:b', 'play', 'pause', 'blob:a', 'play'])
})

it('says when a recording can not be played, and tries it again', async () => {
  refuses = true
  await expect(playSound('a', 'blob:a')).rejects.toThrow('播放失败')
  expect(soundState.isPlaying).toBe(false)
  refuses = false
  await playSound('a', 'blob:a')
  expect(soundState.isPlaying).toBe(true)
})
