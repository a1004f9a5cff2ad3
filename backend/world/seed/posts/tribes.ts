import type { Post } from './post'

/** News from the tribes, which share a hobby or a home town. */
export const tribes: readonly Post[] = [
  {
    by: 'Tavlo部落',
    news: '徒步部落走完第一百条山路',
    text: '四年前第一次出发只有七个人，其中两个人穿着皮鞋。昨天在从化走完第一百条路线，来了六十三位。大家把走过的路画成了一张地图，挂在德政北路的咖啡店里。',
    pictures: ['summit/1', 'summit/2'],
    comments: [
      ['gaotianyu', '穿皮鞋的其中一个就是我。'],
      ['jianwenjing', '地图在店里，喝咖啡的时候可以慢慢看。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '读书部落这个月读《茶经》',
    text: '一千二百多年前的书，讲的却是怎么挑水、怎么看火、怎么把一件小事做到底。每周三晚上八点线上共读半小时，缺席的人下次带点心。',
    pictures: ['tea/1'],
    comments: [['wangliqun', '字帖和书签我来准备。']],
  },
]
