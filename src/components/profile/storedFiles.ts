import { isLocalMediaPath } from '@/services/media/localPaths'
import type { PickedVideo } from '@/services/mediaPicker'
import { uploadCompanyVideo } from '@/services/profile/companyVideo'
import { currentMemberId } from '@/services/profile/memberId'
import { uploadAvatar } from '@/services/profile/uploadAvatar'
import type { UserProfile } from '@/services/profile/userApi'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import type { ProfileForm } from './profileForm'

/** The form with the addresses of its files in the storage; what lies on the phone is uploaded, one after another. */
export async function withStoredFiles(form: ProfileForm, profile: UserProfile): Promise<ProfileForm> {
  const userId = currentMemberId()
  const upload = (path: string) => uploadProfileImage(path, userId)

  async function uploadAll(paths: string[]): Promise<string[]> {
    const urls: string[] = []
    for (const path of paths) urls.push(await upload(path))
    return urls
  }

  return {
    ...form,
    icon: await uploadAvatar(form.icon, profile),
    environment_imgs: await uploadAll(form.environment_imgs),
    product_imgs: await uploadAll(form.product_imgs),
    video: isLocalMediaPath(form.video?.url)
      ? await uploadCompanyVideo(form.video as PickedVideo, userId)
      : form.video,
  }
}
