/*
 * Pins down which field wins when a record and its nested activity both tell of the member's
 * status, application or message.
 */
import { expect, it } from 'vitest'
import { activityActionMessage, activityStatusOf, currentApplyIdOf } from './status'

// Only null or a missing status gives way to the activity's; "" counts as an answer and stays.
it.each([
  [{ status: 'wait', activity: { status: 'end' } }, 'wait'],
  [{ status: null, activity: { status: 'end' } }, 'end'],
  [{ status: '', activity: { status: 'end' } }, ''],
  [{}, ''],
])('the status of %j is "%s"', (record, status) => {
  expect(activityStatusOf(record)).toBe(status)
})

// Here "" is passed over, unlike in the status above.
it.each([
  [{ currentApplyId: 1, activity: { currentApplyId: 2 } }, 1],
  [{ currentApplyId: '', activity: { currentApplyId: 2 } }, 2],
  [{ activity: null, currentApply: { id: 3 } }, 3],
  [{}, undefined],
])('the application in %j is %s', (record, id) => {
  expect(currentApplyIdOf(record)).toBe(id)
})

// A payment without an application id is reported before any status text is considered.
it.each([
  [{ status: 'wait_pay', statusText: '待支付' }, '未找到待支付报名记录'],
  [{ status: 'wait_pay', currentApplyId: 1 }, '请完成待支付报名'],
  [{ status: 'end', statusText: '', status_str: '已结束' }, '已结束'],
  [{ activity: { status: 'audit', statusText: '审核中' } }, '审核中'],
  [{ status: 'end' }, '活动暂不可报名'],
])('says of %j "%s"', (record, message) => {
  expect(activityActionMessage(record)).toBe(message)
})
