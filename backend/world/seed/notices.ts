/*
 * Puts notices into the inbox of one member: first the fixed ones, oldest first, then those for
 * comments on the member's own posts. The comments are read from the world, so the feed has to be
 * filled before.
 */
import { memberCalled } from '../member'
import { tellComment } from '../news'
import { notify, type NewNotice } from '../notice'
import { day, hour, timeText } from '../time'
import type { World } from '../world'

/**
 * The age goes into the event as well as the time, so no two entries should share one.
 */
const older: (Omit<NewNotice, 'event'> & { age: number })[] = [
  {
    age: 12 * day,
    msg_type: 1,
    title: '欢迎加入Tavlo人脉',
    body: '完善名片、认证身份后，更多企业家能找到您。\n\n在“人脉”里可以看到附近的同乡、校友和同行；在“首页”发布动态，让大家认识您的公司。\n\n如有问题，请到“我的 – 设置中心 – 帮助中心”查看。',
    params: {},
  },
  {
    age: 9 * day,
    msg_type: 1,
    title: '身份认证已通过',
    body: '您已成为认证会员，名片上会显示认证标志。',
    params: { type: 'authInfo' },
  },
  {
    age: 5 * hour,
    msg_type: 7,
    title: '分会活动提醒',
    body: '本周六下午两点，分会在天河举办企业参访，请留意活动列表。',
    params: {},
  },
]

const commentCount = 3

/** What 周嘉宁 finds in the inbox besides requests of friends. */
export function seedNotices(world: World): void {
  const reader = memberCalled(world, 'zhoujianing')
  for (const { age, ...notice } of older) {
    const created_at = timeText(world.now() - age)
    notify(world, reader, { ...notice, event: `seed ${age}`, created_at })
  }
  const isOwn = (contentId: number) => world.contents.get(contentId)?.user_id === reader.id
  // Takes the last three comments in the order of the table, not by their created_at.
  for (const comment of world.comments.where(({ content_id }) => isOwn(content_id)).slice(-commentCount)) {
    tellComment(world, comment)
  }
}
