import { expect, it, vi } from 'vitest'
import { ApiError } from '@/services/request/errors'
import { uploadBranchImage } from '@/services/upload/branchImage'
import { branchApi } from './api'
import { submitBranchApplication, type FoundingForm } from './founding'

vi.mock('@/services/upload/branchImage')
vi.mock('./api')

it('sends no picture of a branch twice, and tells support each step without the number', async () => {
  const lines: string[] = []
  vi.spyOn(console, 'info').mockImplementation((line: string) => void lines.push(line))
  const form = {
    title: ' 越秀分会 ',
    show_desc: '',
    user_mobile: '13800200001',
    user_icon: 'blob:face',
    background_icon: 'blob:hall',
  } as FoundingForm
  const upload = vi.mocked(uploadBranchImage)
  upload.mockResolvedValueOnce('https://face').mockRejectedValueOnce(new Error('图片太大'))
  await expect(submitBranchApplication(form)).rejects.toThrow('图片太大')
  expect(lines.slice(-5)).toEqual([
    '[branch.create] endpoint="/upload/file"',
    '[branch.create] method="POST"',
    '[branch.create] event="failure"',
    '[branch.create] errorName="Error"',
    '[branch.create] message="图片太大"',
  ])

  upload.mockResolvedValueOnce('https://face').mockResolvedValueOnce('https://hall')
  const answer = { statusCode: 200, headers: {}, data: { code: 400, message: '请致电13800200001', token: 'abc' } }
  const refusal = new ApiError('名称已被使用', { code: 400, data: answer.data, response: answer })
  vi.mocked(branchApi.create).mockRejectedValueOnce(refusal)
  await expect(submitBranchApplication(form)).rejects.toBe(refusal)
  expect(upload.mock.calls.map(([path]) => path)).toEqual(['blob:face', 'blob:hall', 'https://face', 'blob:hall'])
  expect(branchApi.create).toHaveBeenCalledExactlyOnceWith({
    title: '越秀分会',
    user_mobile: '13800200001',
    user_icon: 'https://face',
    background_icon: 'https://hall',
  })
  expect(lines.join()).toContain('[phone]')
  expect(lines.join()).not.toMatch(/13800200001|abc/)
})
