import type { Post } from './post'

/** Members who found each other here and signed a contract. */
export const goodNews: readonly Post[] = [
  {
    by: 'hepeishan',
    text: '十二家门店的酱料从这个月起由蜀味源统一配送，第一批已经到店。谢谢马总三次从成都飞过来试味道。',
    goodNews: { with: 'maxiaofeng', project: '连锁门店复合酱料年度供货' },
    comments: [['guanyaozu', '恭喜两位！下次试味道叫上我。']],
  },
  {
    by: 'xuzhenhua',
    text: '从下午茶上的一句“你们能不能看出划痕”，到今天签下六条产线，一共用了四十天。',
    goodNews: { with: 'jianghaoran', project: '日化包装线视觉质检改造' },
    comments: [['zhoujianing', '就是我攒的那桌茶！', [['xuzhenhua', '茶钱算我的。']]]],
  },
  {
    by: 'mengfanchao',
    text: '客户要的是能让六十个人安静工作、又能一起吃饭的地方。三个月后带大家去看。',
    goodNews: { with: 'luoyongjian', project: '珠江新城整层办公室设计施工' },
  },
]
