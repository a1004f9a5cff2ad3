import { mediaPathOf } from '@/services/media/records'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import { currentMemberId } from './memberId'
import type { UserProfile } from './userApi'

/** The address of a newly chosen picture. The one that the profile has stays, wherever it lies. */
export async function uploadAvatar(icon: string, profile?: UserProfile | null): Promise<string> {
  return icon === mediaPathOf(profile?.icon) ? icon : uploadProfileImage(icon, currentMemberId())
}
