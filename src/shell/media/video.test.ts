import { expect, it, vi } from 'vitest'
import { registerFile } from '../files'
import { readVideoInformation } from './video'

vi.mock('../files')

/** Loads no picture before it plays, as on iPhones that save data. */
class ThriftyVideo extends EventTarget {
  readonly HAVE_CURRENT_DATA = 2
  readyState = 0
  readonly videoWidth = 9
  readonly videoHeight = 16
  readonly duration = 3

  set src(_: string) {
    this.readyState = 1
    queueMicrotask(() => this.dispatchEvent(new Event('loadedmetadata')))
  }
  set currentTime(_: number) {
    queueMicrotask(() => this.dispatchEvent(new Event('seeked')))
  }
  async play() {
    this.readyState = 2
  }
  removeAttribute() {}
  load() {}
}

it('takes the cover of a video that loads no picture before it plays', async () => {
  vi.mocked(registerFile).mockReturnValue('blob:cover')
  const canvas = {
    getContext: () => ({ drawImage() {} }),
    toBlob: (take: BlobCallback) => take(new Blob()),
  }
  vi.spyOn(document, 'createElement').mockImplementation(
    (name) => (name === 'video' ? new ThriftyVideo() : canvas) as unknown as HTMLElement,
  )
  expect(await readVideoInformation('blob:video')).toEqual({
    width: 9,
    height: 16,
    duration: 3,
    cover: 'blob:cover',
  })
})
