/*
 * Holds the talks between pairs of members as data, which seedChats hands one by one to
 * writeLines. Each talk is dated by itself, from the age of its last line backwards, so the order
 * of the list does not decide the times. Only the two handles in between may write, because the
 * receiver is worked out as the other one of the pair. Goods are looked up by their exact title,
 * and seeding stops with an error if there are none. A talk should end with a message and not with
 * a pause, or its last message would be older than hoursAgo says.
 */
import type { Talk } from './talk'

/**
 * Stands first in between wherever it occurs, which makes this member the one whose unread count
 * is set; in the last two talks that is abudu. The count is set as given and not compared with the
 * lines, so it has to fit the messages of the other one at the end, as the 2 in the first talk
 * does. For the times, take the second talk: its last line is 1.2 hours old and comes 3 minutes
 * after the pause of 50 hours, so the line before the pause is 51.25 hours old.
 */
const me = 'zhoujianing'

/** What friends wrote to each other in the last weeks. */
export const talks: readonly Talk[] = [
  {
    between: [me, 'liangweihao'],
    hoursAgo: 0.3,
    unread: 2,
    lines: [
      ['liangweihao', '周总，年前客户送礼的茶定了吗？'],
      [me, '还在比，去年那款熟普反馈很好，今年还有吗？'],
      ['liangweihao', '有，同一批原料，多存了一年，更顺。'],
      ['liangweihao', { goods: '阁楼熟普 七子饼 357克' }],
      [me, '先要六十份，礼盒能印我们的标吗？'],
      ['liangweihao', '可以，一百份以内烫金，七天出货。标发我一份矢量图。'],
      26,
      [me, '图发您邮箱了。'],
      ['liangweihao', '收到，礼盒打样出来了，您挑个颜色。'],
      ['liangweihao', { picture: 'boxes/3' }],
    ],
  },
  {
    between: [me, 'luziang'],
    hoursAgo: 1.2,
    unread: 1,
    lines: [
      [me, '子昂，新办公室那层的平面能不能再留一间小会议室？'],
      ['luziang', '可以，把茶水间往东挪一米五，刚好多出十二平。'],
      ['luziang', { picture: 'blueprint/1' }],
      [me, '这样好，客户来了不用再等大会议室。'],
      ['luziang', '那我按这版出施工图，周五前给你。'],
      50,
      ['luziang', '施工图好了。周六上午去现场放线，你有空一起看看吗？'],
    ],
  },
  {
    between: [me, 'hepeishan'],
    hoursAgo: 3,
    lines: [
      [me, '佩珊姐，下周三晚上想订一桌，八个人，客户从上海来。'],
      ['hepeishan', '北京路店的荔湾厅给您留着，靠窗。有忌口吗？'],
      [me, '一位不吃海鲜，其他都行。'],
      ['hepeishan', '明白，拆鱼羹换成陈皮老鸭汤。'],
      ['hepeishan', { place: '北京路商业街' }],
      [me, '太周到了，六点半到。'],
      ['hepeishan', '好的，到了报您名字就行。'],
    ],
  },
  {
    between: [me, 'abudu'],
    hoursAgo: 5,
    lines: [
      ['abudu', '周总，上次说的冷链车温度看板，我们老板很感兴趣。'],
      ['abudu', '喀什到广州要走五天，路上哪一段升温，以前全靠司机说。'],
      [me, '可以先装两台车试一个月，数据直接上到手机。'],
      ['abudu', '好！车队下周一发车，您的人能到一德路来装吗？'],
      ['abudu', { place: '一德路海味市场' }],
      [me, '没问题，周一上午九点到。'],
      19,
      ['abudu', '第一批红枣到了，给您留了两箱，不要客气。'],
      ['abudu', { goods: '一家人干果礼盒' }],
      [me, '哈哈，那我让同事都尝尝，谢谢！'],
    ],
  },
  {
    between: [me, 'zhengyawen'],
    hoursAgo: 22,
    lines: [
      ['zhengyawen', '新版宣传册的三个封面方案，您挑一个方向。'],
      ['zhengyawen', { picture: 'swatches/1' }],
      ['zhengyawen', { picture: 'swatches/2' }],
      [me, '第一个，颜色沉稳一点，工厂的老板们更吃这套。'],
      ['zhengyawen', '英雄所见略同。文案里“全国领先”要去掉，广告法不允许。'],
      [me, '好，改成“服务两百多家工厂”。'],
    ],
  },
  {
    between: [me, 'zhaomingyuan'],
    hoursAgo: 27,
    lines: [
      [me, '明远，采集盒那颗电源芯片缺货，有替代的吗？'],
      ['zhaomingyuan', '有，引脚兼容，静态电流还低一半。样品今天寄出。'],
      ['zhaomingyuan', { picture: 'circuit/1' }],
      [me, '太及时了，产线周四就要用。'],
      46,
      ['zhaomingyuan', '测得怎么样？'],
      [me, '老化跑了四十八小时，没问题，先下两千颗。'],
      ['zhaomingyuan', '收到，合同发你。'],
    ],
  },
  {
    between: [me, 'liuzhiqiang'],
    hoursAgo: 49,
    lines: [
      ['liuzhiqiang', '周总，研发费用的工时表还差十月和十一月的，月底前要归档。'],
      [me, '我催一下项目经理，明天给您。'],
      ['liuzhiqiang', '好的。另外高新复审的专利清单我核过了，够用。'],
      [me, '辛苦刘所！'],
    ],
  },
  {
    between: [me, 'yanjiayi'],
    hoursAgo: 75,
    lines: [
      ['yanjiayi', '接待区的沙发到了两款，您来坐坐看？'],
      ['yanjiayi', { picture: 'living/1' }],
      [me, '蓝色这款吧，和我们的标也搭。'],
      ['yanjiayi', '好，窗帘配同色系，下周一起装。'],
    ],
  },
  {
    between: [me, 'zengqinghui'],
    hoursAgo: 98,
    lines: [
      ['zengqinghui', '海外仓的周转看板上线以后，滞销的一眼就看出来了。'],
      [me, '有用就好！下一步可以加补货提醒。'],
      ['zengqinghui', '正想说这个。码头那边也想看看你们的系统。'],
      ['zengqinghui', { film: 'harbour' }],
      [me, '没问题，你约时间，我带同事过去演示。'],
    ],
  },
  {
    between: [me, 'gaotianyu'],
    hoursAgo: 150,
    lines: [
      ['gaotianyu', '周末火炉山徒步，七点集合，来不来？'],
      [me, '来！带上我们公司两个小伙子。'],
      ['gaotianyu', '行，水和干粮我们备，穿防滑的鞋。'],
      54,
      ['gaotianyu', { picture: 'forest/1' }],
      [me, '腿还在酸，下次还去。'],
    ],
  },
  {
    between: [me, 'qinlang'],
    hoursAgo: 220,
    lines: [
      ['qinlang', { card: true }],
      ['qinlang', '周总好，论坛上聊得很开心，这是我的名片。'],
      ['qinlang', { sound: 'conference' }],
      ['qinlang', '您听，会场到现在还这么热闹。'],
      [me, '秦总好！来广州记得找我喝茶。'],
    ],
  },
  {
    between: [me, 'jianwenjing'],
    hoursAgo: 310,
    lines: [
      [me, '下午有二十个人的沙龙，能送咖啡过来吗？'],
      ['jianwenjing', '可以，两点半送到，热的冰的各一半？'],
      [me, '热的十二杯，其余冰的，谢谢。'],
      ['jianwenjing', '好嘞，另外送一盒刚烤的曲奇。'],
    ],
  },
  {
    between: ['abudu', 'maxiaofeng'],
    hoursAgo: 2,
    unread: 1,
    lines: [
      ['maxiaofeng', '阿布兄，新一季的辣椒和孜然什么价？'],
      ['abudu', '孜然比去年便宜一成，辣椒持平。要多少？'],
      ['maxiaofeng', '孜然两吨，辣椒先要五吨，成都仓自提。'],
      ['abudu', '成都仓现货只有三吨辣椒，剩下的下周到。'],
      ['maxiaofeng', '可以，合同发我邮箱。'],
    ],
  },
  {
    between: ['abudu', 'xiaolu'],
    hoursAgo: 30,
    lines: [
      ['xiaolu', '阿布老师，果园那条视频播放过百万了！'],
      ['abudu', '真的吗？订单从早上响到现在，我还以为手机坏了。'],
      ['xiaolu', { picture: 'orchard/1' }],
      ['abudu', '下一条拍打包吧，大家都问新不新鲜。'],
    ],
  },
]
