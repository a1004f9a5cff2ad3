import type { ComputedRef } from 'vue'
import type { ConfirmOptions } from '@/composables/useConfirmDialog'
import type { CardDetail } from '@/services/card/records'
import type { ContentRecord } from '@/services/feed/records'
import type { GoodsRecord } from '@/services/goods/records'
import type MyCardAuthPopup from './MyCardAuthPopup.vue'
import type MyCardClueTab from './MyCardClueTab.vue'
import type MyCardDynamicTab from './MyCardDynamicTab.vue'
import type MyCardImagePopup from './MyCardImagePopup.vue'
import type MyCardProfileTab from './MyCardProfileTab.vue'
import type MyCardShopTab from './MyCardShopTab.vue'
import type { useVisitDetail } from './useVisitDetail'
import type { useVisitNotice } from './useVisitNotice'
import type { CardVisitReporter } from './visitReporter'

/**
 * The card page is one page of many concerns. Each is a composable in a file of its own, `useShop.ts` for the shop,
 * and offers the others what its interface below says. `useMyCard` puts them together, `myCard.vue` mounts them.
 *
 * A composable gets the whole page: `useShop(page: CardPage): CardShop`. While it is being set up it may use `state`,
 * `visits`, `ask` and `shareContent`; the other concerns are there as soon as one of its functions is called. It
 * registers the page's hooks (`onShow`, `onBackPress` …) and listens to events by itself. Whoever waits for an answer
 * looks at `state.isGone`, and at `state.isOwner` where only the owner may go on.
 *
 * A tab is a component that only shows. Its concern gives it all props and listeners as one record, `view`:
 *
 *     view: computed(() => ({ goods: list.state.items, isOwner: state.isOwner, onAdd: add }))
 *     // <MyCardShopTab v-bind="page.shop.view.value" />
 *
 * The popups of a concern are a component beside it, which gets the concern: `<CoverPopups :covers="page.covers" />`.
 * What they need of it is added to its interface.
 */
export interface CardPage extends CardView {
  readonly visits: CardVisitReporter
  /** Asks yes or no, above everything else; leaving the page answers no. */
  ask(question: ConfirmOptions): Promise<boolean>
  /** Opens the sheet that shares goods or a post. */
  shareContent(content: ContentRecord): void

  readonly reader: CardReader
  readonly signIn: CardSignIn
  readonly tabs: CardTabs
  readonly profile: CardProfile
  readonly shop: CardShop
  readonly posts: CardPosts
  readonly clues: CardClues
  readonly covers: CardCovers
  readonly editor: CardEditor
}

/** What it takes to show a card, on whichever page. */
export interface CardView {
  readonly state: CardState
  /** Reports who looks at the card. */
  readonly visits?: CardVisitReporter
  /** Keeps the card's pictures in step with it. */
  readonly covers?: CardCovers
}

export type CardTabKey = 'card' | 'shop' | 'dynamic' | 'clue'

/** What is shown, and who looks at it. It is reactive. */
export interface CardState {
  /** The card as this viewer may see it; missing until it is there. */
  card: CardDetail | undefined
  /** The owner's encoded id; empty until it is known. */
  key: string
  /** The code that the card was opened by, or that its owner hands it out by. */
  shareCode: string
  /** The card was handed out by a code: it shows the number always. */
  isIndependent: boolean
  /** Somebody shared the card with the viewer. */
  isShareEntry: boolean
  activeTab: CardTabKey
  /** The viewer has saved the owner to the private contacts. */
  isSaved: boolean
  isLoading: boolean
  hasFailed: boolean
  isInvalidLink: boolean
  /** Only members can see this card. */
  needsSignIn: boolean
  isBlocked: boolean
  /** The member has signed in here and has to complete their profile before anything else. */
  awaitsProfile: boolean
  /** The page is on top. */
  isShown: boolean
  /** The page is closed for good: nothing may change or open any more. */
  isGone: boolean
  readonly isMember: boolean
  /** Empty for a guest. */
  readonly viewerId: string
  readonly isOwner: boolean
  /** Whose goods, posts and visits are shown; empty until it is known. */
  readonly ownerId: string
}

export interface CardReader {
  load(options?: { silent?: boolean; preloadCover?: boolean }): Promise<void>
  /** The card, and whether its owner keeps the viewer out. */
  loadAll(options?: { silent?: boolean }): Promise<void>
  /** Reads it again where it was read for another viewer, such as the guest who has signed in since. */
  loadForViewer(): Promise<void>
}

/** What a complete profile is needed for. */
export type ProfileNeed = 'genCard' | 'createOwnCard' | 'shareCard' | 'afterLogin'

export interface CardSignIn {
  /** The page's popup, with all that it needs. */
  readonly profilePopup: ComputedRef<InstanceType<typeof MyCardAuthPopup>['$props']>
  /** Runs the action for a member at once, for a guest after the sign-in. */
  gate(action: () => unknown): void
  /** False when something is missing: a popup then asks for it, and goes on by itself. */
  checkProfile(need: ProfileNeed): Promise<boolean>
  /** For somebody who has just signed in: the card is read and the action runs once their profile is complete. */
  checkNewMember(action?: () => unknown): Promise<void>
  /** What the button does that stands in place of a card that can't be shown. */
  retry(): void
}

export interface CardTabs {
  switchTo(key: CardTabKey): void
}

/** What every tab but the first one loads; its `AppPagedList` reads more, and begins anew on a pull. */
interface TabContent {
  /** The tab is chosen, or its owner has just become known. */
  open(): unknown
}

type ViewOf<Tab extends abstract new (...args: never) => { $props: unknown }> = ComputedRef<
  InstanceType<Tab>['$props']
>

export interface CardProfile {
  readonly view: ViewOf<typeof MyCardProfileTab>
}

export interface CardShop extends TabContent {
  readonly view: ViewOf<typeof MyCardShopTab>
  /** What the dock shows of the shop; reactive. */
  readonly dock: {
    readonly showGoodsManagement: boolean
    readonly managingGoods: boolean
    readonly goodsActionPending: boolean
    readonly canManageSelectedGoods: boolean
    readonly showPublishGoods: boolean
    readonly showAddGoods: boolean
  }
  manage(): void
  /** False while something is being done to the goods. */
  leaveManagement(): boolean
  deleteSelected(): void
  changeStatusOfSelected(): void
  sort(): void
  add(): void
  openGoods(goods: GoodsRecord): void
}

export interface CardPosts extends TabContent {
  readonly view: ViewOf<typeof MyCardDynamicTab>
  publish(): void
  stopVideo(): void
}

export interface CardClues extends TabContent {
  readonly view: ViewOf<typeof MyCardClueTab>
  readonly detail: ReturnType<typeof useVisitDetail>
  readonly notice: ReturnType<typeof useVisitNotice>
}

/** Both show the card's picture: one sends it to a friend, one saves it. */
export type CoverPopupName = 'share' | 'save'

export interface CardCovers {
  /** Takes over the pictures that a loaded card has. */
  take(card: CardDetail): void
  /** Makes what a share needs before somebody asks for it; says nothing. */
  preload(): void
  /**
   * Draws the pictures anew after the profile has changed: both, or on a card that was opened by a code the one in
   * use. A page that is covered does it when it is shown.
   */
  regenerate(): Promise<void>
  /** "发送名片" */
  share(): void
  /** "生成名片": the owner gets the picture, somebody else a card of their own. */
  generate(): void
  /** The second half of `generate`, for somebody who has signed in and completed the profile. */
  bind(): Promise<void>
  openPopup(name: CoverPopupName): void
  readonly sharePopup: ViewOf<typeof MyCardImagePopup>
  readonly savePopup: ViewOf<typeof MyCardImagePopup>
  shareToFriend(): void
  savePosterToAlbum(): void
}

export interface CardEditor {
  /** Reactive. */
  readonly isOpen: boolean
  open(): void
  close(): void
  /** Saves by the action, after a sign-in where the session has ended meanwhile. */
  save(action: () => unknown): void
  /** The changes are saved: the card and its pictures follow. */
  finish(): void
}
