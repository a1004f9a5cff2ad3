import { expect, it } from 'vitest'
import { ShellError } from '@/shell/errors'
import { toastState } from '@/shell/toast'
import { failureText, feedback } from './feedback'

it.each([
  [new ShellError('openURL:fail', '请允许打开新窗口后重试'), '请允许打开新窗口后重试'],
  [new ShellError('openURL:fail no window'), '操作失败'],
  [{ errMsg: '没有可用的应用' }, '没有可用的应用'],
  [new TypeError("Cannot read properties of undefined (reading 'id')"), '操作失败'],
  ['余额不足', '余额不足'],
  [undefined, '操作失败'],
])('members read of %o: %s', (error, text) => {
  expect(failureText(error, '操作失败')).toBe(text)
})

it('tells of a download that was broken off', () => {
  const cause = new DOMException('', 'AbortError')
  feedback.failure(new ShellError('downloadFile:fail', '下载失败，请检查网络后重试', { cause }), '操作失败')
  expect(toastState.toast.value?.text).toBe('下载失败，请检查网络后重试')
})
