/*
 * Checks which updates count as forced and how versions read in the update dialog, with the odd
 * values a server or phone may give.
 */
import { expect, it } from 'vitest'
import { isForcedUpdate, versionText } from './version'

// Null and empty text count as 0, and `forcibly` wins even over an `update_type` of 0.
it.each([
  [{ update_type: 0 }, false],
  [{ update_type: '0' }, false],
  [{ update_type: 1 }, true],
  [{ update_type: '2' }, true],
  [{ update_type: null }, false],
  [{ update_type: '' }, false],
  [{ updateType: 'forcibly' }, true],
  [{ updateType: 'forcibly', update_type: 0 }, true],
  [{ updateType: 'solicit' }, false],
])('an update with %o leaves a choice or not', (info, isForced) => {
  expect(isForcedUpdate(info)).toBe(isForced)
})

// A code of 0 means unknown and is left out.
it.each([
  ['v6.4.8', 475, 'V6.4.8（475）'],
  ['6.4.8', 0, 'V6.4.8'],
  ['', 475, '475'],
  ['', 0, '未知'],
])('the version "%s" with the code %i reads %s', (name, code, text) => {
  expect(versionText({ version: 480 }, { name, code })).toBe(`当前版本：${text}\n服务端版本号：480`)
  expect(versionText(null, { name, code })).toBe(`当前版本：${text}\n服务端版本号：未知`)
})
