import type { Post } from './post'

/** What members filmed. */
export const films: readonly Post[] = [
  {
    by: 'xiamengqi',
    film: 'harbour',
    text: '傍晚的南沙，海鸥还没有下班。看岸桥吊箱子有一种奇怪的安心：再重的东西，慢慢来，也能放稳。',
    located: true,
    comments: [
      ['zengqinghui', '那个蓝色的柜子是不是我的？', [['xiamengqi', '是，它刚刚落地，很平安。']]],
      ['dingjunxi', '循环看了五遍。'],
    ],
  },
  {
    by: 'guanyaozu',
    film: 'wok',
    text: '后厨八秒钟。青椒牛肉要听声音，锅里“唰”的一声变成“沙沙”的一声，就可以出锅了。',
    located: true,
    comments: [
      ['hepeishan', '这火候，隔着屏幕都香。'],
      ['jianghaoran', '声音识别，机会来了。'],
    ],
  },
  {
    by: 'liangweihao',
    film: 'tea',
    text: '有人说看我倒茶能治失眠，那就发一条。声音开大，什么也别想。',
    comments: [
      ['fengjiahao', '值班的时候看，居然真的睡着了，被扣了两百。'],
      ['baixuemei', '比我的方子还管用。'],
    ],
  },
  {
    by: 'mozhenyu',
    film: 'sewing',
    text: '机器一秒钟三十六针，大姐的手比机器快半秒。她说秘诀是别看针，看布。',
    comments: [
      ['panyaodong', '我们厂的大姐也是这句话。'],
      ['suzhiqing', '这块花布是我订的！'],
    ],
  },
  {
    by: 'xuzhenhua',
    film: 'welding',
    text: '新来的焊工二十三岁，问他为什么选这一行，他说，全厂只有这里天天放烟花。',
    comments: [
      ['penglijuan', '这么会说话的年轻人，请保护好。'],
      ['huqiming', '面罩请戴好，意外险我已经放在桌上了。'],
    ],
  },
  {
    by: 'wujunjie',
    film: 'warehouse',
    text: '机器人来了以后，大家最关心它们会不会抢饭碗。结果它们连胶带都不会撕，每天等我们的人去救。现在每台都有外号，走得最慢的那台叫“周一”。',
    comments: [
      ['jianwenjing', '周一加油！'],
      ['xuzhenhua', '下一代会撕胶带了，名字先留着。'],
      ['duyuqing', '想给周一做一个游戏角色。'],
    ],
  },
  {
    by: 'zhongxueying',
    film: 'teahills',
    text: '雾散之前采的茶，和雾散之后采的茶，是两个价钱。阿婆们四点半就上山了，我七点才拍到，只拍到她们的帽子。',
    located: true,
    comments: [
      ['liangweihao', '就是这片山，今年给我留二十斤。'],
      ['yaotingting', '光线太好了。'],
    ],
  },
  {
    by: 'xiaolu',
    film: 'wok',
    text: '拍后厨的第三十个晚上，镜头上蒙了一层油。师傅说别擦，这是滤镜。',
    comments: [
      ['maxiaofeng', '锅里那勺酱是我们的。', [['xiaolu', '难怪我闻了三十个晚上都没吃饱。']]],
      ['guanyaozu', '这个滤镜我用了三十四年。'],
    ],
  },
  {
    by: 'zhoujianing',
    film: 'growth',
    text: '客户把自己三年的订单做成了这个样子，在年会上放。台下有人喊，第二年那一段怎么矮了？他说，那年大家一起扛的，所以要留着。',
    comments: [
      ['dengwenbin', '敢留着矮的那段，我更放心。'],
      ['xuhuimin', '看到最后有点热血。'],
    ],
  },
  {
    by: 'gaotianyu',
    film: 'ride',
    text: '跟着外卖小哥骑了一段。他认得每条巷子哪里有狗、哪家阿婆会塞橘子。今天超时了一单，因为帮人抬了一架轮椅，顾客给了五星。',
    comments: [
      ['lujiamin', '塞橘子的阿婆，可能是我妈。'],
      ['lizhenbang', '看到我们装的路灯了。'],
    ],
  },
  {
    by: 'tangjiaxin',
    film: 'conference',
    text: '讲到业绩图的时候，台下一起举起了手机。我在侧幕数了数，三百一十二部，只有后排一位老先生没有拍，他在记笔记。',
    comments: [
      ['wangliqun', '那位老先生就是我，笔记本是自家店里的。'],
      ['fengjiahao', '大屏这次没黑，松一口气。', [['tangjiaxin', '因为你在后台坐了一晚上。']]],
    ],
  },
  {
    by: 'dengwenbin',
    film: 'train',
    text: '三十五岁以后的思考，一半在高铁上。窗外的田过得很快，电脑里的表格过得很慢。',
    comments: [
      ['qinlang', '旁边坐着大爷吗？'],
      ['shenruoxi', '靠窗，咖啡，不接电话，绝配。'],
    ],
  },
  {
    by: 'oujianwen',
    film: 'pottery',
    text: '老师傅拉坯，拉成花瓶，看了一眼，又捏回去了。我在旁边喊可惜，他说，泥还在，可惜什么。',
    located: true,
    comments: [
      ['zhengyawen', '第九版改稿的我，被安慰到了。'],
      ['chenguodong', '这句话送给所有做窑的人。'],
      ['yejingyi', '下周开课就放这一段。'],
    ],
  },
  {
    by: 'fangyaqin',
    film: 'loom',
    text: '一寸锦，两个小时。机器可以织得更快，但是梭子来回的这个声音，客人说隔着电话都听得出是真的。',
    comments: [
      ['suzhiqing', '太美了，红底金花。'],
      ['fanlihua', '留一段做首饰盒的里衬。'],
    ],
  },
  {
    by: 'mengfanchao',
    film: 'avenue',
    text: '深夜的中心大道。哪一层的灯还亮着，我大概都叫得出名字。早点回家吧，老板们。',
    comments: [
      ['fengjiahao', '三十二楼左边第二盏，马上关。'],
      ['ouyangqian', '十七楼，已经关了！'],
    ],
  },
  {
    by: 'shihaitao',
    film: 'harvest',
    text: '回仙游帮爸爸收稻子。他看了一会儿收割机，说，以前十个人干三天，现在一个人抽两支烟。语气里有高兴，也有一点点别的。',
    comments: [
      ['abudu', '我们摘棉花也是这样，懂。'],
      ['zhoujianing', '那一点点别的，写得真好。'],
    ],
  },
  {
    by: 'maxiaofeng',
    film: 'train',
    text: '成都到广州，包里十二瓶辣酱样品。安检员问辣不辣，我说您尝尝。他没有尝，但是问了在哪里买。',
    comments: [
      ['hepeishan', '到了直接来店里，煮好面等你。'],
      ['qinlang', '隔壁大爷呢？'],
    ],
  },
  {
    by: 'jianwenjing',
    film: 'rain',
    text: '下雨的晚上，整栋楼只剩一盏灯。我送了杯热咖啡上去，他说再写最后一行就回家。我没有走，想听听最后一行是什么。',
    located: true,
    comments: [
      [
        'duyuqing',
        '最后一行是“谢谢游玩”，游戏过审了。',
        [['jianwenjing', '恭喜！早说，再送一块饼干。']],
      ],
      ['fengjiahao', '适合循环一整晚。'],
    ],
  },
  {
    by: 'linxiaotong',
    film: 'wind',
    text: '去山上看客户的光伏电站，下面种满了怕晒的草药。同一块地，上面收太阳，下面收当归。',
    comments: [
      ['baixuemei', '当归到时候卖给我。'],
      ['zhaomingyuan', '逆变器里有我们的芯片，挥手。'],
    ],
  },
  {
    by: 'huangsimin',
    film: 'fireworks',
    text: '律所年会，主任说今年放烟花的预算是从“加班餐”里省出来的。大家一边鼓掌一边想哭。',
    comments: [
      ['penglijuan', '这个预算来源，细品。'],
      ['xiaolu', '举手机的那一排好整齐。'],
    ],
  },
  {
    by: 'Tavlo部落',
    film: 'pottery',
    news: '手作部落：六个人，六只歪杯子',
    text: '老师说歪的好，歪的喝茶不容易拿错。',
    comments: [['yanjiayi', '最歪的那只是我的，已经拿来养花了。']],
  },
  {
    by: 'hepeishan',
    film: 'ride',
    text: '每个月请送餐的骑手来店里吃一顿，顺便请他们提意见。没有人比他们更清楚：哪道菜会洒，哪道菜凉得快，哪位客人会站在门口等。',
    comments: [
      ['qinlang', '这是最好的用户访谈。'],
      ['chengsiyuan', '会洒的那道菜，盖子我帮你改。'],
    ],
  },
  {
    by: 'zengqinghui',
    film: 'warehouse',
    text: '第一次去看自己的货住的地方。比我家整齐。',
    comments: [['wujunjie', '欢迎常来看它们，别在直播里叫它们宝宝就行。']],
  },
  {
    by: 'abudu',
    film: 'harvest',
    text: '朋友的合作社今天开镰。镜头里看不见的是，田边坐着一排老人，谁也不说话，就看着。',
    comments: [['wenxiaolan', '想带孩子们来看看米从哪里来。']],
  },
  {
    by: 'zhengyawen',
    film: 'loom',
    text: '为了给客户的礼盒找一种红，在织机旁边坐了一个下午。最后的颜色编号，是师傅女儿的生日。',
    comments: [['chengsiyuan', '那个红我们印了七遍才对上。']],
  },
  {
    by: 'fengjiahao',
    film: 'rain',
    text: '值夜班的好处：整座城市的雨只下给你一个人看。坏处：服务器也喜欢在这个时候找你说话。',
    comments: [['zhoujianing', '今晚它说什么了？', [['fengjiahao', '它说磁盘满了。']]]],
  },
  {
    by: 'chenguodong',
    film: 'welding',
    text: '窑炉大修，停火十四年来第一次。焊完最后一道缝，师傅用粉笔在炉壁上写了日期，说下次是我徒弟来修。',
    comments: [
      ['luziang', '这面炉壁以后要进博物馆。'],
      ['xuzhenhua', '师傅手艺真好，焊缝像鱼鳞。'],
    ],
  },
  {
    by: 'shenruoxi',
    film: 'train',
    text: '广州回上海。来的时候箱子里是方案，回去的时候箱子里是陈皮、腊肠、一盆兰花和三个新客户。',
    comments: [
      ['liangweihao', '陈皮记得放阴凉处。'],
      ['linxiaotong', '兰花别浇太多！'],
    ],
  },
  {
    by: 'liuzhiqiang',
    film: 'fireworks',
    text: '申报期结束的那天晚上，全所走到江边，刚好有人放烟花。我们假装那是为我们放的。',
    comments: [
      ['ouyangqian', '就是为你们放的。'],
      ['huangsimin', '我们所也在看，原来大家都假装了。'],
    ],
  },
  {
    by: 'lujiamin',
    film: 'tea',
    text: '打烊以后给自己倒的第一杯茶。今天一共一百八十七位客人，记得住脸的有六十多位，再努力。',
    comments: [['guanyaozu', '六十多位，很了不起了。']],
  },
  {
    by: 'Tavlo部落',
    film: 'teahills',
    news: '茶道部落：上山采了一天，炒出三两',
    text: '三两茶，二十个人，每人分到一小撮。回到城里泡开，满屋子都是山。',
    comments: [['shihaitao', '我那一撮还没舍得喝。']],
  },
  {
    by: 'duyuqing',
    film: 'avenue',
    text: '游戏里的城市就是照着这条路画的。测试玩家问，为什么每扇窗都亮着？因为画它们的人，那天晚上也没睡。',
    comments: [['mengfanchao', '哪一层？我去跟物业说多给点空调。']],
  },
  {
    by: 'caizexin',
    film: 'warehouse',
    text: '参观朋友的仓库，想到一个新玩具：会迷路的小机器人，要小朋友指路才回得了家。回来画了一晚上图。',
    comments: [
      ['wenxiaolan', '做出来我们校区第一个买。'],
      ['renzimo', '草图发我，周末一起改。'],
      ['wujunjie', '“周一”要收版权费。'],
    ],
  },
  {
    by: 'huqiming',
    film: 'ride',
    text: '给外卖骑手做了一份保障方案，每天一块二。有位小哥问，下雨天能不能多保一点？我们回去改了条款，能。',
    comments: [
      ['lizhenbang', '这个改动，点赞。'],
      ['hepeishan', '我们店门口的骑手，我来付。'],
    ],
  },
  {
    by: 'xiewanyi',
    film: 'growth',
    text: '用同事们一年的步数做了这段动画。全公司一共走了三亿步，最高的那栋楼是前台小美，最矮的那栋是我。',
    comments: [['weishufen', '医者不能自医，哈哈。']],
  },
  {
    by: 'yuanmeiling',
    film: 'wind',
    text: '园区屋顶的光伏板装好了，第一个月的电费省下来，给保洁阿姨们换了新的休息室，有空调，有沙发。',
    comments: [
      ['yanjiayi', '沙发是我挑的，特别软。'],
      ['daiyongqiang', '请教一下多久回本？', [['yuanmeiling', '五年半，阿姨们说已经回本了。']]],
    ],
  },
  {
    by: 'yaotingting',
    film: 'conference',
    text: '在台下拍了九年会，总结一个规律：真正重要的话，通常发生在麦克风关掉以后。',
    comments: [['tangjiaxin', '所以我们把茶歇延长了十五分钟。']],
  },
  {
    by: 'kezhiming',
    film: 'sewing',
    text: '沙发套的最后一道线，坚持用手转轮子压过去。机器快，手知道什么时候该停。',
    comments: [['panyaodong', '同行才懂这一下。']],
  },
]
