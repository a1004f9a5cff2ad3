/*
 * Runs uploadShareCover with the picture upload mocked and requests answered from a table of
 * paths, so reading and saving the contact go through the real edit code. Each test starts from
 * the working setup, breaks or changes one thing, and checks the returned address, the bodies sent
 * or the logged failure.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith, type Answers } from '@/services/request/testing'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { hasCurrentShareCover, shareCoverErrorText, uploadShareCover } from './cover'

vi.mock('@/services/upload/storageUpload')
vi.mock('@/shell/http')

const cover = 'https://pictures.example/cover.png'
const onUploaded = vi.fn()
let answers: Answers

// Logging in anew matters because one case clears the session; user '3' is the member id that the
// upload must receive.
beforeEach(async () => {
  onUploaded.mockReset()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
  vi.mocked(uploadCardImage).mockResolvedValue(cover)
  const pu_tags = [{ tag_id: 8, tag_name: '客户' }]
  answers = {
    '/user/private/map/detail/4': () => ({ data: { id: 4, name: '周敏', remark: '同学', pu_tags } }),
  }
  // `answers` is looked up at each request, so a test can still replace an entry after this setup.
  vi.mocked(sendRequest).mockReset().mockImplementation((request) => serverWith(answers)(request))
})

/**
 * The name here is shorter than the server's, which shows that the saved record comes from the
 * server and not from the caller.
 */
const upload = () => uploadShareCover({ path: 'blob:card', contact: { id: 4, name: '周' }, onUploaded })
const written = () =>
  vi.mocked(sendRequest).mock.calls.flatMap(([{ url, data }]) => (url.endsWith('/edit/4') ? [data] : []))

it('lets the contact keep its cover, and all that the server knows of it', async () => {
  expect(await upload()).toBe(cover)
  expect(uploadCardImage).toHaveBeenCalledWith('blob:card', '3')
  const kept = { id: 4, name: '周敏', remark: '同学', pu_tags: [8] }
  expect(written()).toEqual([
    expect.objectContaining({ ...kept, share_cover: cover, share_cover_version: '009' }),
  ])
})

// The caller's copy has no cover but the server's has one, so nothing is written and the server's
// address is answered.
it('leaves the newer cover of a contact that was edited meanwhile', async () => {
  const data = { id: 4, name: '周晓敏', share_cover: 'https://pictures.example/newer.png' }
  answers['/user/private/map/detail/4'] = () => ({ data })
  expect(await upload()).toBe(data.share_cover)
  expect(written()).toEqual([])
})

const failAt: Record<string, () => void> = {
  'cover.prepare': () => store.commit('session/CLEAR_SESSION'),
  'cover.upload': () => vi.mocked(uploadCardImage).mockRejectedValue(new Error('Failed to fetch')),
  'cover.load': () => (answers['/user/private/map/detail/4'] = () => ({ data: { id: 4, name: ' ' } })),
  'cover.save': () =>
    (answers['/user/private/map/edit/4'] = () => ({ code: 500, message: '保存超时 (SQL: update secret)' })),
}

// The number counts calls of onUploaded, which comes after the upload and before the contact is
// read: 0 for the first two stages, 1 for the last two.
it.each([
  ['cover.prepare', '封面准备失败：登录信息尚未就绪，请重新登录后重试', 0],
  ['cover.upload', '封面上传失败：请稍后重试', 0],
  ['cover.load', '封面已上传，保存失败：联系人详情不完整，未保存封面，请稍后重试', 1],
  ['cover.save', '封面已上传，保存失败：保存超时', 1],
])('says how far it came when it fails at %s', async (stage, text, uploads) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  failAt[stage]!()
  const failure = await upload().catch((error) => error)
  expect(shareCoverErrorText(failure)).toBe(text)
  expect(onUploaded).toHaveBeenCalledTimes(uploads)
  // The match relies on `stage` being the first key of the logged object.
  expect(log).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(`{"stage":"${stage}"`))
  expect(log).not.toHaveBeenCalledWith(expect.stringContaining('SQL'))
})

// Versions compare as numbers: '009' and '9' are both 9, while a missing one becomes NaN and
// equals nothing.
it.each([
  [{ share_cover: cover, share_cover_version: '009' }, true],
  [{ share_cover: cover, share_cover_version: '9' }, true],
  [{ share_cover: cover, share_cover_version: '008' }, false],
  [{ share_cover: cover }, false],
  [{ share_cover: '', share_cover_version: '009' }, false],
])('tells whether %j is drawn as covers are now', (contact, isCurrent) => {
  expect(hasCurrentShareCover(contact)).toBe(isCurrent)
})
