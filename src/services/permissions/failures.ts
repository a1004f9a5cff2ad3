import { saveToAlbum } from '@/shell/media/album'
import { chooseImage, chooseVideo } from '@/shell/media/chooser'
import { authorizationStatus } from '@/shell/permissions'
import { permissionCatalog, type PermissionKey } from './catalog'
import { showPermissionGuide } from './guide'
import { isIos } from './system'

/** What a failed call of the phone can have needed. */
export type MediaPermissionKey = Exclude<PermissionKey, 'location' | 'phone'>

/** The phone's own text for a failure, else the error's message. */
export function machineText(error: unknown): string {
  const { errMsg, message } = (error ?? {}) as { errMsg?: string; message?: string }
  return (errMsg || message || '').trim()
}

/** Explains a refused permission. False for any other failure, which is left to the caller. */
export function handlePermissionFailure(error: unknown, kind: MediaPermissionKey = 'media'): boolean {
  const text = machineText(error)
  if (!/permission|authorize|auth denied|权限|授权/i.test(text)) return false
  const needed = kind === 'media' ? neededFor(text) : kind
  if (needed === 'media' && isIos() && isAlbumRefused(text)) return true
  showPermissionGuide(permissionCatalog[needed])
  return true
}

function neededFor(text: string): MediaPermissionKey {
  if (/camera|相机|摄像/i.test(text)) return 'camera'
  return /microphone|麦克风|record_audio/i.test(text) ? 'microphone' : 'media'
}

/** An iPhone explains a refused photo library itself. */
function isAlbumRefused(text: string): boolean {
  const status = authorizationStatus('album')
  return /photo|album|相册|相簿|照片/i.test(text) || status === 'refused' || status === 'blocked'
}

/** Explains refusals wherever a picture or a video is chosen or saved. To be called once. */
export function installPermissionFailureInterceptors(): void {
  chooseImage.intercept({ failed: (error) => handlePermissionFailure(error) })
  chooseVideo.intercept({ failed: (error) => handlePermissionFailure(error) })
  saveToAlbum.intercept({ failed: (error) => handlePermissionFailure(error, 'album') })
}
