/*
 * Decides whether the way to a member's acquaintances is shown, and feeds the faces beside it. A
 * change of owner, switch, sign-in or block starts a new decision, which hides the way until the
 * answer is there.
 */
import { reactive, ref, watch } from 'vue'
import { useChainFaces } from '@/composables/useChainFaces'
import { cardApi } from '@/services/card/api'
import { newestOnly } from '@/services/newestOnly'
import { encodeShareId } from '@/services/share/shareIds'
import { firstPresent, toText, type Id } from '@/services/values/fields'
import type { Circle } from './useCircleProfile'

/** The way to those whom the member knows, where the member lets others see them. Guests see no faces. */
export function useLinkPreview(circle: Circle) {
  const isShown = ref(false)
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
    // A switch of 0 counts as known; null and undefined lead on to the card.
    if (known != null || !circle.isMember) return known
    const { data } = await cardApi.detail({ u_key: encodeShareId(toText(id)), status: 0 })
    return data?.is_link
  }

  async function show(): Promise<void> {
    const isNewest = begin()
    isShown.value = false
    const id = ownerId()
    if (!id || circle.state.isBlockedByOther) return
    const isOpen = Number(await readSwitch(id)) === 1
    // An answer overtaken by a newer run is dropped, so it can't reveal the way for the member
    // before.
    if (isNewest()) isShown.value = isOpen
  }

  watch(
    [ownerId, knownSwitch, () => circle.isMember, () => circle.state.isBlockedByOther],
    () => void show().catch(() => {}),
  )

  const faces = useChainFaces(() => (isShown.value && circle.isMember ? ownerId() : ''), 3)
  return reactive({ isShown, faces, ownerId })
}
