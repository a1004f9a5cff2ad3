import { mount } from '@vue/test-utils'
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { loadMissedPictures } from './missedPictures'
import ShellImage from './widgets/ShellImage.vue'

beforeAll(loadMissedPictures)

it('gives the pictures of style sheets another address each time that the network returns', () => {
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  const now = vi.spyOn(Date, 'now')
  document.head.innerHTML = `<style>
    .icon { background-image: url("/a.png"), url("/b.png") }
    .inline { background-image: url("data:image/png;base64,AAAA") }
    @media print { .icon { background-image: url("/c.png") } }
  </style>`
  for (const time of [1, 2]) {
    now.mockReturnValue(time)
    for (const isOnline of [false, true]) {
      onLine.mockReturnValue(isOnline)
      window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
    }
    const rules = Array.from(document.styleSheets[0]!.cssRules, (rule) => rule.cssText)
    const addresses = [`/a.png#${time}`, `/b.png#${time}`, 'data:image/png;base64,AAAA', `/c.png#${time}`]
    expect(rules.join().match(/[^"]+(?="\))/g)).toEqual(addresses)
  }
})

it('asks again for the pictures that the phone had no network for', () => {
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  const image = mount(ShellImage, { props: { src: 'https://media.example/a.png' }, attachTo: document.body })
  const address = image.attributes('src')
  const change = (isOnline: boolean) => {
    onLine.mockReturnValue(isOnline)
    window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
  }
  const fail = () => image.element.dispatchEvent(new Event('error'))

  change(false)
  fail()
  expect(image.attributes('src')).toBeUndefined()
  expect(image.emitted('error')).toBeUndefined()

  change(true)
  expect(image.attributes('src')).toBe(address)
  fail()
  expect(image.emitted('error')).toHaveLength(1)
})

describe('a picture that has failed though there is a network', () => {
  let asked: HTMLImageElement[]
  const answer = (type: 'load' | 'error') => asked.at(-1)!.dispatchEvent(new Event(type))

  function fail(src: string) {
    const image = mount(ShellImage, { props: { src }, attachTo: document.body })
    image.element.dispatchEvent(new Event('error'))
    const comes = image.emitted<[Promise<boolean>]>('error')!
    return { image, comes }
  }

  beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
    asked = []
    vi.stubGlobal(
      'Image',
      class extends Image {
        constructor() {
          super()
          asked.push(this)
        }
      },
    )
  })
  afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  })

  it('is asked for again, once for all of its places, and shown there when it comes', async () => {
    const address = 'https://media.example/late.png'
    const [first, second] = [fail(address), fail(address)]
    const setAgain = vi.fn()
    new MutationObserver(setAgain).observe(second.image.element, { attributes: true, attributeFilter: ['src'] })
    await vi.advanceTimersByTimeAsync(1000)
    answer('error')
    await vi.advanceTimersByTimeAsync(5000)
    expect(asked.map(({ src }) => src)).toEqual([address, address])
    expect(setAgain).not.toHaveBeenCalled()
    answer('load')
    await vi.advanceTimersByTimeAsync(60_000)
    expect(setAgain).toHaveBeenCalledOnce()
    expect(asked).toHaveLength(2)
    expect([first.comes.length, await first.comes[0]![0]]).toEqual([1, true])
  })

  it('is let be after half a minute, also where it is shown later', async () => {
    const address = 'https://media.example/gone.png'
    const { comes } = fail(address)
    for (const pause of [1000, 5000, 19_000]) {
      await vi.advanceTimersByTimeAsync(pause)
      answer('error')
    }
    fail(address)
    await vi.advanceTimersByTimeAsync(60_000)
    expect([asked.length, await comes[0]![0]]).toEqual([3, false])
  })

  it('is asked for once the phone has a network again, where that went meanwhile', async () => {
    fail('https://media.example/tunnel.png')
    const change = (isOnline: boolean) => {
      vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
      window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
    }
    change(false)
    await vi.advanceTimersByTimeAsync(1000)
    answer('error')
    expect(asked[0]!.hasAttribute('src')).toBe(false)
    change(true)
    expect(asked[0]!.src).toBe('https://media.example/tunnel.png')
  })
})
