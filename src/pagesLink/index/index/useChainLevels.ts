import { markRaw, reactive, ref } from 'vue'
import { usePagedList, type PagedList } from '@/composables/usePagedList'
import { linkLevels, linkUserAvatar, type ChainUser } from '@/services/chain/api'
import { nameOf } from '@/services/people/names'
import { toText } from '@/services/values/fields'
import { report } from './chainActions'

type ShownChainUser = ChainUser & {
  /** What the member can do with this person. */
  offer?: 'friendship' | 'chat'
}

export interface ChainLevel {
  hierarchy: string
  desc: string
  isOpen: boolean
  list: PagedList<ShownChainUser>
}

/** The people around a member, a list for each degree. */
export function useChainLevels(memberId: string) {
  const isReady = ref(false)
  const levels = linkLevels.map(({ hierarchy, desc, limit, fetch }): ChainLevel => {
    const list = usePagedList<ChainUser, ShownChainUser>((query) => fetch(memberId, query), {
      limit,
      toItem: toShownUser,
      keyOf: ({ id, user_id }) => id ?? user_id ?? '',
    })
    return reactive({ hierarchy, desc, isOpen: true, list: markRaw(list) })
  })

  async function load(): Promise<void> {
    await Promise.all(levels.map(({ list }) => list.search()))
    isReady.value = true
  }

  async function loadMore({ list }: ChainLevel): Promise<void> {
    report('handMore', '点击获取更多')
    await (list.error.value ? list.fetchPage() : list.loadMore())
  }

  /** At the page's end the next people come by themselves, but not over and over after a failure. */
  async function loadAtEnd(): Promise<void> {
    const last = levels.at(-1)!
    if (last.isOpen && last.list.state.status === 'loadmore') await loadMore(last)
  }

  return { levels, isReady, load, loadMore, loadAtEnd }
}

/** The row's own name and picture are newer than those of its user. */
function toShownUser(row: ChainUser): ShownChainUser {
  return {
    ...row,
    user: { ...row.user, name: nameOf(row, row.user), icon: linkUserAvatar(row) },
    is_auth: row.auth_info?.status === 2 ? 1 : 0,
    offer: ({ '1': 'friendship', '0': 'chat' } as const)[toText(row.is_friends)],
  }
}
