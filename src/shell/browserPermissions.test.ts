import { expect, it, vi } from 'vitest'
import { askBrowser } from './browserPermissions'

it('takes a refusal as one that can be asked for again, where browsers tell nothing more', async () => {
  vi.stubGlobal('isSecureContext', true)
  vi.stubGlobal('navigator', {
    mediaDevices: { getUserMedia: () => Promise.reject(new DOMException('', 'NotAllowedError')) },
  })
  expect(await askBrowser('camera')).toBe('refused')
})
