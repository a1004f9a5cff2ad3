import type { Post } from './post'

/** News from the tribes, which share a hobby or a home town. */
export const tribes: readonly Post[] = [
  {
    by: 'Tavlo部落',
    news: '徒步部落走完第一百条山路',
    text: '四年前第一次出发只有七个人，其中两个人穿着皮鞋。昨天在从化走完第一百条路线，来了六十三位。大家把走过的路画成了一张地图，挂在德政北路的咖啡店里。',
    pictures: ['group/4', 'summit/1', 'forest/2', 'camp/1'],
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
  {
    by: 'Tavlo部落',
    news: '垂钓部落：四小时，十一个人，一条鱼',
    text: '鱼很小，拍完照就放了。放之前每个人都和它合了影，它是本次活动最忙的参与者。下次换个水库。',
    pictures: ['lake/2'],
    comments: [
      ['yinweiming', '那条鱼是我钓的，请记录在案。'],
      ['panyaodong', '我的桶是空的，但是心是满的。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '咖啡部落试了十八支豆子',
    text: '盲测结果：大家最喜欢的一支，是价格倒数第三的。贵的那几支喝完之后，全场沉默，因为没有人愿意先说实话。',
    pictures: ['cafe/3', 'products/17', 'laptop/2'],
    comments: [
      ['jianwenjing', '倒数第三那支就是我每天在店里用的。'],
      ['qinlang', '沉默的就是我。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '羽毛球部落的平均年龄又涨了',
    text: '原因是七十一岁的林伯加入了。他的发球没有人接得住，问他诀窍，他说眼睛不好，所以只能听声音打。',
    pictures: ['sport/1'],
    comments: [
      ['liuzhiqiang', '被林伯打哭了。'],
      ['penglijuan', '我已经开始闭着眼睛练了。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '摄影部落走进老厂房',
    text: '二十三台相机对着同一扇窗。最后评出来的最佳照片，是保安大叔用手机拍的：二十三个人对着同一扇窗。',
    pictures: ['site/2', 'arcades/3', 'riverside/1', 'train/1'],
    comments: [
      ['yaotingting', '输得心服口服。'],
      ['luziang', '那扇窗是我保下来的。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '粤剧部落第一次登台',
    text: '唱《帝女花》，忘词两次，笑场一次，台下掌声没有停过。扮周世显的是会计师，扮长平公主的是注塑厂厂长。',
    pictures: ['conference/2', 'parade/1'],
    comments: [
      ['guanyaozu', '厂长的水袖甩得真好。'],
      ['liuzhiqiang', '忘词的不是我，是麦克风。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '跑步部落：江边五公里，最后一名有奖',
    text: '奖品是一碗双皮奶。结果终点前五十米，十七个人同时停下来系鞋带。',
    pictures: ['run/1', 'run/2'],
    comments: [
      ['dengwenbin', '我的鞋带系了四分钟，还是输了。'],
      ['guyun', '双皮奶很好吃，谢谢承让。'],
      ['xiamengqi', '原来大家都是生意人。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '园艺部落换苗会',
    text: '带来一盆，带走一盆。最抢手的是一盆普通的薄荷，因为主人写了张卡片：它陪我度过了公司最难的一年，很好养。',
    pictures: ['shop/3', 'orchard/2'],
    comments: [['linxiaotong', '薄荷现在在我窗台上，长得很好，请放心。']],
  },
  {
    by: 'Tavlo部落',
    news: '骑行部落：绕珠江一圈，补胎七次',
    text: '第三次补胎的地方是一家肠粉店，第五次是甜品店，第七次是大排档。大家开始怀疑，这些钉子是不是自己选了地方。',
    pictures: ['riverside/3', 'noodles/1'],
    comments: [
      ['gaotianyu', '肠粉店老板让我谢谢大家。'],
      ['fengjiahao', '第五次是我提议检查一下轮胎的。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '潮汕老乡部落：一泡茶谈成一件事',
    text: '陈叔的孙子想学汽修，吴总的朋友正好缺学徒。从烧水到定下来，刚好三泡。',
    pictures: ['tea/2', 'teaRoom/1'],
    comments: [
      ['wujunjie', '小伙子已经上班了，很勤快。'],
      ['caizexin', '第四泡是用来庆祝的。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '书法部落写了三百副对联',
    text: '送给三个社区的老人家。有位阿公不要“福如东海”，他要“网络畅通”，因为孙女在国外。写了，贴在路由器上。',
    pictures: ['calligraphy/2', 'calligraphy/3'],
    comments: [
      ['wangliqun', '那四个字是我写的，写得特别认真。'],
      ['xuzhenhua', '网络畅通，哈哈，真好。'],
      ['fengjiahao', '已经上门帮阿公换了个好路由器。'],
    ],
  },
  {
    by: 'Tavlo部落',
    news: '公益部落的旧电脑计划',
    text: '收到九十二台，修好六十一台，送到三所山区小学。每台开机画面都是捐赠公司员工写的一句话，孩子们最喜欢的一句是：这台电脑以前天天开会，现在终于可以玩了。',
    pictures: ['laptop/3', 'painting/2', 'lorry/3'],
    comments: [
      ['qinlang', '那句话是我们测试写的！'],
      ['wenxiaolan', '孩子们还写了回信，周五寄到。'],
    ],
  },
]
