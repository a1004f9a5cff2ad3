import { expect, it, vi } from 'vitest'
import { openSheet } from './actionSheet'
import { writeClipboard } from './clipboard'

it('asks for a tap where the phone copies only in one', async () => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('no tap'))
  document.execCommand = () => false
  const copied = writeClipboard('周嘉宁')
  await vi.waitUntil(() => openSheet.value)
  openSheet.value!.choose(0)
  await copied
  expect(write.mock.calls).toEqual([['周嘉宁'], ['周嘉宁']])
})
