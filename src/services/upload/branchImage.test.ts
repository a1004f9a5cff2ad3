/*
 * Checks `uploadBranchImage` with a mocked transport: the request it sends, the address it
 * answers, and the message and diagnostic details of its failures. The mock sits below the shared
 * upload step, so time limits and the check for a changed account are covered too.
 */
import { expect, it, vi } from 'vitest'
import { ShellError } from '@/shell/errors'
import { registerFile } from '@/shell/files'
import { uploadFile } from '@/shell/upload'
import { store } from '@/store'
import { uploadBranchImage } from './branchImage'

vi.mock('@/shell/upload')

function answer(statusCode: number, data: unknown): void {
  // Objects are turned into text, the form in which the mocked upload hands over its body.
  const text = typeof data === 'string' ? data : JSON.stringify(data)
  vi.mocked(uploadFile).mockResolvedValue({ statusCode, headers: {}, data: text })
}

it('answers the address that the server gives, with the session and no other header', async () => {
  store.commit('session/SET_SESSION', { accessToken: 'a' })
  // The space and the line break around the JSON must not keep it from being read.
  answer(200, ' {"code":200,"data":"https://media.example/a.png"}\n')
  expect(await uploadBranchImage('blob:a')).toBe('https://media.example/a.png')
  expect(uploadFile).toHaveBeenCalledWith(
    expect.objectContaining({ url: '/front/upload/file', headers: { Authorization: 'Bearer a' } }),
  )
})

// The code is null when the body can't be parsed. The last two rows show that a body code of 200
// is not enough: an address and a successful HTTP status are needed as well.
it.each([
  ['no JSON', 200, '<html>', '图片上传响应无效', null],
  ['an error page', 502, '<html>', '图片上传失败（HTTP 502）', null],
  ['a refusal', 200, { code: 400, msg: '图片过大' }, '图片过大', 400],
  ['no address', 200, { code: 200, data: '' }, '图片上传失败，请重试', 200],
  ['a status of failure', 500, { code: 200, data: 'a' }, '图片上传失败，请重试', 200],
])('fails for %s', async (_name, status, data, message, code) => {
  answer(status, data)
  await expect(uploadBranchImage('blob:a')).rejects.toMatchObject({
    message,
    uploadDiagnostic: { stage: 'branch.image.upload', endpoint: '/upload/file', code },
  })
})

it('says that the network was too slow', async () => {
  vi.mocked(uploadFile).mockRejectedValue(new ShellError('uploadFile:fail timeout'))
  await expect(uploadBranchImage('blob:a')).rejects.toMatchObject({
    message: '图片上传超时，请检查网络后重试',
    uploadDiagnostic: { source: 'timeout' },
  })
})

// Both rows fit 30 seconds plus 10 for each megabyte: 30 + 4.5 × 10 = 75.
it.each([
  [0, 30_000],
  [4.5, 75_000],
])('gives a picture of %d MB %i milliseconds', async (megabytes, timeout) => {
  answer(200, { code: 200, data: 'https://media.example/a.png' })
  // The file holds real bytes, so its size can be looked up from the registered path.
  await uploadBranchImage(registerFile(new File([new Uint8Array(megabytes * 1024 ** 2)], 'a.jpg')))
  expect(uploadFile).toHaveBeenLastCalledWith(expect.objectContaining({ timeout }))
})

it('ends what a member was sending when another one has signed in meanwhile', async () => {
  const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: 't', userId })
  await signIn('1')
  // The other member signs in while the upload is under way, so even a successful answer with a
  // valid address has to be refused.
  vi.mocked(uploadFile).mockImplementation(async () => {
    await signIn('2')
    return { statusCode: 200, headers: {}, data: '{"code":200,"data":"https://media.example/a.png"}' }
  })
  await expect(uploadBranchImage('blob:a')).rejects.toThrow('登录账号已变化')
})
