import type { Post } from './post'

/** What members write in the name of their branch or chamber. */
export const organizations: readonly Post[] = [
  {
    by: 'zhoujianing',
    inNameOf: '越秀分会',
    text: '越秀分会本月走访八家会员企业，整理出二十三条需求，其中九条当场就找到了能帮忙的人。剩下的十四条放在评论里，请大家认领。',
    pictures: ['reception/1', 'meeting/1', 'workshop/1'],
    pinned: true,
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
  {
    by: 'mengfanchao',
    inNameOf: '天河分会',
    text: '天河分会午间相亲……不对，相识会。三十位会员，每人三分钟，讲自己最不擅长的事。会后马上有十一对人约好互相帮忙，因为你不擅长的，刚好有人喜欢。',
    pictures: ['meeting/3', 'workshop/3'],
    located: true,
    tag: '活动分享',
    comments: [
      ['duyuqing', '我不擅长算账，刘所收留了我。'],
      ['liuzhiqiang', '我不擅长打游戏，公平交换。'],
    ],
  },
  {
    by: 'chenguodong',
    inNameOf: '佛山分会',
    text: '佛山分会去看了三个窑，一个五百年，一个五十年，一个五个月。最年轻的那个没有烟囱，最老的那个还在冒烟。',
    pictures: ['slabs/2', 'site/3', 'group/5'],
    tag: '行业观察',
    comments: [['luziang', '五百年的那个，我每年都要去坐一会儿。']],
  },
  {
    by: 'liangweihao',
    inNameOf: '岭南茶业协会',
    text: '今年春茶减产两成，协会十六家会员商量好，不抬价，把小包装做多一点。喝茶的人一年也就喝那么几斤，别让他们喝得心疼。',
    pictures: ['teaHills/1', 'products/1'],
    tag: '行业观察',
    comments: [
      ['guanyaozu', '这就是同行该有的样子。'],
      ['dingjunxi', '周转有压力的会员可以来找我。'],
    ],
  },
  {
    by: 'xuzhenhua',
    inNameOf: '智能制造商会',
    text: '商会师傅交流日：退休的老师傅坐一排，年轻工程师排队问问题。原定两小时，五点半保安来关灯，没有人走。明年每个季度办一次。',
    pictures: ['factory/1', 'workshop/1', 'group/5', 'lab/2'],
    tag: '活动分享',
    comments: [
      ['zhoujianing', '我问到了一个困扰半年的问题，答案是换一颗螺丝。'],
      ['yinweiming', '我爸也在那一排，回家讲到半夜。'],
    ],
  },
  {
    by: 'zhoujianing',
    inNameOf: '越秀分会',
    text: '本月“互相敲门”名单出来了：二十四家会员，两两一组，去对方公司坐半天。规定只有一条，不许带宣传册。',
    pictures: ['group/1', 'reception/3'],
    located: true,
    tag: '活动分享',
    comments: [
      ['jianwenjing', '抽到了律师所，我带咖啡，他们带问题。'],
      ['wangliqun', '抽到了软件公司，他们说要给我的文具店做系统，我有点怕。'],
    ],
  },
  {
    by: 'hepeishan',
    inNameOf: '广府餐饮商会',
    text: '四十七家餐厅约定，每天打烊前把没卖完的面包和饭盒放进门口的保温柜，谁需要谁拿，不用问，不用谢。第一周，柜子每晚都是空的，还多了一张写着“好吃”的纸条。',
    pictures: ['lunchBoxes/1', 'shop/5'],
    tag: '行业观察',
    comments: [
      ['lujiamin', '纸条我看到了，眼泪掉下来。'],
      ['jianwenjing', '我们门口的柜子明天装好。'],
      ['yuanmeiling', '物业可以提供插座和遮雨棚。'],
    ],
  },
  {
    by: 'xiamengqi',
    inNameOf: '南沙分会',
    text: '分会组织看了一次凌晨的码头。做财务的会员说，原来报表上的“在途”，是这么大一片灯。',
    pictures: ['harbour/1', 'harbour/3', 'riverside/2'],
    located: true,
    tag: '活动分享',
    comments: [
      ['liuzhiqiang', '就是我说的，震撼。'],
      ['dingjunxi', '看完回去，在途两个字都写得工整了。'],
    ],
  },
  {
    by: 'luoyongjian',
    inNameOf: '天河分会',
    text: '会员办公室免费安全检查日，查了十七家：消防通道堆东西的九家，插线板接插线板的十四家，灭火器过期的六家。我们自己公司是第十五家插线板。',
    pictures: ['office/1', 'reception/1'],
    tag: '行业观察',
    comments: [
      ['huqiming', '这条我要转给所有客户。'],
      ['lizhenbang', '插线板已经在改线路了，罗总别慌。'],
    ],
  },
  {
    by: 'kezhiming',
    inNameOf: '佛山分会',
    text: '顺德会员请客，说简单吃点。上了十九道菜。下次轮到别的镇请，压力很大。',
    pictures: ['banquet/2', 'kitchen/1', 'dimSum/3', 'noodles/1'],
    tag: '活动分享',
    comments: [
      ['hepeishan', '作为顺德人，十九道确实是“简单”。'],
      ['guanyaozu', '有没有双皮奶？没有就不算吃完。'],
    ],
  },
  {
    by: 'jianghaoran',
    inNameOf: '智能制造商会',
    text: '给中小工厂整理了一份“先别买”清单：先别买大屏、先别买机器人、先别买第三套软件。先买一块白板，把每天停机的原因写上去，写满一个月再来找我们。',
    pictures: ['workshop/3'],
    tag: '行业观察',
    comments: [
      ['daiyongqiang', '白板写满了，果然不用买大屏。'],
      ['wangliqun', '白板我有，送笔。'],
    ],
  },
]
