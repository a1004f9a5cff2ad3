import type { EmitFn, ShortEmitsToObject } from 'vue'
import type { FeedCardEvents } from '@/components/feed/card/events'
import { openCardPlace } from '@/components/feed/card/useFeedCard'
import { useLongPress } from '@/composables/useLongPress'
import { copyText } from '@/services/copyText'
import type { DemandItem } from '@/services/demands/records'
import type { CommentPreview } from '@/services/feed/comments'
import { tracked } from '@/services/tracking/tracked'
import type { Id } from '@/services/values/fields'
import { factsText, personText } from './texts'

/** What a demand tells its page; the page answers like any page of posts. */
export type DemandCardEvents = FeedCardEvents & { edit: [item: DemandItem] }

type Emit = EmitFn<ShortEmitsToObject<DemandCardEvents>>

/** Several controls are recorded under the name of what they do in common. */
const told = { name: 'emit' }

/** What the parts of a demand's card do when they are pressed. */
export function useDemandCard(item: () => DemandItem, emit: Emit) {
  const factsPress = useLongPress()
  const personPress = useLongPress()
  const commentPress = useLongPress()

  function openAuthor(): void {
    const { userId: id, userType } = item()
    if (!personPress.shouldSkipClick()) emit('viewUser', { id, userType })
  }

  const like = () => emit('like', item())
  const viewUser = (id: Id | null | undefined) => emit('viewUser', { id })

  const on = tracked({
    demand: [
      1,
      '·地区：行业类型：联系人：联系电话：',
      '打开详情',
      () => factsPress.shouldSkipClick() || emit('openDetail', item()),
      { name: 'openDetail' },
    ],
    demandPlace: [2, '名片位置控件', '打开位置', () => openCardPlace(item()), { name: 'openLocation' }],
    author: [3, '家乡：', '打开用户', openAuthor, { name: 'openUser' }],
    viewCard: [4, '看名片', '执行看名片操作', () => emit('viewCard', item()), told],
    chat: [5, '直聊', '发起直聊', () => emit('sayHi', item()), told],
    likeOwn: [6, '名片点赞控件', '执行名片点赞控件操作', like, told],
    like: [7, '点赞按钮', '执行点赞操作', like, told],
    comment: [8, '评论按钮', '执行评论操作', () => emit('comment', { item: item() }), told],
    share: [9, '分享按钮', '分享当前内容', () => emit('share', item()), told],
    likers: [10, '名片操作按钮', '执行名片操作操作', like, told],
    liker: [11, '用户按钮', '执行用户操作', viewUser, told],
    reply: [
      12,
      '评论按钮',
      '执行评论操作',
      (comment: CommentPreview) => emit('comment', { item: item(), comment }),
      told,
    ],
    edit: [13, '编辑', '编辑当前内容', () => emit('edit', item()), told],
  })

  return {
    on: {
      ...on,
      avatar: on.author,
      identity: on.author,
      company: on.author,
      commenter: on.liker,
      answered: on.liker,
    },
    copyFacts: factsPress.listeners(() => copyText(factsText(item()))),
    copyHeader: personPress.listeners(() => copyText(personText(item()))),
    copyComment: ({ content }: CommentPreview) => commentPress.listeners(() => copyText(content)),
  }
}
