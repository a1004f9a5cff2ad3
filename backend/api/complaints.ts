/*
 * Offers the kinds of complaint to choose from, and checks that a complaint names its object and
 * gives a reason.
 */
import { Refusal } from '../refusal'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, textOf } from './fields'

/**
 * The keys are what a client gets as `value`, the texts are their labels, and the list is shown in
 * the order written here.
 */
const types = {
  dynamic: '动态内容违规',
  talk_record: '聊天骚扰或违规',
  businesses: '虚假商机',
  fraud: '诈骗或诱导转账',
  advertising: '垃圾广告',
  insult: '辱骂或人身攻击',
  infringement: '侵犯隐私或知识产权',
  other: '其他',
}

export function complaintsApi(front: Backend): void {
  front.get('/report/type', (c) =>
    answer(
      c,
      Object.entries(types).map(([value, label]) => ({ value, label })),
    ),
  )

  front.post('/report/add', async (c) => {
    memberOf(c)
    const { data_type, data_id, reason } = await bodyOf(c)
    if (!textOf(data_type) || !textOf(data_id)) throw new Refusal('缺少投诉对象')
    if (!textOf(reason)) throw new Refusal('请输入投诉原因')
    return answer(c, null, '投诉成功')
  })
}
