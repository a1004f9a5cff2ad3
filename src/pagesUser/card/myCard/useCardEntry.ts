import { logCardShare } from '@/services/card/log'
import { feedback } from '@/services/feedback/feedback'
import { bootstrapApp } from '@/services/lifecycle'
import { pathOf } from '@/services/navigation'
import { recordInvitationScan } from '@/services/share/invitation'
import { encodeShareId, readShareId } from '@/services/share/shareIds'
import { onLoad, usePage } from '@/shell/pages/page'
import { renamePage } from '@/shell/pages/stack'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'
import type { CardPage, CardReader, CardView } from './context'

/** Whose card an address opens. Shared addresses may have been encoded once more than others. */
function targetOf({ share_code = '', type, id = '' }: PageQuery) {
  if (share_code) return { shareCode: decodeURIComponent(share_code) }
  if (type === 'share') return { key: decodeURIComponent(id), isShared: true }
  return { key: id && Number.isFinite(Number(id)) ? encodeShareId(id) : id }
}

/** Opens the card that the page's address names. Whoever has signed in for it goes on by `resume`. */
export function useCardEntry(
  { state, visits, reader }: CardView & { reader: CardReader },
  resume: (action?: string) => unknown = reader.loadForViewer,
): void {
  const page = usePage()

  function take(query: PageQuery): boolean {
    try {
      const { shareCode = '', key = '', isShared = false } = targetOf(query)
      state.shareCode = shareCode
      state.isIndependent = shareCode !== ''
      state.key = key
      state.isShareEntry = state.isIndependent || (isShared && key !== '')
    } catch {
      Object.assign(state, { isInvalidLink: true, hasFailed: true, isLoading: false })
      feedback.toast('名片链接无效，请重新打开')
      return false
    }
    if (state.isShareEntry) visits?.resetForShareEntry()
    return true
  }

  async function enter(query: PageQuery): Promise<void> {
    logCardShare('page.enter', query)
    if (!take(query)) return
    // A visit would be a guest's, until the server has confirmed the stored session.
    if (!state.isMember && store.state.session.accessToken) await bootstrapApp().catch(() => {})
    if (state.isGone) return
    if (state.isShareEntry) {
      void recordInvitationScan(readShareId(state.key), { authenticated: state.isMember })
    }
    const namesCard = state.key !== '' || state.isIndependent
    if (!namesCard && (!state.isMember || query.type === 'share')) {
      Object.assign(state, { hasFailed: true, needsSignIn: true, isLoading: false })
      return
    }
    if (query.fromLogin !== 'true' || !state.isMember) return reader.loadForViewer()
    if (query.card_action) forgetAction(query)
    await resume(query.card_action)
  }

  /** The page may be loaded anew, also on the way back to it; what was begun once doesn't begin again. */
  function forgetAction(query: PageQuery): void {
    void renamePage(page, pathOf(page, { ...query, card_action: '' }))
  }

  onLoad(enter)
}

/** Goes on with what a guest was about to do. */
export async function resumeAction(page: CardPage, action?: string): Promise<void> {
  const { state, reader, signIn, covers, shop, posts } = page
  if (action !== 'generate' && action !== 'goods' && action !== 'dynamic') return signIn.checkNewMember()
  await reader.loadForViewer()
  if (state.isGone || state.isBlocked) return
  if (action === 'goods') return shop.add()
  if (action === 'dynamic') return posts.publish()
  if (!state.hasFailed) await signIn.checkNewMember(covers.bind)
}
