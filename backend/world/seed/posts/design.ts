import type { Post } from './post'

/** Design, building, flowers, films and photographs. */
export const design: readonly Post[] = [
  {
    by: 'zhengyawen',
    text: '改稿第九版，客户说还是第一版好。年轻同事气得不说话。我请她喝咖啡，说第二到第九版没有白做，它们证明了第一版。\n其实我也很气。',
    pictures: ['swatches/2', 'cafe/2'],
    comments: [
      ['renzimo', '最后一句才是重点。'],
      ['luziang', '我们有一个项目改到第二十三版，用的是第二版。'],
      ['jianwenjing', '难怪那天点了双份浓缩。'],
    ],
  },
  {
    by: 'luziang',
    text: '业主问：这面墙拆了会怎样？我说，下午四点的阳光会一直照到楼梯第三级。他想了一会儿说，拆。',
    pictures: ['renovation/1', 'blueprint/1'],
    comments: [
      ['luoyongjian', '拆墙的是我，第三级台阶我也坐过了，真的舒服。'],
      ['zhongxueying', '请再说一句，让我也拆一面。'],
    ],
  },
  {
    by: 'luoyongjian',
    text: '工地规矩：师傅中午睡觉的地方，必须最先装好风扇。活是人干的，人睡好了，瓷砖缝都直一点。',
    pictures: ['renovation/2', 'site/1'],
    tag: '创业日常',
    comments: [
      ['chenguodong', '我们的砖配得上睡好的师傅。'],
      ['penglijuan', '转给我所有客户看看。'],
    ],
  },
  {
    by: 'songyutong',
    text: '有位先生每周五来买一枝花，不要包装。今天第一百枝，他终于说了为什么：太太住院，护士说可以带一枝。下周她出院，他订了一大束。',
    pictures: ['bouquet/1'],
    located: true,
    comments: [
      ['weishufen', '祝她早日康复。'],
      ['linxiaotong', '这束我来出花材，你来扎。', [['songyutong', '好，用她喜欢的洋桔梗。']]],
      ['guanyaozu', '这一百枝花，比什么都贵重。'],
    ],
  },
  {
    by: 'xiaolu',
    text: '老板要求视频“高端大气有格调还要接地气”。我们拍了他妈妈在厂门口晒陈皮，配了一句台词：我儿子做的，我敢给孙子吃。播放两百万。',
    pictures: ['peel/1', 'phone/1'],
    tag: '行业观察',
    comments: [
      ['liangweihao', '那是我妈，她现在出门要化妆了。'],
      ['shenruoxi', '一句台词胜过十页策略。'],
      ['maxiaofeng', '我妈也想上镜，可以约吗？'],
    ],
  },
  {
    by: 'yaotingting',
    text: '给三十位创始人拍形象照，发现大家最怕的不是镜头，是手不知道放哪里。现在我会递给他们一样东西：自己公司的第一件产品。手就有地方去了，眼神也有了。',
    pictures: ['studio/8', 'studio/6', 'studio/2', 'studio/4'],
    located: true,
    comments: [
      ['gaotianyu', '我拿着那个漏水的杯子，笑得特别真。'],
      ['zhoujianing', '我拿的是一个路由器，略尴尬。', [['yaotingting', '那张是我最喜欢的。']]],
    ],
  },
  {
    by: 'yanjiayi',
    text: '样板房里最值钱的不是沙发，是茶几上那本翻到一半的书。它让人相信，真的有人会在这里过一个下午。',
    pictures: ['living/2', 'living/1', 'living/3'],
    comments: [
      ['wangliqun', '书我提供，保证翻到一半。'],
      ['mengfanchao', '用了你们的软装，这套三天就订出去了。'],
    ],
  },
  {
    by: 'renzimo',
    text: '给老人设计的药盒，最后获奖的细节是“打不开会响”。其实第一版是不会响的，是我外公用拐杖敲了它两下，我才知道他很生气。',
    pictures: ['blueprint/2', 'products/20'],
    comments: [
      ['weishufen', '我们的用户会爱上它。'],
      ['xiewanyi', '外公是最好的产品经理。'],
      ['yinweiming', '会响的那一版最难开模，但是值得。'],
    ],
  },
  {
    by: 'shenruoxi',
    text: '从上海飞来开会，工厂老板拿出一个本子，记着十五年来所有客户的投诉。我说，这就是你的品牌手册，别找我写了。\n他还是付了钱，说是听懂这句话的钱。',
    pictures: ['workshop/1', 'factory/3'],
    tag: '行业观察',
    comments: [
      ['panyaodong', '那个本子现在锁在保险柜里。'],
      ['dengwenbin', '这句话值一份尽调报告。'],
    ],
  },
  {
    by: 'linxiaotong',
    text: '租摆的绿植里，活得最好的都在会计和前台旁边，死得最快的都在总经理室。不是因为空调，是因为总经理总说“我来浇”。',
    pictures: ['office/2', 'reception/3'],
    comments: [
      ['liuzhiqiang', '会计部的绿萝已经爬到天花板了。'],
      ['zhoujianing', '我坦白，那盆龟背竹是我浇死的。', [['linxiaotong', '第四盆了，周总。']]],
      ['yuanmeiling', '我们大楼统计过，完全一致。'],
    ],
  },
  {
    by: 'songyutong',
    text: '商场开业花艺收工。路人最爱拍的不是五米高的花墙，是墙角那只用剩花扎的小狗。',
    pictures: ['opening/1', 'bouquet/3'],
    comments: [
      ['xiaolu', '小狗那条视频我们剪了，明天发。'],
      ['wenxiaolan', '小朋友们排队和小狗合影。'],
    ],
  },
  {
    by: 'zhengyawen',
    text: '今天拒绝了一个不小的单子。对方要求“和某某牌子差不多就行”。我说，差不多的牌子，最后都差很多。',
    comments: [
      ['yuhuilin', '从法律角度，为你鼓掌。'],
      ['shenruoxi', '下一个好客户已经在路上了。'],
      ['chengsiyuan', '那你们的盒子我包了。'],
    ],
  },
  {
    by: 'luziang',
    text: '小学操场改造，大人们争论塑胶颜色争了两个月。我去问孩子们，他们只有一个要求：那棵树下面的泥地不要动，蚂蚁在那里。\n泥地留下来了，图纸上写着：蚂蚁用地，四平方米。',
    pictures: ['blueprint/1', 'painting/1', 'forest/1'],
    comments: [
      ['wenxiaolan', '蚂蚁用地！我要讲给全校听。'],
      ['luoyongjian', '施工队已经绕开了，还围了小栅栏。'],
      ['oujianwen', '这张图纸可以进博物馆。'],
    ],
  },
  {
    by: 'yanjiayi',
    text: '客户说想要“有家的感觉”。我问她小时候家里什么东西让她觉得安心，她说，门口那盏从来不关的灯。今天交付，玄关的灯接了常亮线路。',
    pictures: ['living/4', 'products/2'],
    comments: [['luoyongjian', '电工师傅听了故事，线走得特别直。']],
  },
  {
    by: 'xiaolu',
    text: '统计了自己一年写的脚本：三百一十二条，活下来的八十条，爆的九条。九条里有六条是被删掉又捡回来的。建议大家给自己建一个“垃圾桶文件夹”，别倒。',
    pictures: ['lost/1'],
    tag: '行业观察',
    comments: [
      ['duyuqing', '我们的爆款也是从废案里捡的。'],
      ['gaotianyu', '文件夹已建，名字叫“以后再说”。'],
    ],
  },
  {
    by: 'luoyongjian',
    text: '一位老客户十年前装修找过我，今天带着女儿来，女儿也要开店。她小时候在工地上画的粉笔小人，我们当年没舍得铲，贴砖时绕开了，现在还在。',
    pictures: ['renovation/3', 'shop/1'],
    located: true,
    comments: [
      ['yaotingting', '请务必让我去拍那个粉笔小人。'],
      ['jianwenjing', '绕开了！天哪。'],
    ],
  },
  {
    by: 'yaotingting',
    text: '外景突然下雨，全组沮丧，新娘说那就淋吧。成片里最好的二十张，都是雨里的。',
    pictures: ['rain/2', 'arcades/3'],
    comments: [
      ['fangyaqin', '旗袍我回去烘了一整晚，也值得。'],
      ['songyutong', '花淋了雨更精神。'],
    ],
  },
  {
    by: 'linxiaotong',
    text: '去年剪下来的三角梅枝条，今天开花了。有些事不用急着扔。',
    pictures: ['shop/3'],
    comments: [['zhongxueying', '给我留两枝，种在民宿门口。']],
  },
  {
    by: 'renzimo',
    text: '给客户做了十二个方案，他带回家给女儿选。七岁的女儿选了第三个，因为“它看起来会交朋友”。后来这款卖得最好，说明书上写了她的名字。',
    pictures: ['swatches/1', 'products/11'],
    comments: [
      ['caizexin', '我们公司选品也是靠老板女儿。'],
      ['zhengyawen', '“看起来会交朋友”，这就是品牌人格。'],
    ],
  },
  {
    by: 'shenruoxi',
    text: '最近帮三家工厂做自有品牌，第一件事都是一样的：把“源头厂家”四个字从包装上拿掉，换成厂长的名字。敢写名字的产品，不会太差。',
    pictures: ['boxes/2', 'studio/2'],
    tag: '行业观察',
    comments: [
      ['panyaodong', '写了名字以后，我每天去质检三趟。'],
      ['mozhenyu', '我也写了，我妈买了二十条。'],
    ],
  },
]
