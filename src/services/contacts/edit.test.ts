/*
 * Checks editContact and contactChanges against a tiny server: `contact` is the stored record, the
 * detail path answers it, and the edit path passes the sent body to `save`, which stores it. A
 * read after an edit therefore sees what was written.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith } from '@/services/request/testing'
import { on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import type { PrivateContact } from './api'
import { contactChanges, editContact } from './edit'

vi.mock('@/shell/http')

const pu_tags = [{ tag_id: 8, tag_name: '客户' }]
const told = vi.fn()
const save = vi.fn()
let contact: PrivateContact

beforeEach(() => {
  contact = { id: 4, name: '周敏', remark: '同学', pu_tags }
  told.mockReset()
  save.mockReset().mockImplementation((sent) => {
    contact = sent
    return { message: '编辑成功' }
  })
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/user/private/map/detail/4': () => ({ data: contact }),
      '/user/private/map/edit/4': ({ data }) => save(data),
    }),
  )
  // Vitest calls a function returned from beforeEach once the test is over.
  return on('connectMy:updateItem', told)
})

const rename = () => editContact({ id: 4, changesTo: () => ({ name: '周晓敏' }) })

it('changes no more of a contact than it is told to, and tells all lists', async () => {
  expect(await rename()).toBe('编辑成功')
  const edited = { id: 4, name: '周晓敏', remark: '同学', pu_tags: [8] }
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(edited))
  expect(told).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(edited))
})

it('tells the lists also of an edit whose answer was lost, but not of a refused one', async () => {
  save.mockReturnValueOnce({ code: 400, message: '内容包含敏感词' })
  await expect(rename()).rejects.toThrow('内容包含敏感词')
  expect(told).not.toHaveBeenCalled()
  // The record is stored but its answer never arrives, so `rename` must resolve and tell the lists
  // once; the refused edit before it stored nothing.
  save.mockImplementation((sent) => {
    contact = sent
    return answerLost()
  })
  await rename()
  expect(told).toHaveBeenCalledOnce()
})

it('takes a place as one thing', () => {
  const region = { province: '广东省', city: '深圳市', area: '南山区' }
  const place = { address_name: '软件园', ...region, address: '软件园路1号', longitude: '113.9', latitude: '22.5' }
  const moved = { ...place, address: '软件园路2号' }
  // Only the address differs, yet all seven fields of the place come back, while the unchanged
  // name stays out.
  expect(contactChanges({ name: '周敏', ...place }, { name: '周敏', ...moved })).toEqual(moved)
})
