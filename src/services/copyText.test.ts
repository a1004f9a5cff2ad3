import { beforeEach, expect, it, vi } from 'vitest'
import { writeClipboard } from '@/shell/clipboard'
import { vibrateShortly } from '@/shell/vibrate'
import { copyText } from './copyText'
import { feedback } from './feedback/feedback'

vi.mock('@/shell/clipboard')
vi.mock('@/shell/vibrate')

beforeEach(() => {
  vi.mocked(writeClipboard).mockReset().mockResolvedValue()
  vi.mocked(vibrateShortly).mockReset()
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
})

it.each([
  ['姓名：王总', '姓名：王总'],
  ['按 ` a ` 和 `b`', '按 `a` 和 `b`'],
  [12, '12'],
])('copies %j', async (text, copied) => {
  await copyText(text, '已复制')
  expect(writeClipboard).toHaveBeenCalledWith(copied)
  expect(feedback.toast).toHaveBeenCalledWith('已复制')
})

it('leaves the clipboard alone without a text, and claims nothing when it is refused', async () => {
  await copyText(null)
  expect(writeClipboard).not.toHaveBeenCalled()
  vi.mocked(writeClipboard).mockRejectedValue(new Error('refused'))
  await copyText('a')
  expect(feedback.toast).not.toHaveBeenCalled()
})
