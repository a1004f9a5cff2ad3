import type { Post } from './post'

/** Restaurants, kitchens, tea, coffee and what they buy. */
export const food: readonly Post[] = [
  {
    by: 'guanyaozu',
    text: '今天有位老先生自己来喝茶，点了一盅两件，坐的还是二十年前那张台。他说当年在这里相亲，太太走了三年，今天是她生日。\n我没收他的钱，他留下一盒老婆饼。',
    pictures: ['dimSum/1'],
    located: true,
    comments: [
      ['lujiamin', '看得鼻子酸了，关叔。'],
      ['zhoujianing', '这就是老店的意义。'],
      ['hepeishan', '那张台别换。', [['guanyaozu', '不换，台脚都修过四次了。']]],
    ],
  },
  {
    by: 'lujiamin',
    text: '有客人问素食馆为什么有“叉烧包”。因为陪妈妈吃素的小朋友，也想和同学吃一样的东西。馅是杏鲍菇，熬了两个小时。',
    pictures: ['dimSum/2', 'lost/1', 'shop/6'],
    located: true,
    comments: [
      ['wenxiaolan', '我女儿吃了三个，完全没发现。'],
      [
        'jianwenjing',
        '杏鲍菇怎么能做出那个嚼劲？',
        [['lujiamin', '先压水再烤，后面就靠叉烧酱了。']],
      ],
    ],
  },
  {
    by: 'jianwenjing',
    text: '开店第七年，终于把菜单从四十二款减到十一款。营业额没掉，浪费少了一半，我还多了每天半小时发呆的时间。',
    pictures: ['cafe/1', 'products/17'],
    comments: [
      ['dengwenbin', '这条适合发给很多做软件的创始人。'],
      ['qinlang', '被点名了，我们有六十三个功能。'],
      ['zhengyawen', '燕麦拿铁还在吧？', [['jianwenjing', '你在，它就在。']]],
    ],
  },
  {
    by: 'maxiaofeng',
    text: '一款红油豆瓣试到第三十一版。师傅说第十九版最好，销售说第二十七版最好卖。最后上架的是第十九版，贵两块钱。三个月后复购排第一。',
    pictures: ['products/13', 'bottling/3'],
    tag: '行业观察',
    comments: [
      ['hepeishan', '我们店用的就是十九版，客人问过牌子。'],
      ['shenruoxi', '这个故事请印在瓶子上。'],
    ],
  },
  {
    by: 'liangweihao',
    text: '常有人问我哪款茶最好。我一般反问：你平时几点喝？下午三点喝的和晚上十点喝的，不是同一款好茶。',
    pictures: ['tea/1', 'teaRoom/2', 'products/16', 'shop/2'],
    located: true,
    comments: [
      ['baixuemei', '晚上十点还喝茶的，请来找我调睡眠。'],
      [
        'chenguodong',
        '我一天到晚都喝，怎么办？',
        [['liangweihao', '那您喝熟普，我少赚一点，您多睡一点。']],
      ],
    ],
  },
  {
    by: 'abudu',
    text: '今天教广州同事挑核桃：不看大小，拿两个轻轻碰一下，声音闷的肉满，声音脆的多半空了。做生意有时候也是这个道理。',
    pictures: ['stall/2'],
    located: true,
    comments: [
      ['guanyaozu', '后半句值一顿饭。'],
      ['zhoujianing', '下次开会我先听声音。'],
    ],
  },
  {
    by: 'hepeishan',
    text: '新店长第一次独立管周末。晚上九点她给我发消息：今天退了两道菜，原因是上得太慢，我已经改了传菜路线。没有一个字解释，全是办法。\n这种人，工资要在她开口之前加。',
    pictures: ['kitchen/2', 'noodles/2'],
    tag: '创业日常',
    comments: [
      ['penglijuan', '最后一句请各位老板抄下来。'],
      ['wujunjie', '从哪里招来的？', [['hepeishan', '洗碗间，六年前。']]],
    ],
  },
  {
    by: 'lujiamin',
    text: '今天停电两小时，我们点了蜡烛继续做。客人都没走，还有一桌唱起歌来。电来的时候，大家居然有点失望。',
    located: true,
    comments: [
      ['yaotingting', '怎么不叫我来拍！'],
      ['yuanmeiling', '物业表示抱歉，也表示羡慕。'],
    ],
  },
  {
    by: 'guanyaozu',
    text: '年轻厨师问我，现在都用智能炒锅了，还练颠勺做什么？我说，机器会记住你的咸淡，但客人今天感冒了，要清淡一点，机器看不见他的脸。',
    pictures: ['kitchen/1'],
    tag: '行业观察',
    comments: [
      [
        'jianghaoran',
        '关叔，其实机器快看得见了……',
        [['guanyaozu', '那你让它先学会陪客人说两句话。']],
      ],
      ['maxiaofeng', '哈哈，这一局关叔胜。'],
    ],
  },
  {
    by: 'jianwenjing',
    text: '常客分三种：每天同一时间来的，每次点同一杯的，每次都问“今天有什么新的”的。第三种最让人紧张，也最让人进步。',
    pictures: ['cafe/2', 'laptop/1'],
    located: true,
    comments: [
      ['duyuqing', '我是第三种，抱歉。'],
      [
        'renzimo',
        '我是第四种：坐一天只点一杯。',
        [['jianwenjing', '你那张椅子我已经在算租金了。']],
      ],
    ],
  },
  {
    by: 'liangweihao',
    text: '有位老板来买茶送客户，预算很高，要包装最大的那款。我劝他买小罐，多写一张手写卡。昨天他回来说，客户把卡片压在了办公桌玻璃下面。',
    pictures: ['products/1', 'calligraphy/2'],
    comments: [
      ['wangliqun', '卡片和毛笔我这里都有。'],
      ['zhengyawen', '大盒子总是第一个被扔掉的。'],
    ],
  },
  {
    by: 'abudu',
    text: '仓库的小伙子把无花果干按软硬分成了三种，硬的泡水，中等的直接吃，软的做馅。同样的货，贵了一成，退货少了八成。',
    pictures: ['stall/2', 'boxes/1', 'warehouse/2'],
    tag: '创业日常',
    comments: [['jianwenjing', '软的给我留二十公斤，做面包。', [['abudu', '明天跟早上那车到。']]]],
  },
  {
    by: 'maxiaofeng',
    text: '被问过最多的问题：你们的辣椒到底有多辣？答案是公司楼下保安大哥。他吃了冒汗的出口广东减半，他吃了不出声的直接发重庆。',
    pictures: ['stall/3', 'products/13'],
    comments: [
      ['qinlang', '楼下大哥才是首席品控官。'],
      ['lujiamin', '广东版的广东版有吗？'],
    ],
  },
  {
    by: 'hepeishan',
    text: '算了一笔账：一只虾饺的成本里，虾占四成，手工占三成，剩下三成是房租。所以谁帮我谈下一年租金，谁就是我的虾。',
    pictures: ['dimSum/3', 'accounts/1'],
    tag: '行业观察',
    comments: [
      ['mengfanchao', '这只虾我来当，约个时间看合同。'],
      ['guanyaozu', '佩珊这个算法我要写到黑板上。'],
    ],
  },
  {
    by: 'guanyaozu',
    text: '烧鹅师傅退休前最后一炉。他把用了二十六年的铁钩擦干净，挂在新徒弟的位置上，什么都没说。',
    pictures: ['roast/1'],
    located: true,
    comments: [
      ['oujianwen', '这一幕值得记下来，我想请他来古镇讲讲。'],
      ['hepeishan', '请替我向黄师傅问好。'],
      ['xiaolu', '想给这双手拍一条片子。'],
    ],
  },
  {
    by: 'jianwenjing',
    text: '楼上公司的程序员连续加班，每天买四杯美式。昨天我自作主张换成了两杯美式、两杯热牛奶。今天他们老板下来，说谢谢，也说明天开始六点下班。',
    pictures: ['rain/1', 'cafe/3'],
    comments: [
      ['fengjiahao', '他们老板是我，牛奶很好喝。'],
      ['xiewanyi', '欢迎加入员工健康事业。'],
    ],
  },
  {
    by: 'lujiamin',
    text: '长者餐做到第一百期。八十四岁的陈婆婆今天不来吃饭，来帮忙包饭盒，说吃了九十九次，总要还一次。',
    pictures: ['lunch/1', 'lunchBoxes/1'],
    located: true,
    tag: '活动分享',
    comments: [
      ['weishufen', '下周我们的量血压小组也来。'],
      ['zhoujianing', '公司订一期，算我们的。', [['lujiamin', '收到，名字写在黑板上了。']]],
      ['jianwenjing', '第一百期，辛苦了。'],
    ],
  },
  {
    by: 'liangweihao',
    text: '茶山回来。路上塌方，绕了四个小时，到的时候茶农阿公已经把第一锅茶炒好了，说等不到人，茶不能等。',
    pictures: ['teaHills/1', 'teaHills/2', 'tea/3'],
    comments: [
      ['shihaitao', '武夷那边也一样，茶比人急。'],
      ['gaotianyu', '下次我开越野车送你。'],
    ],
  },
  {
    by: 'abudu',
    text: '第一次有客户在合同里写：每箱放一张产地的照片。我把这条加到了所有合同里。',
    pictures: ['orchard/3', 'orchard/1', 'boxes/2'],
    tag: '招商合作',
    comments: [['shenruoxi', '这就是品牌，比广告管用。']],
  },
  {
    by: 'maxiaofeng',
    text: '给学校食堂做的低盐酱汁通过了。最难过的关不是检测，是六个小学生的试吃会，有一个小朋友写：像外婆做的，但是外婆会放多一点点糖。\n我们加了一点点糖。',
    pictures: ['lunchBoxes/1', 'bottling/3'],
    comments: [
      ['wenxiaolan', '小朋友是最诚实的评委。'],
      [
        'xiewanyi',
        '糖的量可以再看看，我帮你算算。',
        [['maxiaofeng', '真的只有一点点，数据发你。']],
      ],
    ],
  },
  {
    by: 'hepeishan',
    text: '隔壁新开了一家牛腩面，每天排长队。同事很紧张，我去排了四十分钟，吃完回来开会：他们的汤比我们好，我们先把汤学好，再谈竞争。',
    pictures: ['noodles/2'],
    comments: [
      ['dengwenbin', '会排队去吃对手的老板，我想投。'],
      ['maxiaofeng', '汤的事交给我，这周出样。'],
    ],
  },
  {
    by: 'jianwenjing',
    text: '店里丢了一把伞，又多出来三把。我写了个牌子：借伞不用登记，下雨天记得还给另一个没带伞的人。半年了，现在有二十一把。',
    pictures: ['rain/1'],
    located: true,
    comments: [
      ['songyutong', '其中一把是我的，不用找了。'],
      ['yejingyi', '可以当我课上的案例吗？', [['jianwenjing', '可以，记得带伞来讲。']]],
    ],
  },
  {
    by: 'guanyaozu',
    text: '寿宴最怕什么？不是上菜慢，是忘了给寿星留一份软的。六十席的单子，我第一行永远写这个。',
    pictures: ['banquet/1'],
    comments: [
      [
        'huangsimin',
        '下个月给爸爸办八十大寿，就找您。',
        [['guanyaozu', '爷爷牙口怎样？先告诉我这个。']],
      ],
    ],
  },
  {
    by: 'lujiamin',
    text: '学会对供应商说“这批菜不够好”用了三年。学会对自己说“今天这道不够好，不卖了”，又用了三年。',
    pictures: ['chopping/1'],
    comments: [['xuzhenhua', '做设备也是一样。']],
  },
  {
    by: 'abudu',
    text: '今天是我来广州的第十二年。第一年在一德路扛货，听不懂粤语，隔壁档口的阿姨每天给我留一碗粥。她现在退休了，我每个月给她送一箱哈密瓜，她每次都说太甜。',
    pictures: ['arcades/1'],
    comments: [
      ['lujiamin', '一德路的阿姨们最好了。'],
      ['wujunjie', '十二年，值得敬一杯。'],
      ['guanyaozu', '太甜了还月月等你来，这就是喜欢。', [['abudu', '哈哈哈，我知道！']]],
    ],
  },
  {
    by: 'liangweihao',
    text: '有人出高价要买我店里那把缺了口的紫砂壶。不卖。缺口是我儿子三岁磕的，现在他十九岁，在外地念书。',
    pictures: ['teaRoom/3', 'tea/2'],
    comments: [
      ['yanjiayi', '有缺口才像一家人用的壶。'],
      ['guanyaozu', '换我也不卖。'],
    ],
  },
  {
    by: 'maxiaofeng',
    text: '工厂开放日来了四十个家长。有位妈妈拿手电筒照了灌装机的背面，我反而放心了：以后我们每天自己先照一遍。',
    pictures: ['bottling/3', 'factory/2'],
    tag: '活动分享',
  },
  {
    by: 'jianwenjing',
    text: '招咖啡师，面试题只有一道：客人把整杯拿铁洒在自己白衬衫上，你先说什么？想好了来店里告诉我，顺便喝一杯。',
    located: true,
    tag: '招聘',
    comments: [
      ['yaotingting', '先说：换个角度看，这也算拉花。', [['jianwenjing', '你不用来了。']]],
      ['penglijuan', '好题目，借用一下。'],
    ],
  },
]
