import type { Post } from './post'

/** What the platform's own accounts write. */
export const official: readonly Post[] = [
  {
    by: 'Tavlo商机',
    text: '本周被问得最多的三个需求：小批量食品代工、会英语的展会翻译、能周末施工的装修队。有资源的会员请发一条商机，写清楚城市、数量和时间，回应率会高一倍。',
    pictures: ['phone/2'],
    comments: [
      ['maxiaofeng', '小批量食品代工，我在。'],
      ['tangjiaxin', '翻译我有六位。'],
      ['luoyongjian', '周末施工，提前三天说就行。'],
    ],
  },
  {
    by: 'Tavlo学习',
    text: '十五分钟读完一份合同的方法，黄思敏律师讲的：先看谁在什么情况下可以不付钱，再看谁在什么情况下可以走人，最后看出了事去哪里说理。其他的，喝口茶再看。',
    pictures: ['contract/1'],
    comments: [
      ['ouyangqian', '收藏了，打印贴墙。'],
      ['huangsimin', '补充一条：附件也是合同。'],
    ],
  },
  {
    by: 'Tavlo人脉',
    text: '有会员问，怎样写自我介绍才会有人来找。我们看了两千份，发现被联系最多的，都写了一件“最近正在忙的具体的事”，而不是“期待合作共赢”。',
    comments: [
      ['penglijuan', '简历也是一样。'],
      ['qinlang', '马上去改，原来我写的就是合作共赢。'],
    ],
  },
  {
    by: 'Tavlo活动',
    text: '上周的企业家下午茶来了三十四位会员，交换名片一百九十六张，约好第二次见面的有十四组。主持人忘词一次，大家反而更熟了。照片在这里，找找自己。',
    pictures: [
      'banquet/1',
      'tea/1',
      'conference/3',
      'group/1',
      'teaRoom/2',
      'dimSum/1',
      'riverside/1',
      'meeting/2',
      'cafe/1',
    ],
    comments: [
      ['xiamengqi', '第四张后排挥手的是我。'],
      ['lujiamin', '素点心一块都没剩。'],
      ['zhoujianing', '忘词的主持人就是我，谢谢大家没有拍视频。', [['xiaolu', '其实拍了。']]],
    ],
  },
  {
    by: 'Tavlo学习',
    text: '《给第一次当老板的人》第七讲：第一次辞退员工。叶静怡老师的建议只有三句：当面说，说事实，说完留一段安静。',
    pictures: ['workshop/2'],
    comments: [
      ['hepeishan', '第三句最难。'],
      ['duyuqing', '希望永远用不上，但是记下了。'],
    ],
  },
  {
    by: 'Tavlo商机',
    text: '成交小故事：石海涛发了一张老房梁的照片，没有写价格，也没有写卖不卖。四小时后，一位建筑师已经站在他仓库门口。好照片，有时候比好价格走得更快。',
    pictures: ['timber/1'],
    comments: [
      ['luziang', '是我，堵车，不然两小时就到了。'],
      ['yaotingting', '照片这件事，大家终于懂了。'],
    ],
  },
  {
    by: 'Tavlo人脉',
    text: '提醒：近期有人冒充平台客服，用“认证到期”的理由索要验证码。平台不会在电话里向您要验证码，不会让您转账，也不会在晚上十一点给您打电话，我们也要睡觉。',
    comments: [
      ['lizhenbang', '昨晚就接到了，差点信。'],
      ['huangsimin', '遇到请保留通话记录。'],
    ],
  },
  {
    by: 'Tavlo学习',
    text: '给老板们的读书清单，这个月只有一本：您公司的退货记录。从头到尾读一遍，不跳页，读完比任何一本管理书都厚。',
    pictures: ['laptop/2', 'accounts/1'],
    comments: [
      ['zengqinghui', '第一百二十页，我看到了自己的笔迹。'],
      ['kezhiming', '我们就是这样把椅子改矮的。'],
    ],
  },
  {
    by: 'Tavlo活动',
    text: '下个月的“带孩子上班日”，六十位会员公司报名。唯一的规定：孩子可以参加会议，并且可以在任何时候问“为什么”。',
    pictures: ['painting/1', 'office/2'],
    comments: [
      ['fengjiahao', '女儿问我为什么要重启，我想了一晚上。'],
      ['wenxiaolan', '我们派老师来帮忙。'],
      ['zhaomingyuan', '女儿已经准备好了去看星星工厂。'],
    ],
  },
  {
    by: 'Tavlo商机',
    text: '数据不会说谎：写了“最晚什么时候要”的需求，平均四天找到人；没写的，平均十九天。今天就把您的补上吧。',
    pictures: ['phone/3'],
    comments: [['mengfanchao', '补上了，当天就有人打电话。']],
  },
]
