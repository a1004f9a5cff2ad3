import { computed, reactive } from 'vue'
import { currentMemberId } from '@/services/profile/memberId'
import { readShareId } from '@/services/share/shareIds'
import { toText } from '@/services/values/fields'
import { onHide, onShow, onUnload } from '@/shell/pages/page'
import { store } from '@/store'
import type { CardState } from './context'

export function useCardState(): CardState {
  const isMember = computed(() => store.getters['session/authenticated'])
  const viewerId = computed(() => (isMember.value ? currentMemberId() : ''))
  const cardOwnerId = computed(() => toText(state.card?.id) || readShareId(state.key))

  const state: CardState = reactive({
    card: undefined,
    key: '',
    shareCode: '',
    isIndependent: false,
    isShareEntry: false,
    activeTab: 'card',
    isSaved: false,
    isLoading: true,
    hasFailed: false,
    isInvalidLink: false,
    needsSignIn: false,
    isBlocked: false,
    awaitsProfile: false,
    isShown: false,
    isGone: false,
    isMember,
    viewerId,
    isOwner: computed((): boolean => {
      if (!isMember.value) return false
      if (viewerId.value && cardOwnerId.value) return viewerId.value === cardOwnerId.value
      return Number(state.card?.is_owner) === 1
    }),
    ownerId: computed((): string => cardOwnerId.value || viewerId.value),
  })

  onShow(() => {
    state.isShown = true
  })
  onHide(() => {
    state.isShown = false
  })
  onUnload(() => {
    Object.assign(state, { isGone: true, isShown: false })
  })
  return state
}
