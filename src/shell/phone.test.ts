import { expect, it, vi } from 'vitest'
import { phone, setPhone, startPhoneSettings } from './phone'

it('pretends what it is told where the browser refuses storage', () => {
  vi.stubGlobal('sessionStorage', undefined)
  startPhoneSettings()
  setPhone({ network: 'none' })
  expect(phone.network).toBe('none')
})
