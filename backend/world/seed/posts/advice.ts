import type { Post } from './post'

/** Law, money, people and property. */
export const advice: readonly Post[] = [
  {
    by: 'huangsimin',
    text: '两位合伙人来办散伙协议，坐下来谈了四个小时，谈着谈着，把当年为什么一起创业又讲了一遍。最后协议没签，改成了下个月一起去爬山。\n律师费照收了半天的，他们说值。',
    pictures: ['contract/1', 'summit/2'],
    comments: [
      ['dengwenbin', '投过这么多公司，最怕的就是不肯再讲一遍。'],
      ['gaotianyu', '爬山装备找我，送两根登山杖。'],
      ['zhoujianing', '黄律师是被法律耽误的心理咨询师。'],
    ],
  },
  {
    by: 'penglijuan',
    text: '面试官问：你为什么离职？候选人说：因为老板每次夸我都只在微信里，骂我都在会议室。\n请各位老板对照一下。',
    tag: '行业观察',
    comments: [
      ['yejingyi', '下周的课就讲这个。'],
      ['hepeishan', '我反过来了，夸在例会，骂在我办公室，还给一杯茶。'],
      ['xuzhenhua', '已经默默把昨天那条微信念了一遍。'],
    ],
  },
  {
    by: 'liuzhiqiang',
    text: '客户拿来一整箱发票，最下面压着一张二十年前的收据：借老陈三千元，进第一批货。他问这个还能不能入账。我说不能入账，但是应该还给老陈看看。',
    pictures: ['accounts/1'],
    comments: [
      ['guanyaozu', '老陈知道了会高兴得喝三天酒。'],
      ['fanlihua', '这种收据才是传家宝。'],
    ],
  },
  {
    by: 'dengwenbin',
    text: '今天否掉一个数据很漂亮的项目。创始人介绍团队时，记得每个人的学历，不记得前台姑娘的名字。也许我错了，但我睡得着。',
    tag: '行业观察',
    comments: [
      ['penglijuan', '你没有错。'],
      ['duyuqing', '我们没有前台，我就是前台。', [['dengwenbin', '所以投你了。']]],
    ],
  },
  {
    by: 'huqiming',
    text: '很多人觉得卖保险的最怕出险。恰恰相反，最怕的是出险那天，客户打不通我的电话。所以我的手机从来不关，太太也习惯了。',
    comments: [
      ['wujunjie', '去年水淹那天凌晨四点他就到了，我作证。'],
      ['xiewanyi', '也要记得给自己留点睡眠。'],
    ],
  },
  {
    by: 'yuhuilin',
    text: '新客户想注册的名字，查下来已经有十七家在用。他很沮丧，说是女儿取的。我们陪着小姑娘又想了一个下午，最后的名字是她把自己养的乌龟倒过来念。\n全类别可用。',
    pictures: ['workshop/2', 'contract/2'],
    comments: [
      ['zhengyawen', '乌龟叫什么？我要做标志！', [['yuhuilin', '暂时保密，等公告期过了再说。']]],
      ['wenxiaolan', '十年后小姑娘会很骄傲。'],
    ],
  },
  {
    by: 'mengfanchao',
    text: '带看写字楼二十年，总结出一条规律：老板看窗景，财务看物业费，员工看厕所。成交取决于厕所。',
    pictures: ['towers/1', 'reception/1', 'office/4'],
    tag: '行业观察',
    comments: [
      ['yuanmeiling', '所以我们厕所有香薰，有纸，有热水。'],
      ['luoyongjian', '以后厕所我多放两个工日。'],
      ['ouyangqian', '太真实了。'],
    ],
  },
  {
    by: 'dingjunxi',
    text: '供应商的老板娘来签融资合同，把每一页都读出声。旁边的人有点急，我说不急。读到第七页她停下来：这个日期写错了。真的写错了。',
    pictures: ['contract/3'],
    comments: [
      ['huangsimin', '读出声，是最便宜的法律服务。'],
      ['liuzhiqiang', '老板娘考虑来会计所上班吗？'],
    ],
  },
  {
    by: 'ouyangqian',
    text: '今天帮一位六十七岁的阿姨办营业执照，她要开一家改衣店。填经营范围的时候她问，能不能写“顺便聊天”。\n系统不支持，我手写在文件袋上了。',
    pictures: ['arcades/1'],
    located: true,
    comments: [
      [
        'fangyaqin',
        '阿姨的店在哪里？我有很多活可以分给她。',
        [['ouyangqian', '六榕路，明天带你去。']],
      ],
      ['lujiamin', '就在我隔壁，已经聊过天了。'],
      ['zhoujianing', '这才是创业精神。'],
    ],
  },
  {
    by: 'penglijuan',
    text: '帮一家公司招前台，老板要求“形象气质佳”。我推荐了一位四十五岁的大姐，试用第三天，她记住了所有快递员的名字，公司的快递从此最早到。老板说，这就是气质。',
    pictures: ['reception/2'],
    tag: '招聘',
    comments: [
      ['xuhuimin', '大姐还有姐妹吗？我们也招。'],
      ['wujunjie', '快递员们都知道那家公司，说那里有糖。'],
    ],
  },
  {
    by: 'huangsimin',
    text: '劳动合同里常见的三句废话：公司保留最终解释权；员工自愿放弃社保；解除时互不追究。写了等于没写，还让人知道你不懂。',
    tag: '行业观察',
    comments: [
      ['panyaodong', '回去翻合同了，三句都有。', [['huangsimin', '发来，我帮你改，茶水费就行。']]],
      ['liangweihao', '茶水我这里有。'],
    ],
  },
  {
    by: 'liuzhiqiang',
    text: '公司最贵的一笔支出，往往不在账上：老板开了三小时没有结论的会，八个人，各自还有一小时才能重新专心。我算过，一场两千六。',
    pictures: ['meeting/4', 'accounts/2'],
    tag: '行业观察',
    comments: [
      ['zhoujianing', '请把这条发到我们公司群。'],
      ['qinlang', '那我们这个月开会花了八万。'],
    ],
  },
  {
    by: 'dengwenbin',
    text: '有位创始人融资失败十九次，第二十次来见我时不带材料了，带了他们的产品和两副手套。我们一起修了一下午机器。走的时候我问他，账号发我。',
    pictures: ['factory/3'],
    comments: [
      ['xuzhenhua', '那台机器还是我帮他改的。'],
      ['jianghaoran', '学到了，下次我也带手套。', [['dengwenbin', '你带代码就行。']]],
    ],
  },
  {
    by: 'huqiming',
    text: '帮客户整理保单，翻出他十年前给自己买的第一份，受益人写的是前女友。今晚他要回家跟太太坦白，祝他平安。',
    comments: [
      ['huangsimin', '改受益人只要十分钟，坦白可能要十天。'],
      ['xiaolu', '后续呢？在线等。', [['huqiming', '太太说，她的那份写的也是前男友。']]],
      ['guanyaozu', '天生一对！'],
    ],
  },
  {
    by: 'mengfanchao',
    text: '退租的公司把白板留下了，上面写着：我们还会回来的。下一家租客没有擦，在下面加了一行：等你们，先替你们看着。',
    pictures: ['meeting/1', 'workshop/1'],
    comments: [
      ['zhoujianing', '上面那行字是我们写的……现在就在楼上。'],
      ['luoyongjian', '施工的时候我特意包了一层膜。'],
    ],
  },
  {
    by: 'yuhuilin',
    text: '提醒：展会上拍照之前，先把新产品的外观申请递上去。上个月有客户的台灯，展后第九天就在网上看到了“同款”，比他自己的还早开卖。',
    pictures: ['fair/2', 'products/2'],
    tag: '行业观察',
    comments: [
      ['zengqinghui', '痛，太痛了。'],
      ['renzimo', '我们现在是先申请，再给客户看。'],
    ],
  },
  {
    by: 'dingjunxi',
    text: '看过的最好的信用记录，是一家做豆腐的小厂。十一年，每月五号还款，没有晚过一天。问他为什么这么准，他说，五号发工资，一起还，心里踏实。',
    tag: '行业观察',
    comments: [['lujiamin', '他的豆腐我也用了九年，也没有晚过一天。']],
  },
  {
    by: 'ouyangqian',
    text: '同事把注册公司的流程画成了地铁图，换乘站是税务局。现在客户都不问“还要多久”，改问“到哪一站了”。',
    pictures: ['office/1'],
    comments: [['zhengyawen', '画图的同事有兴趣来做设计吗？', [['ouyangqian', '想都别想。']]]],
  },
]
