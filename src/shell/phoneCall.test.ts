import { expect, it, vi } from 'vitest'
import { startPhoneCall } from './phoneCall'

it.each([
  ['+86 138', 'tel:+86%20138'],
  ['10086,1#', 'tel:10086,1%23'],
])('hands "%s" over whole', async (number, address) => {
  const open = vi.spyOn(window.location, 'href', 'set').mockImplementation(() => {})
  await startPhoneCall(number)
  expect(open).toHaveBeenCalledWith(address)
})
