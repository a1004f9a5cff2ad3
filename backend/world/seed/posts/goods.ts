import type { Post } from './post'

/** Goods that members sell, shown by a post. */
export const goods: readonly Post[] = [
  {
    by: 'liangweihao',
    text: '这一罐是今年自己留着喝的单丛，分出来三十罐。蜜兰香，第五泡开始最好喝。',
    pictures: ['products/1', 'tea/1'],
    tag: '招商合作',
    goods: {
      title: '凤凰单丛 蜜兰香 250克',
      desc: '手工采摘，中火烘焙，密封铁罐',
      price: '268',
      pictures: ['products/1'],
    },
    comments: [
      ['yanjiayi', '要两罐，送爸爸。'],
      ['chenguodong', '给我留五罐。', [['liangweihao', '留好了，周末来拿。']]],
    ],
  },
  {
    by: 'gaotianyu',
    text: '杯盖改了第七次，终于可以在车上单手打开，而且不漏。前六次的样品在我办公室，谁想看我的失败史可以来。',
    tag: '创业日常',
    goods: {
      title: '野行保温壶 500毫升',
      desc: '单手开盖，保温十二小时，五年换新',
      price: '159',
      pictures: ['products/6'],
    },
    comments: [['renzimo', '卡扣改得好，之前那版我也按不动。']],
  },
  {
    by: 'panyaodong',
    text: '厂里二十年第一次用自己的名字做包。牛皮是给客户做单剩下的好料，一共够做一百二十只，做完就没有了。',
    pictures: ['products/8'],
    tag: '创业日常',
    goods: {
      title: '恒达手工通勤包',
      desc: '头层牛皮，手工封边，内袋可放十四寸电脑',
      price: '699',
      pictures: ['products/8'],
    },
    comments: [['shenruoxi', '耀东，早该这么做了。', [['panyaodong', '是你上次那顿饭骂醒我的。']]]],
  },
]
