import type { Post } from './post'

/** What members look for or offer, with the number to call. */
export const demands: readonly Post[] = [
  {
    by: 'lujiamin',
    text: '新店在文明路，八十平方米，要六张四人桌、两张长凳，老榆木或者看起来像老榆木都行。预算两万以内，月底前要用。',
    pictures: ['offices/6', 'products/3'],
    located: true,
    tag: '资源对接',
    demand: { title: '找素食馆用的桌椅，旧料翻新也可以', industry: '家居建材' },
  },
  {
    by: 'xiamengqi',
    text: '每周两个四十尺高柜，家居和小家电为主，对方仓库在利雅得北区。希望找能做清关和送仓的当地伙伴，账期可以谈。',
    tag: '招商合作',
    demand: { title: '沙特双清包税，长期找落地配送' },
  },
  {
    by: 'weishufen',
    text: '外壳四款，ABS加玻纤，首批两千套，需要做过医疗器械的工厂，有无尘注塑最好。图纸签保密协议后发。',
    pictures: ['offices/4'],
    tag: '资源对接',
    demand: { title: '家用监测仪外壳开模，找精密注塑厂', industry: '电子元器件' },
  },
  {
    by: 'mengfanchao',
    text: '三百到五百平方米，层高四米以上，能上十吨货梯。客户做影视道具，工作时间有切割声，请写字楼朋友先别推荐。',
    located: true,
    tag: '求助',
    demand: { title: '代客户找海珠区仓库或旧厂房' },
  },
  {
    by: 'duyuqing',
    text: '国风题材，像素画风，需要二十分钟配乐和六十个音效。请发两段自己做过的东西，不用发简历。',
    tag: '招聘',
    demand: { title: '小游戏找配乐师，可远程' },
  },
]
