import { expect, it, vi } from 'vitest'
import { registerFile } from '../files'
import { saveToAlbum } from './album'

it('saves a file under a whole name with the ending of the file', async () => {
  const names: string[] = []
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    names.push(this.download)
  })
  await saveToAlbum({ path: registerFile(new File(['…'], 'drawing.png')), name: '林晓彤/直播的名片' })
  expect(names).toEqual(['林晓彤_直播的名片.png'])
})
