import { expect, it, vi } from 'vitest'
import { requestPermission } from '@/services/permissions/requests'
import { ensureLegacyStorageWritePermission } from './storagePermission'

vi.mock('@/services/permissions/requests')

it.each([
  ['Linux; Android 9; MI 8 Build/PKQ1', true],
  ['Linux; Android 10; K', false],
  ['iPhone; CPU iPhone OS 9_3 like Mac OS X', false],
])('on "%s" the storage is asked for: %s', async (system, isAsked) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`Mozilla/5.0 (${system}) Mobile`)
  const refusal = new Error('reject')
  vi.mocked(requestPermission).mockRejectedValue(refusal)
  const outcome = await ensureLegacyStorageWritePermission().catch((error) => error)
  expect(outcome).toBe(isAsked ? refusal : undefined)
})
