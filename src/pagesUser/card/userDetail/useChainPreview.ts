import { shallowRef, watch } from 'vue'
import type { CardState } from '@/pagesUser/card/myCard/context'
import { fetchLinkPreviewUsers, linkUserAvatar } from '@/services/chain/api'
import { userAvatar90 } from '@/services/media/records'
import { newestOnly } from '@/services/sessionGeneration'

/** The faces of a few people whom the card's owner knows; missing where the owner keeps them private. */
export function useChainPreview(state: CardState) {
  const faces = shallowRef<string[]>()
  const begin = newestOnly()

  watch(
    () => (Number(state.card?.is_link) === 1 ? state.ownerId : ''),
    async (id) => {
      const isNewest = begin()
      faces.value = id ? [] : undefined
      const people = await fetchLinkPreviewUsers(id)
      if (id && isNewest()) faces.value = people.map((row) => userAvatar90(linkUserAvatar(row)))
    },
  )
  return faces
}
