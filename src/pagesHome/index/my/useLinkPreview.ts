import { reactive, ref, watch } from 'vue'
import { cardApi } from '@/services/card/api'
import { fetchLinkPreviewUsers, linkUserAvatar } from '@/services/chain/api'
import { newestOnly } from '@/services/sessionGeneration'
import { encodeShareId } from '@/services/share/shareIds'
import { firstPresent, toText, type Id } from '@/services/values/fields'
import type { Circle } from './useCircleProfile'

/** A few faces of those whom the member knows, where the member lets others see them. */
export function useLinkPreview(circle: Circle) {
  const isShown = ref(false)
  const faces = ref<string[]>([])
  const begin = newestOnly()

  function ownerId(): Id {
    const { id, user } = circle.state.profile
    return firstPresent(id, user?.id) ?? ''
  }

  function knownSwitch(): unknown {
    const { is_link, user } = circle.state.profile
    return is_link ?? user?.is_link
  }

  /** Older servers tell it only with the card. */
  async function readSwitch(id: Id): Promise<unknown> {
    const known = knownSwitch()
    if (known != null || !circle.isMember) return known
    const { data } = await cardApi.detail({ u_key: encodeShareId(toText(id)), status: 0 })
    return data?.is_link
  }

  async function show(): Promise<void> {
    const isNewest = begin()
    isShown.value = false
    faces.value = []
    const id = ownerId()
    if (!id || circle.state.isBlockedByOther) return
    const isOpen = Number(await readSwitch(id)) === 1
    if (!isOpen || !isNewest()) return
    isShown.value = true
    if (!circle.isMember) return
    const people = await fetchLinkPreviewUsers(id, 3)
    if (isNewest()) faces.value = people.map((person) => toText(linkUserAvatar(person)))
  }

  watch(
    [ownerId, knownSwitch, () => circle.isMember, () => circle.state.isBlockedByOther],
    () => void show().catch(() => {}),
  )

  return reactive({ isShown, faces, ownerId })
}
