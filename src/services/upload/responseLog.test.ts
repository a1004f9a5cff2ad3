/*
 * Logs an HTML error page and expects the query gone from the endpoint and the phone number
 * masked.
 */
import { expect, it, vi } from 'vitest'
import { logUploadResponse } from './responseLog'

it('shows what came back in place of JSON', () => {
  const info = vi.spyOn(console, 'info').mockReturnValue()
  const answer = { statusCode: 502, headers: {}, data: '<html> 13800138000' }
  logUploadResponse(answer, { stage: 'import', endpoint: '/a?token=1' })
  const lines = info.mock.calls.map(([line]) => line.replace('[upload.response] ', ''))
  expect(lines).toEqual(
    expect.arrayContaining(['endpoint="/a"', 'httpStatus=502', 'jsonValid=false', 'bodyPreview="<html> [phone]"']),
  )
  // These are the characters "<htm".
  expect(lines).toContain('leadingCodePoints="3c 68 74 6d"')
})
