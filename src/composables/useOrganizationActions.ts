/*
 * Turns an action and an organisation card into a pushed page, a chat or a place on the map.
 * Location and chat have branches of their own; the other actions are looked up in a table by
 * kind, which gives the label for the sign-in check, the path and the query made from the card.
 * The host supplies the kind and the sign-in check.
 */
import { feedback } from '@/services/feedback/feedback'
import { isUsableCoordinate, parseCoordinate } from '@/services/location/coordinates'
import { navigation } from '@/services/navigation'
import { openChat } from '@/services/openChat'
import type { OrganizationCard } from '@/services/organizations/records'
import type { PagePath } from '@/services/routes'
import { openLocation } from '@/shell/map/location'

export type OrganizationAction = 'detail' | 'member-map' | 'president' | 'chat' | 'location' | 'join'

interface OrganizationHost {
  /** "alliance" for branches, anything else for chambers of commerce. */
  getKind: () => string
  /** Runs the action for a member, and lets a guest sign in. */
  requireLogin: (label: string, action: () => unknown) => unknown
  /** Guests may read about an organisation. */
  allowGuestDetail?: boolean
}

type Opening = [label: string, path: PagePath, query: (card: OrganizationCard) => Record<string, unknown>]

const byId = ({ id }: OrganizationCard) => ({ id })

/**
 * Both kinds share this page, which takes the card's name as its title.
 */
const memberMap: Opening = [
  '会员地图',
  '/pagesBranch/index/appBranchUserList',
  ({ id, longitude, latitude, name }) => ({ id, longitude, latitude, title: name }),
]

/**
 * An entry may be undefined, so an action without a page has to be caught before its entry is
 * taken apart.
 */
const pages: Record<'alliance' | 'business', Record<string, Opening | undefined>> = {
  alliance: {
    detail: ['分会详情', '/pagesBranch/index/branchDetail', byId],
    president: ['会长介绍', '/pagesBranch/index/presidentDetail', byId],
    join: ['加入本会', '/pagesBranch/index/joinBranch', ({ id }) => ({ branch_id: id })],
    'member-map': memberMap,
  },
  business: {
    detail: ['商协会详情', '/pagesCommerce/index/commerceDetail', byId],
    president: ['会长介绍', '/pagesCommerce/index/presidentDetail', byId],
    join: ['入会条件', '/pagesCommerce/index/joinCommerceCondition', byId],
    'member-map': memberMap,
  },
}

/** What the buttons of organisation cards do, in whichever list they stand. */
export function useOrganizationActions({
  getKind,
  requireLogin,
  allowGuestDetail = false,
}: OrganizationHost) {
  function showLocation(item: OrganizationCard): unknown {
    const point = parseCoordinate(item)
    // A card without a point and one whose point can't be used end in the same toast. Past this
    // check the point is not null and can be spread.
    if (!point || !isUsableCoordinate(point.latitude, point.longitude)) {
      return feedback.toast('该组织暂未提供有效会址坐标')
    }
    return openLocation({ ...point, name: item.name, address: item.address })
  }

  async function chat({ presidentUserId: userId }: OrganizationCard): Promise<void> {
    if (!userId) return feedback.toast('该会长暂未提供聊天账号')
    await openChat({ userId })
  }

  function handleOrganizationAction({
    action,
    item,
  }: {
    action: OrganizationAction
    item: OrganizationCard
  }): unknown {
    // Without an id no query could name the organisation, so every action is dropped here,
    // location and chat included.
    if (!item.id) return undefined
    if (action === 'location') return showLocation(item)
    // Membership comes before the president's account: a guest is asked to sign in first, and only
    // then can the toast about a missing account appear.
    if (action === 'chat') return requireLogin('商会直聊', () => chat(item))
    // The kind is asked for at each call, so a list may change it while the page is open.
    const page = pages[getKind() === 'alliance' ? 'alliance' : 'business'][action]
    if (!page) return undefined
    const [label, path, query] = page
    // Wrapped in a function so that requireLogin decides whether and when the page is pushed.
    const open = () => navigation.push(path, query(item))
    return action === 'detail' && allowGuestDetail ? open() : requireLogin(label, open)
  }

  return { handleOrganizationAction }
}
