import { expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { apiPath } from './apiPath'
import { requestClient } from './client'

it.each([
  [12, '/goods/12/x'],
  ['a-1', '/goods/a-1/x'],
  ['../user/data?a#b', '/goods/..%2Fuser%2Fdata%3Fa%23b/x'],
])('the id %j is one segment', (id, path) => {
  expect(apiPath`/goods/${id}/x`).toBe(path)
})

it.each(['', '.', '..', undefined, null])('the id %j names nothing', async (id) => {
  const send = vi.spyOn(requestClient, 'request')
  await expect(contentApi.deleteContent(id as string)).rejects.toThrow('编号无效，请刷新后重试')
  expect(send).not.toHaveBeenCalled()
})
