import type { Post } from './post'

/** What members write in the name of their branch or chamber. */
export const organizations: readonly Post[] = [
  {
    by: 'zhoujianing',
    inNameOf: '越秀分会',
    text: '越秀分会本月走访八家会员企业，整理出二十三条需求，其中九条当场就找到了能帮忙的人。剩下的十四条放在评论里，请大家认领。',
    pictures: ['offices/1', 'meeting/2'],
    located: true,
    tag: '资源对接',
    comments: [
      [
        'zhoujianing',
        '第一条：三十人的公司，想找能周末上门的体检。',
        [['xiewanyi', '这条我认领。']],
      ],
      [
        'zhoujianing',
        '第二条：一批老式铜门把手，想找同款配件。',
        [['chenguodong', '发张照片，库房里可能有。']],
      ],
    ],
  },
  {
    by: 'guanyaozu',
    inNameOf: '广府餐饮商会',
    text: '商会统一谈下了冷链配送价，一公斤比单独谈低两毛。一家店一天省不了几个钱，四十七家店一年省出一个中央厨房。',
    pictures: ['banquet/1'],
    tag: '招商合作',
    comments: [['hepeishan', '已经用上了，早上五点半准时到。']],
  },
  {
    by: 'xiamengqi',
    inNameOf: '南沙分会',
    text: '南沙分会的报关咨询日改到每周五下午。上周来了十一位会员，问得最多的一句是：退回来的货怎么再进口。',
    pictures: ['harbour/1', 'places/5', 'offices/8'],
    tag: '活动分享',
  },
]
