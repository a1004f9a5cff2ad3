/*
 * Tests the help pages and the feedback form through the calls that the app makes. Questions are
 * searched with several filters at once, one is opened by its id, and feedback is sent by a guest
 * and by a member. Each test starts a backend of its own, so they can run in any order.
 */
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

/**
 * Unwraps the answer and the page inside it, which both keep their content under `data`.
 */
const titlesOf = ({ data }: { data: { data: { title: string }[] } }) => data.data.map(({ title }) => title)

it('finds questions by category, by word and among the hot ones', async () => {
  const guest = startBackend().guest
  const categories = (await guest.get('/tag/list?type=8&page=1&limit=10')).data.data
  const chat = categories.find(({ tag_name }: { tag_name: string }) => tag_name === '聊天与好友')
  expect(titlesOf(await guest.get(`/help/list?title=&is_hot=&tag_id=${chat.id}`))).toContain('怎样创建群聊？')
  // The word does occur in a title, as the next check shows, but under another category. An empty
  // result proves that the filters apply together.
  expect(titlesOf(await guest.get(`/help/list?title=屏蔽&is_hot=&tag_id=${categories[0].id}`))).toEqual([])
  expect(titlesOf(await guest.get('/help/list?title=屏蔽&is_hot=1&tag_id='))).toEqual([
    '怎样屏蔽一个人？以后还能取消吗？',
  ])
})

it('answers a question with its pictures, and nothing for one that is gone', async () => {
  const guest = startBackend().guest
  const { id, title } = (await guest.get('/help/list?title=纸质名片&is_hot=&tag_id=')).data.data[0]
  const { data } = await guest.get(`/help/detail/${id}`)
  // The `s` flag lets the dot cross line breaks, because the list and the picture may stand on
  // different lines.
  expect(data).toMatchObject({ title, content: expect.stringMatching(/<ol><li>.*<img src="https:\S+guides\/1\.png"/s) })
  // An id beyond the last question is answered with null rather than an error.
  expect((await guest.get('/help/detail/9999')).data).toBeNull()
})

it('takes what members have to say, and nothing from guests', async () => {
  const backend = startBackend()
  const report = { content: '地图打不开', type: 2, imgs: [], videos: [] }
  // The report itself is valid, so the code can only come from the sender being a guest.
  expect((await backend.guest.post('/feedbacks/add', report)).code).toBe(402)
  const member = await backend.as('wanli')
  expect((await member.post('/feedbacks/add', { ...report, content: ' ' })).message).toBe('请填写反馈内容')
  expect(await member.post('/feedbacks/add', report)).toMatchObject({ code: 200, message: expect.stringContaining('感谢') })
})
