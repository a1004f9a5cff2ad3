import type { EmitFn, ShortEmitsToObject } from 'vue'
import { useLongPress } from '@/composables/useLongPress'
import { copyText } from '@/services/copyText'
import type { FeedCard, FeedGoods } from '@/services/feed/cards'
import type { CommentPreview } from '@/services/feed/comments'
import { openTopic } from '@/services/feed/open'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { currentMemberId } from '@/services/profile/memberId'
import { tracked } from '@/services/tracking/tracked'
import { toText, type Id } from '@/services/values/fields'
import { openLocation } from '@/shell/map/location'
import { previewImages } from '@/shell/media/preview'
import type { FeedCardEvents } from './events'
import { activityText, headerText } from './texts'

type Emit = EmitFn<ShortEmitsToObject<FeedCardEvents>>

/** What the blocks of a card share. */
export type FeedCardControls = ReturnType<typeof useFeedCard>

/** Several controls are recorded under the name of what they do in common. */
const told = { name: 'emit' }
const header = { name: 'viewHeader' }
const detail = { name: 'openDetail' }
const location = { name: 'openLocation' }

/** Contents with a page of their own. */
const typesWithDetail = ['dynamic', 'telegram', 'tribes_news', 'businesses']

/** What the parts of a card do when they are pressed. */
export function useFeedCard(card: () => FeedCard, emit: Emit) {
  const headerPress = useLongPress()
  const contentPress = useLongPress()
  const commentPress = useLongPress()

  function viewHeader(): void {
    const { userId: id, headerType, organizationId, userType } = card()
    emit('viewUser', { id, headerType, organizationId, userType })
  }

  function openActivityDetail(): void {
    const { id } = card()
    if (toText(id)) emit('openActivityDetail', { id: id! })
  }

  function openDetail(): void {
    if (contentPress.shouldSkipClick()) return
    if (typesWithDetail.includes(card().type)) emit('openDetail', card())
  }

  const openPlace = () => openCardPlace(card())
  const share = () => emit('share', card())
  const like = () => emit('like', card())
  const viewUser = (id: Id | null | undefined) => emit('viewUser', { id })

  const on = tracked({
    avatar: [1, '用户头像控件', '查看头部', viewHeader, header],
    identity: [2, '家乡：', '查看头部', viewHeader, header],
    shareActivity: [3, '分享按钮', '分享当前内容', share, told],
    apply: [
      4,
      '用户按钮',
      '提交活动',
      () => contentPress.shouldSkipClick() || emit('activityAction', card()),
      { name: 'applyActivity' },
    ],
    addCollect: [5, '我的人脉按钮', '添加收藏', () => emit('addCollect', card()), told],
    viewCard: [6, '看名片按钮', '查看名片', () => emit('viewCard', card()), told],
    sayHi: [7, '打招呼按钮', '执行打招呼操作', () => emit('sayHi', card()), told],
    company: [8, '用户公司控件', '查看头部', viewHeader, header],
    activity: [9, '活动名片控件', '打开活动详情', openActivityDetail, { name: 'openActivityDetail' }],
    activityCover: [
      10,
      '活动控件',
      '查看活动',
      () => previewImages({ urls: [card().originalCover || card().cover] }),
      { name: 'previewActivityCover' },
    ],
    demand: [11, '·地区：行业类型：联系人：联系电话：', '打开详情', openDetail, detail],
    demandPlace: [12, '位置控件', '打开位置', openPlace, location],
    text: [13, '内容控件', '打开详情', openDetail, detail],
    toggleContent: [14, '内容控件', '切换内容', () => (card().expanded = !card().expanded)],
    previewTelegram: [15, '当前控件', '查看详情', () => previewImages({ urls: card().originalImages })],
    goods: [16, '商品名片控件', '打开商品', (goods: FeedGoods) => emit('openGoods', goods), told],
    consult: [17, '咨询', '发起咨询', (goods: FeedGoods) => emit('goodsConsult', goods), told],
    time: [18, '详情按钮', '打开详情', openDetail, detail],
    place: [19, '位置控件', '打开位置', openPlace, location],
    like: [20, '选项控件', '执行选项控件操作', like, told],
    comment: [21, '选项控件', '执行选项控件操作', () => emit('comment', { item: card() }), told],
    share: [22, '选项控件', '分享当前内容', share, told],
    likers: [23, '图标点赞控件', '执行图标点赞控件操作', like, told],
    liker: [24, '点赞控件', '查看用户', viewUser, told],
    reply: [
      25,
      '回复：',
      '执行回复：操作',
      (comment: CommentPreview) => emit('comment', { item: card(), comment }),
      told,
    ],
    commenter: [26, '用户控件', '查看用户', viewUser, told],
    answered: [27, '用户控件', '查看用户', viewUser, told],
  })

  return {
    on,
    playVideo: () => emit('playVideo', card().id ?? ''),
    openParticipants: () => emit('activityParticipants', { id: card().id ?? '' }),
    isOwn: () => isMember(card().userId),
    ownsGoods: () => isMember(card().goods?.ownerId ?? card().userId),
    openTopic: (topic: string) => contentPress.shouldSkipClick() || void openTopic(topic),
    copyHeader: headerPress.listeners(() => copyText(headerText(card()))),
    copyActivity: contentPress.listeners(() => copyText(activityText(card()))),
    copyContent: contentPress.listeners(() => copyText(card().content)),
    copyComment: ({ content }: CommentPreview) => commentPress.listeners(() => copyText(content)),
  }
}

/** Without a position there is nothing to open. */
export function openCardPlace({ locationDetail, company, author, location }: FeedCard): void {
  const latitude = Number(locationDetail?.latitude)
  const longitude = Number(locationDetail?.longitude)
  if (!isUsableCoordinate(latitude, longitude)) return
  openLocation({ latitude, longitude, name: company || author, address: location })
}

const isMember = (id: unknown): boolean => toText(id) !== '' && toText(id) === currentMemberId()
