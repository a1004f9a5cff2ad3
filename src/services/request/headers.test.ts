import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { settings } from '@/settings'
import { signRequest } from './headers'

it('signs the time in whole seconds with the signing key', () => {
  const text = `timestamp=1700000000&key=${settings.signingKey}`
  const sign = createHash('md5').update(text).digest('hex').toUpperCase()
  expect(signRequest(1700000000999)).toEqual({ timestamp: '1700000000', sign })
})
