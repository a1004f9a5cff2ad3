/*
 * Holds the seeded group chats as plain data, which the seeding turns into a group, its members
 * and its messages. People are named by handle, and a bare number among the lines is a pause in
 * hours.
 */
import type { Line } from './talk'

export interface SeededGroup {
  name: string
  owner: string
  /**
   * They join before the members and with a 1 where those get a 0, and may be named again among
   * the members.
   */
  managers?: string[]
  /** Handles, or how many of all members are in it. */
  members: string[] | number
  notice?: string
  /**
   * The age of the last line; all others are reckoned back from it. With 0.8 and a pause of 20 in
   * the first group, what stands before the pause is more than 20.8 hours old.
   */
  hoursAgo: number
  /** How many 周嘉宁 has not read. */
  unread?: number
  lines: Line[]
}

export const groups: readonly SeededGroup[] = [
  {
    name: '制造业数字化十二人小组',
    owner: 'zhoujianing',
    managers: ['xuzhenhua'],
    members: [
      'xuzhenhua',
      'jianghaoran',
      'zhaomingyuan',
      'fengjiahao',
      'guyun',
      'yinweiming',
      'panyaodong',
      'mozhenyu',
      'chenguodong',
      'chengsiyuan',
      'kezhiming',
    ],
    hoursAgo: 0.8,
    unread: 3,
    lines: [
      ['zhoujianing', '各位，这个月的工厂参访定在开源大道，徐总做东。'],
      ['xuzhenhua', '欢迎欢迎，二十号下午两点，看两条新产线。'],
      ['xuzhenhua', { place: '开源大道智造园' }],
      ['guyun', '我带一位同事，可以吗？'],
      ['xuzhenhua', '可以，车牌发我，提前登记。'],
      20,
      ['jianghaoran', '质检那条线能现场跑一遍吗？我想看看误判率。'],
      ['xuzhenhua', { picture: 'factory/1' }],
      ['yinweiming', '我们厂也想上这个，到时候好好请教。'],
    ],
  },
  {
    name: '广州青年企业家会员群',
    owner: 'oujianwen',
    managers: ['tangjiaxin', 'huangsimin'],
    members: 250,
    notice: '请大家把群名片改成“姓名-公司”，商务广告每周五统一发布。',
    hoursAgo: 7,
    lines: [
      ['oujianwen', '各位会员，年会定在沿江中路，请还没报名的抓紧。'],
      ['oujianwen', { place: '沿江中路商会大厦' }],
      ['tangjiaxin', '展位还剩最后四个，需要的私信我。'],
      ['hepeishan', '预祝年会圆满，晚宴菜单我来把关。'],
      ['guanyaozu', '六十席都备好了，大家放心来。'],
      ['huangsimin', '报名的朋友记得签到时带名片。'],
    ],
  },
]
