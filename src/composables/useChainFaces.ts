import { shallowRef, watch } from 'vue'
import { fetchLinkPreviewUsers, linkUserAvatar } from '@/services/chain/api'
import { userAvatar90 } from '@/services/media/records'
import { newestOnly } from '@/services/newestOnly'
import { currentMemberId } from '@/services/profile/memberId'
import type { Id } from '@/services/values/fields'

/** The faces of a few people whom a member knows. Without an id there are none; another viewer may see others. */
export function useChainFaces(memberId: () => Id, count?: number) {
  const faces = shallowRef<string[]>([])
  const begin = newestOnly()

  watch(
    [memberId, currentMemberId],
    async ([id], [before]) => {
      const isNewest = begin()
      if (id !== before) faces.value = []
      if (!id) return
      const people = await fetchLinkPreviewUsers(id, count)
      if (isNewest()) faces.value = people.map((person) => userAvatar90(linkUserAvatar(person)))
    },
    { immediate: true },
  )
  return faces
}
