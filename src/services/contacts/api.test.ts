import { beforeEach, expect, test, vi } from 'vitest'
import { requestClient } from '@/services/request/client'
import { ShellError } from '@/shell/errors'
import { on } from '@/shell/events'
import { uploadFile } from '@/shell/upload'
import { privateMapApi } from './api'

vi.mock('@/shell/upload', () => ({ uploadFile: vi.fn() }))
const upload = vi.mocked(uploadFile)
beforeEach(() => {
  upload.mockReset()
})

const answer = (data: unknown, statusCode = 200) => ({ statusCode, data, headers: {} })

test.each([0, -3, 2.5, 'x'])('removes no share record %s', async (id) => {
  const send = vi.spyOn(requestClient, 'delete')
  await expect(privateMapApi.removeShare(id)).rejects.toThrow('分享记录 ID 无效')
  expect(send).not.toHaveBeenCalled()
})

test('tells the lists of an edited contact, but not of a refused one', async () => {
  const told = vi.fn()
  const stop = on('connectMy:updateItem', told)
  const post = vi.spyOn(requestClient, 'post').mockRejectedValueOnce(new Error('no'))
  await expect(privateMapApi.edit({ id: 3, name: '甲' })).rejects.toThrow()
  expect(told).not.toHaveBeenCalled()
  post.mockResolvedValueOnce({} as never)
  await privateMapApi.edit({ id: 3, name: '甲' })
  expect(told.mock.calls).toEqual([[{ id: 3, name: '甲' }]])
  stop()
})

test('reads the picture of a card', async () => {
  upload.mockResolvedValue(answer('{"code":200,"data":{"name":"甲"}}'))
  await expect(privateMapApi.recognize({ img: '/storage/a.jpg' })).resolves.toMatchObject({
    data: { name: '甲' },
  })
  expect(upload.mock.lastCall?.[0]).toMatchObject({ filePath: 'file:///storage/a.jpg', name: 'img' })
})

test.each([
  [answer('', 502), '识别服务请求失败（502）'],
  [answer('<html>'), '识别服务返回数据异常'],
  [answer('{"code":500,"message":""}'), '识别失败，请稍后重试'],
  [answer({ code: 500, message: '图片模糊' }), '图片模糊'],
])('tells why a card was not read: %o', async (response, message) => {
  upload.mockResolvedValue(response)
  await expect(privateMapApi.recognize({ img: 'blob:a' })).rejects.toThrow(message)
})

test('tells of a card picture that took too long', async () => {
  upload.mockRejectedValue(new ShellError('uploadFile:fail timeout'))
  await expect(privateMapApi.recognize({ img: 'blob:a' })).rejects.toThrow('图片上传超时')
})

test('logs what kind of spreadsheet is sent', async () => {
  upload.mockResolvedValue(answer('{"code":200,"data":{"inprocess_id":7}}'))
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  await privateMapApi.importFile('/storage/人脉.XLSX')
  const lines = log.mock.calls.flat()
  expect(lines).toContain('[upload.request] pathType="file"')
  expect(lines).toContain('[upload.request] extension="xlsx"')
  expect(lines).toContain('[upload.response] hasImportId=true')
})
