/*
 * Mounts the chat picture against a replaced chat.files.urlOf and follows the address that ends up
 * in src. The tests cover which sources are looked up at all, what is shown when answers come late
 * or not at all, the way from small picture to whole picture to fallback, and the box computed
 * from the loaded size. Failures and loads are raised by hand, as events of the image or of the
 * ShellImage inside it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { chat } from '@/chat'
import ShellImage from '@/shell/widgets/ShellImage.vue'
import ImImage from './ImImage.vue'

const urlOf = vi.fn<typeof chat.files.urlOf>()

beforeEach(() => {
  // Swaps the scheme and keeps the rest, so each expected address can be read off its source.
  urlOf.mockReset().mockImplementation(async (source) => source.replace('cloud:', 'https:'))
  Object.assign(chat, { files: { urlOf, provider: 'qiniu' } })
})

async function show(props: InstanceType<typeof ImImage>['$props']) {
  const image = mount(ImImage, { props })
  // The address comes from a promise, so src is settled only after this.
  await flushPromises()
  return { image, src: () => image.attributes('src') }
}

// The number is how often urlOf is asked. Local paths, blobs and the tmp host are shown as they
// stand, whereas a host that merely begins with tmp is looked up. The thumbnail query is added to
// looked-up addresses without a query of their own; a signed one stays untouched. A blank source
// counts as none and gives the fallback.
it.each([
  ['/static/a.png', '/static/a.png', 0],
  ['blob:a', 'blob:a', 0],
  ['HTTP://tmp/a.png', 'HTTP://tmp/a.png', 0],
  ['https://tmpfiles.example/a.png', 'https://tmpfiles.example/a.png?imageMogr2/thumbnail/400x400>', 1],
  ['cloud://x.example/a.png', 'https://x.example/a.png?imageMogr2/thumbnail/400x400>', 1],
  ['cloud://x.example/a.png?sign=1', 'https://x.example/a.png?sign=1', 1],
  [' ', '/fallback.png', 0],
])('shows %j by %s', async (source, expected, questions) => {
  const { src } = await show({ src: source, fallbackSrc: '/fallback.png' })
  expect([src(), urlOf.mock.calls.length]).toEqual([expected, questions])
})

it('shows only the newest of two pictures, whichever answer comes last', async () => {
  let answerFirst = (_: string) => {}
  // Holds the first answer back until the second picture is shown. The question mark ending these
  // addresses keeps the thumbnail query away, so they can be compared directly.
  urlOf.mockImplementationOnce(() => new Promise((resolve) => (answerFirst = resolve)))
  const { image, src } = await show({ src: 'cloud://x.example/1?' })
  await image.setProps({ src: 'cloud://x.example/2?' })
  await flushPromises()
  answerFirst('https://x.example/1?')
  await flushPromises()
  expect(src()).toBe('https://x.example/2?')
})

it('tries the whole picture once when the small one fails, then the fallback', async () => {
  const { image, src } = await show({ src: 'cloud://x.example/a.png', fallbackSrc: '/fallback.png' })
  const shown = []
  // The first failure drops the thumbnail query and is not reported. The second brings the
  // fallback and the first error event. The third is the fallback's own failure: it is reported,
  // but src stays.
  for (let failures = 0; failures < 3; failures++) {
    await image.trigger('error')
    shown.push([src(), image.emitted('error')?.length ?? 0])
  }
  expect(shown).toEqual([
    ['https://x.example/a.png', 0],
    ['/fallback.png', 1],
    ['/fallback.png', 2],
  ])
})

it('shows the picture once it comes after all', async () => {
  const { image, src } = await show({ src: 'https://x.example/a.png?', fallbackSrc: '/fallback.png' })
  // The event carries a promise of whether the picture still comes. One tick shows the fallback;
  // once the promise has given true, the picture is back.
  image.getComponent(ShellImage).vm.$emit('error', Promise.resolve(true))
  await image.vm.$nextTick()
  expect(src()).toBe('/fallback.png')
  await flushPromises()
  expect(src()).toBe('https://x.example/a.png?')
})

it('keeps the fallback and says so until it is known where the picture is', async () => {
  vi.useFakeTimers()
  // Fails only the first question; the next one gets the usual answer from beforeEach.
  urlOf.mockRejectedValueOnce(new Error('offline'))
  const { image, src } = await show({ src: 'cloud://a?', fallbackSrc: '/fallback.png' })
  // The parent is told once, with a promise that settles later. It gives true when the address is
  // found after all, and no second event follows.
  const [comes] = image.emitted<[Promise<boolean>]>('error')![0]!
  expect(src()).toBe('/fallback.png')
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  expect([src(), await comes, image.emitted('error')?.length]).toEqual(['https://a?', true, 1])
})

// Proportions are kept and nothing is enlarged. With 400 by 300, limits of 200 and 75 give scales
// of 0.5 and 0.25; the smaller wins, hence 100 by 75. A limit that is no number does not limit.
// Without a given size the loaded 300 by 600 counts: a limit of 100 gives 100 by 200, one of 900
// leaves it as it is.
it.each([
  [{ width: 400, height: 300, maxWidth: 200 }, '200px', '150px'],
  [{ width: '400px', height: 300, maxWidth: 200, maxHeight: '75' }, '100px', '75px'],
  [{ width: 40, height: 30, maxWidth: 'wide' }, '40px', '30px'],
  [{ maxWidth: 100 }, '100px', '200px'],
  [{ maxWidth: 900 }, '300px', '600px'],
])('gives a picture of 300 by 600 with %j a box of %s by %s', async (props, width, height) => {
  const { image } = await show({ src: '/a.png', ...props })
  image.getComponent(ShellImage).vm.$emit('load', { width: 300, height: 600 })
  await image.vm.$nextTick()
  expect(image.attributes('style')).toContain(`width: ${width}; height: ${height}`)
})
