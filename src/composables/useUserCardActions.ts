import { onScopeDispose } from 'vue'
import type { FeedAuthor } from '@/services/feed/authors'
import { feedback } from '@/services/feedback/feedback'
import { myCardPath, navigation } from '@/services/navigation'
import { openChat } from '@/services/openChat'
import { userApi } from '@/services/profile/userApi'
import { firstPresent, toText, type Fields, type Id } from '@/services/values/fields'
import { emit, on } from '@/shell/events'

/** Runs the action for a member, and lets a guest sign in. */
type MemberGate = (action: () => unknown) => unknown

/** Somebody whose page is to be opened, or the organisation in whose name they post. */
export type UserTarget = Fields<{ id: Id }> &
  Partial<Pick<FeedAuthor, 'headerType' | 'organizationId' | 'userType'>>

/** What a feed's page shows of somebody. */
type SavableCard = Fields<{ userId: Id }> & { isMyCollect: number }

type Peer = Fields<Record<'userId' | 'user_id' | 'id', Id>>

/**
 * What the buttons about a card's author do. `cards` gives all cards of the page, as one author can have
 * several: they follow when the member saves the author or takes them out, here or on another page.
 */
export function useUserCardActions(
  gate: MemberGate,
  cards: () => readonly SavableCard[] = () => [],
) {
  onScopeDispose(
    on('contacts.saved', ({ userId, isSaved }) => {
      for (const card of cards()) {
        if (toText(card.userId) === toText(userId)) card.isMyCollect = isSaved ? 1 : 0
      }
    }),
  )

  async function save(item: SavableCard): Promise<void> {
    try {
      await feedback.withLoading('', () => userApi.addCollect(item.userId ?? ''))
    } catch (error) {
      return feedback.failure(error, '添加失败')
    }
    item.isMyCollect = 1
    emit('connectMy:refresh')
    feedback.toast('添加成功')
  }

  async function greet({ userId, user_id, id }: Peer): Promise<void> {
    await openChat({ userId: firstPresent(userId, user_id, id) })
  }

  return {
    handleAddCollect: (item: SavableCard) => gate(() => save(item)),
    handleSayHi: (item: Peer) => gate(() => greet(item)),

    async handleViewCard({ userId }: Fields<{ userId: Id }>): Promise<void> {
      if (firstPresent(userId) !== undefined) await navigation.push(myCardPath, { id: userId })
    },

    async handleViewUser(target: UserTarget): Promise<void> {
      const { path, id, ...query } = pageOf(target)
      if (Number(id ?? 0) !== 0) await navigation.push(path, { id, ...query })
    },
  }
}

const organizationPages = {
  branch: '/pagesBranch/index/branchDetail',
  commerce: '/pagesCommerce/index/commerceDetail',
} as const

/** Members and accounts of the platform count their ids apart, so the page needs the type too. */
function pageOf({ id, headerType = 'user', organizationId, userType }: UserTarget) {
  if (headerType !== 'user') return { path: organizationPages[headerType], id: organizationId }
  return { path: '/pagesHome/index/my' as const, id, user_type: userType === 2 ? 2 : undefined }
}
