import { expect, it } from 'vitest'
import { readRules } from './ruleTexts'

const rules = {
  chatStatus: '',
  canSendNum: 0,
  chatRulesReady: true,
  chatRulesVerified: true,
  isFriend: false,
  isConfirmed: false,
}
const cached = { chatRulesVerified: false }
const [group, teen] = [{ isGroup: true }, { isTeen: true }]

/** What one sees: the text of the input, and by letter whether one can write, (t)ip and (c)onfirmation card. */
it.each<[object, string, string, { isGroup?: boolean; isTeen?: boolean }?]>([
  [{ chatRulesReady: false }, '发送消息', 'w', group],
  [{}, '发送消息', 'w', { ...group, ...teen }],
  [{ chatRulesReady: false, canSendNum: 3, ...cached }, '正在校验聊天权限...', ''],
  [{ canSendNum: -1 }, '发送消息', 'w'],
  [{ canSendNum: 2 }, '发送消息', 'wt'],
  [{ canSendNum: 2, isConfirmed: true }, '发送消息', 'w'],
  [{ canSendNum: 2, chatStatus: 'need_confirm' }, '发送消息', 'wtc'],
  [{ canSendNum: 2, chatStatus: 'true' }, '发送消息', 'w'],
  [{ canSendNum: 2 }, '青少年模式开启，禁止与非好友发送消息', 't', teen],
  [{ canSendNum: -1, isFriend: true }, '发送消息', 'w', teen],
  [{ canSendNum: 2, chatStatus: 'blocked' }, '该用户已将你屏蔽', '', teen],
  [{ chatStatus: 'blocked', ...cached }, '该用户已将你屏蔽', ''],
  [{ chatStatus: 'waiting_confirmation' }, '对方确认后可继续发送消息', ''],
  [{ chatStatus: 'need_confirm' }, '请先确认聊天', 'tc'],
  [{ chatStatus: 'need_confirm', isConfirmed: true }, '请先确认聊天', ''],
  [{ chatStatus: 'pending_my_confirm' }, '打招呼次数已用完，点击重试邀请', 't'],
  [{ chatStatus: 'other' }, '打招呼次数已用完', 't'],
  [{ canSendNum: 2, ...cached }, '发送消息', 'w'],
  [{ chatStatus: 'need_confirm', ...cached }, '聊天额度校验失败，点击重试', ''],
])('%j says "%s"', (change, text, shown, { isGroup = false, isTeen = false } = {}) => {
  const view = readRules({ ...rules, ...change }, isGroup, isTeen)
  const letters = [view.businessCanSend && 'w', view.showStrangerTip && 't', view.showConfirmCard && 'c']
  expect([view.statusText, letters.filter(Boolean).join('')]).toEqual([text, shown])
})
