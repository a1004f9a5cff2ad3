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

/** What one sees: the text of the input, and by letter whether one can write, (t)ip, (c)onfirmation card and "加好友". */
it.each<[object, string, string, { isGroup?: boolean; isTeen?: boolean }?]>([
  [{ chatRulesReady: false }, '发送消息', 'w', group],
  [{}, '发送消息', 'w', { ...group, ...teen }],
  [{ chatRulesReady: false, canSendNum: 3, ...cached }, '正在校验聊天权限...', 'f'],
  [{ canSendNum: -1 }, '发送消息', 'wf'],
  [{ canSendNum: 2 }, '发送消息', 'wtf'],
  [{ canSendNum: 2, isConfirmed: true }, '发送消息', 'wf'],
  [{ canSendNum: 2, chatStatus: 'need_confirm' }, '发送消息', 'wtcf'],
  [{ canSendNum: 2, chatStatus: 'true' }, '发送消息', 'wf'],
  [{ canSendNum: 2 }, '青少年模式开启，禁止与非好友发送消息', 't', teen],
  [{ canSendNum: -1, isFriend: true }, '发送消息', 'w', teen],
  [{ canSendNum: 2, chatStatus: 'blocked' }, '该用户已将你屏蔽', '', teen],
  [{ chatStatus: 'blocked', ...cached }, '该用户已将你屏蔽', ''],
  [{ chatStatus: 'waiting_confirmation' }, '对方确认后可继续发送消息', 'f'],
  [{ chatStatus: 'need_confirm' }, '请先确认聊天', 'tcf'],
  [{ chatStatus: 'need_confirm', isConfirmed: true }, '请先确认聊天', 'f'],
  [{ chatStatus: 'pending_my_confirm' }, '打招呼次数已用完，点击重试邀请', 'tf'],
  [{ chatStatus: 'other' }, '打招呼次数已用完', 'tf'],
  [{ canSendNum: 2, ...cached }, '发送消息', 'wf'],
  [{ chatStatus: 'need_confirm', ...cached }, '聊天额度校验失败，点击重试', 'f'],
])('%j says "%s"', (change, text, shown, { isGroup = false, isTeen = false } = {}) => {
  const view = readRules({ ...rules, ...change }, isGroup, isTeen)
  const { businessCanSend: w, showStrangerTip: t, showConfirmCard: c, canBefriend: f } = view
  const letters = Object.entries({ w, t, c, f }).flatMap(([letter, isSo]) => (isSo ? letter : []))
  expect([view.statusText, letters.join('')]).toEqual([text, shown])
})
