import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { setPhone, type PhoneSettings } from '@/shell/phone'
import { handlePermissionFailure, type MediaPermissionKey } from './failures'

const iosRefusedAlbum: PhoneSettings = { os: 'ios', album: 'refused' }

it.each<[string, PhoneSettings, string, MediaPermissionKey, boolean, string?]>([
  ['a camera', { os: 'Android' }, 'chooseImage:fail Camera PERMISSION denied', 'media', true, '请开启相机权限'],
  ['a camera on an iPhone', iosRefusedAlbum, '没有相机权限', 'media', true, '请开启相机权限'],
  ['a microphone', { os: 'ios' }, 'no permission: RECORD_AUDIO', 'media', true, '请开启麦克风权限'],
  ['something else', { os: 'Android' }, 'album: auth denied', 'media', true, '请开启媒体访问权限'],
  ['an album that an iPhone explains', { os: 'ios' }, 'photo permission denied', 'media', true],
  ['an album that only the settings name', iosRefusedAlbum, 'not authorized', 'media', true],
  ['saving to an album', iosRefusedAlbum, 'album permission denied', 'album', true, '请开启相册权限'],
  ['another fault', { os: 'Android' }, 'chooseImage:fail no camera', 'camera', false],
])('explains what was refused: %s', async (_, settings, errMsg, kind, isHandled, title) => {
  const guide = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  setPhone({ album: undefined, ...settings })
  expect(handlePermissionFailure({ errMsg }, kind)).toBe(isHandled)
  await flushPromises()
  expect(guide.mock.calls.map(([options]) => options.title)).toEqual(title ? [title] : [])
})
