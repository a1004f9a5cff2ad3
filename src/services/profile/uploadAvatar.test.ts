/*
 * Checks with a mocked upload that uploadAvatar uploads a picture only when it differs from the
 * profile's.
 */
import { expect, it, vi } from 'vitest'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import { uploadAvatar } from './uploadAvatar'

vi.mock('@/services/upload/storageUpload')

it('uploads a new picture and leaves the stored one alone', async () => {
  vi.mocked(uploadProfileImage).mockResolvedValue('https://media.example/new.png')
  const profile = { icon: '/temp/old.png' }
  expect(await uploadAvatar('/temp/old.png', profile)).toBe('/temp/old.png')
  expect(await uploadAvatar('blob:new', profile)).toBe('https://media.example/new.png')
  // Both calls have run by now, so a single upload shows that the first picture was returned
  // without one.
  expect(uploadProfileImage).toHaveBeenCalledOnce()
})
