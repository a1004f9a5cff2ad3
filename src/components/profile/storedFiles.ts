import { isLocalMediaPath } from '@/services/media/localPaths'
import type { PickedVideo } from '@/services/mediaPicker'
import { uploadCompanyVideo } from '@/services/profile/companyVideo'
import type { ProfileForm } from '@/services/profile/fields'
import { currentMemberId } from '@/services/profile/memberId'
import { uploadAvatar } from '@/services/profile/uploadAvatar'
import type { UserProfile } from '@/services/profile/userApi'
import { uploadProfileImage } from '@/services/upload/storageUpload'

/**
 * Uploads what still lies on the phone, one after another. The form has each file's address at once: when a later
 * one fails, or the save itself, the next try goes on from there.
 */
export async function storeFiles(form: ProfileForm, profile: UserProfile): Promise<void> {
  const userId = currentMemberId()

  async function storeAll(paths: string[]): Promise<void> {
    for (const [index, path] of paths.entries()) paths[index] = await uploadProfileImage(path, userId)
  }

  form.icon = await uploadAvatar(form.icon, profile)
  await storeAll(form.environment_imgs)
  await storeAll(form.product_imgs)
  if (isLocalMediaPath(form.video?.url)) {
    form.video = await uploadCompanyVideo(form.video as PickedVideo, userId)
  }
}
