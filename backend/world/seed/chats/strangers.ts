export interface Stranger {
  name: string
  handle: string
  /** Written by 周嘉宁. */
  sent?: string[]
  received?: string[]
  /** Who has confirmed the chat. */
  confirmed?: ('zhoujianing' | 'stranger')[]
  /** Lets 周嘉宁 write no longer. */
  blocks?: true
}

/** One for each state that the chat with a stranger can be in, women and men in turn. */
export const strangers: readonly Stranger[] = [
  {
    name: '傅佩琪',
    handle: 'fupeiqi',
    sent: ['傅总您好！', '我们做设备联网，听说贵司在找这方面的伙伴。', '方便的话约个时间聊聊？'],
  },
  {
    name: '邹凯文',
    handle: 'zoukaiwen',
    sent: ['邹总您好，在会员群里看到您，想请教一下设备租赁的行情。'],
  },
  {
    name: '盛晓棠',
    handle: 'shengxiaotang',
    received: ['周总您好，我是做工业传感器的小盛。', '我们的产品和您的看板很搭。', '能细聊一下吗？'],
    confirmed: ['stranger'],
  },
  {
    name: '龙启航',
    handle: 'longqihang',
    sent: ['龙总您好，论坛上听了您的分享。', '很想去贵厂参观学习。', '等您回复，谢谢！'],
    confirmed: ['zhoujianing'],
  },
  {
    name: '祝小满',
    handle: 'zhuxiaoman',
    sent: ['祝总您好，想了解一下贵公司的业务。'],
    blocks: true,
  },
  {
    name: '万里',
    handle: 'wanli',
    sent: ['万总，展会资料收到了，多谢。'],
    received: ['不客气，有需要随时说。'],
    confirmed: ['zhoujianing', 'stranger'],
  },
]
