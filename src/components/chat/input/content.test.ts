/*
 * Takes input content through nodes and back, and follows the pictures of a rich text into the
 * cloud. The upload is replaced by one that names the file after its cloud path, so the tests can
 * read the generated path from the changed nodes.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { chat, type ImUserId, type RichValue } from '@/chat'
import { registerFile } from '@/shell/files'
import { contentOf, getHtmlArray, nodesOf } from './content'

const upload = vi.fn<typeof chat.files.upload>()

beforeEach(() => {
  Object.assign(chat, { state: { currentUser: { _id: 'me' } }, files: { upload } })
  upload.mockReset().mockImplementation(async ({ cloudPath }) => ({ fileID: `cloud://${cloudPath}` }))
})

// Angle brackets typed by the member must stay text; read as HTML, they would be lost on the way
// back.
it.each([' 早安\n<b>各位</b>\n', '', '  \n '])('gives %j back as a text without its margins', (text) => {
  expect(contentOf(nodesOf(text))).toBe(text.trim())
})

it('tells who is mentioned, in their order', () => {
  // b stands before a, so sorted ids would fail the comparison.
  const html = '<span class="nickname" user_id="b">@李四</span> 和<span class="nickname" user_id="a">@张三</span>'
  const content: RichValue = { html, text: '@李四 和@张三', aboutUserIds: ['b', 'a'] as ImUserId[] }
  expect(contentOf(nodesOf(content))).toEqual(content)
})

it('uploads the pictures of this phone, and after a failure only those that are missing', async () => {
  const [first, second] = ['a.png', 'b.jpg'].map((name) => registerFile(new File(['…'], name)))
  const html = `看<img src="${first}" width="4"><img src="https://a.example/c.png"><img src="${second}">`
  const { data, uploadImg } = getHtmlArray({ html, text: '看', aboutUserIds: [] })
  // Rejects the first upload only. The second picture is under way at the same time and still gets
  // its cloud address.
  upload.mockRejectedValueOnce(new Error('网络已断开'))
  await expect(uploadImg(data)).rejects.toThrow('网络已断开')
  const uploaded = vi.fn()
  await uploadImg(data, uploaded)
  // The second attempt reports just the picture it uploaded itself.
  expect(uploaded.mock.calls).toEqual([[first]])
  // The second picture is not sent again: its src no longer begins with blob:, which is how a
  // picture of this phone is told.
  expect(upload.mock.calls.map(([{ filePath }]) => filePath)).toEqual([first, second, first])
  // The nodes are changed in place. A path is made of the time, the user's id, six characters of a
  // UUID and the file's ending.
  expect(data).toMatchObject([
    { text: '看' },
    { attrs: { src: expect.stringMatching(/^cloud:\/\/\d+me\w+\.png$/), width: '4' } },
    { attrs: { src: 'https://a.example/c.png' } },
    { attrs: { src: expect.stringMatching(/\.jpg$/) } },
  ])
})
