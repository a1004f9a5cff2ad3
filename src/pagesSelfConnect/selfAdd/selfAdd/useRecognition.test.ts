import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { effectScope, ref, type EffectScope } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import { readClipboard } from '@/shell/clipboard'
import { formOf } from './contactForm'
import { useRecognition } from './useRecognition'

vi.mock('@/shell/clipboard')
vi.mock('@/services/tracking/appMonitor')

const form = ref(formOf())
let scope: EffectScope
let recognition: ReturnType<typeof useRecognition>
let recognize: MockInstance<typeof privateMapApi.recognize>
let tell: MockInstance<typeof feedback.toast>

beforeEach(() => {
  form.value = formOf({ name: '周敏' })
  scope = effectScope()
  recognition = scope.run(() => useRecognition(form))!
  recognize = vi.spyOn(privateMapApi, 'recognize').mockResolvedValue({ data: { name: '林志远' } })
  tell = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.mocked(readClipboard).mockReset().mockResolvedValue(' 林志远\n')
})

it('offers what was copied, and reads the contact out of it', async () => {
  await recognition.chooseWay('text')
  expect(recognition.copied.value).toBe('林志远')
  await recognition.pasteCopied()
  expect(recognition.copied.value).toBe('')
  expect(recognize).toHaveBeenCalledExactlyOnceWith({ text: '林志远' })
  expect(form.value.name).toBe('林志远')
  expect(recognition.isRecognized.value).toBe(true)
})

it('offers nothing to who has begun to type, or when the clipboard can not be read', async () => {
  const offer = recognition.chooseWay('text')
  recognition.text.value = '周'
  await offer
  expect(recognition.copied.value).toBe('')
  vi.mocked(readClipboard).mockRejectedValue(new Error())
  recognition.text.value = ''
  await recognition.chooseWay('text')
  expect(recognition.copied.value).toBe('')
})

it('keeps the form when nothing was recognized, and says so only on the page', async () => {
  recognition.takePicture('blob:card')
  recognize.mockRejectedValue(new Error('图片模糊'))
  await Promise.all([recognition.recognize(), recognition.recognize()])
  expect(tell).toHaveBeenCalledExactlyOnceWith('图片模糊')
  expect(form.value).toMatchObject({ name: '周敏', avatar: 'blob:card' })

  const late = recognition.recognize()
  scope.stop()
  await late
  expect(tell).toHaveBeenCalledOnce()
})

it.each([
  [{ dataJson: '{"name":"100%"}' }, '100%', []],
  [{ dataJson: '%7B%22name%22%3A%22%E6%9E%97%22%7D' }, '林', []],
  [{ dataJson: '[]' }, '周敏', [['识别结果读取失败，请重新识别或手动填写']]],
])('begins with what another page has read: %j', (query, name, told) => {
  recognition.start(query)
  expect(form.value.name).toBe(name)
  expect(tell.mock.calls).toEqual(told)
})
