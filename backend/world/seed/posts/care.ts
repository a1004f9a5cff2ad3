import type { Post } from './post'

/** Health, schools, guests and festivals. */
export const care: readonly Post[] = [
  {
    by: 'wenxiaolan',
    text: '让孩子画“爸爸妈妈的工作”。有个小朋友画了一片黑，说爸爸妈妈下班的时候天就是这样的。\n我们把画寄给了家长。今天放学，爸爸站在门口，天还亮着。',
    pictures: ['drawing/2', 'painting/1'],
    comments: [
      ['fengjiahao', '看完把电脑合上了。'],
      ['penglijuan', '各位老板，六点了。'],
      ['zhoujianing', '谢谢温老师，今天早点回家。'],
    ],
  },
  {
    by: 'baixuemei',
    text: '今天来调理的十二位客人，九位是同一个毛病：右肩比左肩高。右手的鼠标，左手的奶茶。请现在换一只手拿手机。',
    located: true,
    tag: '行业观察',
    comments: [
      ['renzimo', '换了。'],
      ['duyuqing', '左手打字中，好慢。'],
      ['xiewanyi', '欢迎来企业做讲座，名额不多。'],
    ],
  },
  {
    by: 'zhongxueying',
    text: '住客退房时留了张纸条：这三天没有一个电话，因为你们告诉我的同事“山里没信号”。其实信号是满格的。\n不客气。',
    pictures: ['room/2', 'lake/3'],
    located: true,
    comments: [
      ['dengwenbin', '原来是这样！我还以为真的没信号。'],
      ['zhoujianing', '帮我也这么说一次。', [['zhongxueying', '已经准备好您的台词了。']]],
      ['gaotianyu', '善意的谎言，满分。'],
    ],
  },
  {
    by: 'oujianwen',
    text: '飘色队最小的演员今天练了两个小时，站在三米高的色柜上，问他怕不怕，他说：上面能看见我阿婆的店。',
    pictures: ['parade/1', 'parade/2'],
    located: true,
    comments: [
      ['yaotingting', '这句话就是片名。'],
      ['oujianwen', '阿婆每次都在门口放一把椅子，坐着仰头看。'],
      ['wenxiaolan', '太棒了，带我们的孩子来看！'],
    ],
  },
  {
    by: 'yejingyi',
    text: '管理课上，请学员给最难管的下属打个电话，只说谢谢，不说事情。二十个电话，十七个对方问：老板，你是不是要开除我？\n三个人哭了，是老板。',
    pictures: ['workshop/2', 'conference/3'],
    tag: '行业观察',
    comments: [
      ['xuzhenhua', '其中一个是我，别说出去。'],
      ['penglijuan', '请把这节课开成必修。'],
    ],
  },
  {
    by: 'tangjiaxin',
    text: '开场前十分钟，大屏幕黑了。同事把嘉宾请上台，关掉灯，说：我们先用声音认识一下大家。那十分钟，是整场会议评分最高的环节。',
    pictures: ['conference/1', 'conference/2'],
    comments: [
      ['fengjiahao', '屏幕的事，下次请让我提前一晚去。'],
      [
        'zhoujianing',
        '我在现场，真的以为是设计好的。',
        [['tangjiaxin', '从今天起，它就是设计好的。']],
      ],
    ],
  },
  {
    by: 'xiewanyi',
    text: '给一家公司做体检，老板自己三年没查。同事们在他办公桌上放了张纸：您不去，我们也不去。今天全员到齐，他排第一个。',
    comments: [
      ['weishufen', '这个团队真好。'],
      ['huqiming', '体检完记得找我看保障缺口。'],
      ['xuhuimin', '我就是那个老板，血脂偏高，谢谢大家。'],
    ],
  },
  {
    by: 'yuanmeiling',
    text: '大楼保安老周退休，二十三家公司一起给他办了个小小的欢送会。他记得每个人的车牌，却一直记不住自己的生日，今天有人替他记住了。',
    pictures: ['reception/1', 'group/2'],
    comments: [
      ['mengfanchao', '周叔还帮我推过车，祝他健康。'],
      ['jianwenjing', '蛋糕是我烤的，他吃了两块。'],
      ['yuanmeiling', '他说明天还来，习惯了。'],
    ],
  },
  {
    by: 'weishufen',
    text: '康复中心一位伯伯练了五个月，今天自己走到窗边。我们准备的掌声很响，他摆摆手说，小声点，隔壁床还在睡。',
    pictures: ['products/20'],
    comments: [
      ['baixuemei', '泪目。'],
      ['yinweiming', '知道外壳用在哪里，加班也不累。'],
      ['hemingzhu', '这就是我们做这一行的原因。'],
    ],
  },
  {
    by: 'zhongxueying',
    text: '台风把后院的老树吹倒了。没有锯掉，扶起来，撑住，它今天长了新叶。客人们路过都会停一下。',
    pictures: ['forest/1', 'room/1'],
    located: true,
    comments: [
      ['shihaitao', '支撑的木头是我送的，看来它很喜欢。'],
      ['linxiaotong', '再帮它松松土，周末我过来。'],
    ],
  },
  {
    by: 'wenxiaolan',
    text: '戏剧课排《三只小猪》，演大灰狼的孩子不肯吹倒房子，说里面有人。于是我们改了剧本：狼帮他们修屋顶。家长看完全体起立。',
    pictures: ['painting/2', 'opening/3'],
    comments: [
      ['luoyongjian', '我们公司缺这样的狼。'],
      ['luziang', '请让他来做我的业主。'],
    ],
  },
  {
    by: 'oujianwen',
    text: '有企业来团建，问能不能安排点“刺激的”。我把大家带到祠堂，让每个人用家乡话说一遍自己的名字是谁取的。两个小时，没有人看手机。',
    pictures: ['arcades/1', 'group/1'],
    tag: '活动分享',
    comments: [
      ['penglijuan', '我们公司那次，真的很刺激，哭了一半。'],
      ['abudu', '我的名字是外公取的，讲了十分钟还没讲完。'],
    ],
  },
  {
    by: 'baixuemei',
    text: '师父教的三句话：手要热，话要少，别急。做了二十年，第三句还在学。',
    comments: [
      ['liangweihao', '泡茶也是这三句。'],
      ['guanyaozu', '炒菜是反过来的，哈哈。'],
    ],
  },
  {
    by: 'tangjiaxin',
    text: '活动人的包里有什么：胶带、剪刀、充电宝、润喉糖、一双平底鞋、两件一次性雨衣、嘉宾忘带的领带，和一份永远用不上的流程表。',
    pictures: ['fair/3'],
    comments: [
      ['xiaolu', '还有一颗强大的心脏。'],
      ['yaotingting', '借过领带，至今没还。', [['tangjiaxin', '原来在你那里！']]],
    ],
  },
  {
    by: 'yejingyi',
    text: '一位厂长学员交作业：把“为什么又错了”改成“哪一步最容易错”。只改了七个字，一个月后返工少了三成。他说学费回来了。',
    pictures: ['workshop/1'],
    tag: '行业观察',
    comments: [
      ['yinweiming', '就是我，墙上都贴了。'],
      ['daiyongqiang', '拿去用了，谢谢。'],
    ],
  },
  {
    by: 'yuanmeiling',
    text: '电梯里贴了一张纸：今天你对几个人说了早安？第二天有人在下面画正字，到周五画满了三行。',
    pictures: ['towers/3'],
    comments: [
      ['ouyangqian', '其中八笔是我的。'],
      ['zhoujianing', '我们楼也可以有吗？', [['yuanmeiling', '明早就贴。']]],
    ],
  },
]
