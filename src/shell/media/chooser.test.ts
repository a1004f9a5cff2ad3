import { expect, it, vi } from 'vitest'
import { setPhone } from '../phone'
import { toastState } from '../toast'
import { chooseImage } from './chooser'

it('says so when it leaves out pictures that are too many', async () => {
  setPhone({ album: 'granted' })
  const files = ['a', 'b', 'c'].map((name) => new File(['…'], name))
  let chosen = 2
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: files.slice(0, chosen) })
    this.dispatchEvent(new Event('change'))
  })
  const choose = async () => {
    const { tempFiles } = await chooseImage({ count: 2, sourceType: ['album'] })
    return [tempFiles.map(({ name }) => name), toastState.toast.value?.text]
  }
  expect(await choose()).toEqual([['a', 'b'], undefined])
  chosen = 3
  expect(await choose()).toEqual([['a', 'b'], '最多选择2张图片，后面的没有选上'])
})
