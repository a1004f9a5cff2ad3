// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

async function withPost() {
  const backend = startBackend()
  const author = await backend.as('wujunjie')
  const reader = await backend.as('hepeishan')
  await author.post('/circle/add', { content: '仓位招租', tag_ids: [] })
  const [post] = (await reader.get('/circle/list')).data.data
  const detail = async () => (await reader.get(`/content/detail/${post.id}`)).data
  return { backend, author, reader, post, detail }
}

describe('posts', () => {
  it('stand first in the feed until their author deletes them', async () => {
    const { author, reader, post } = await withPost()
    expect(post).toMatchObject({ content: '仓位招租', user: { name: '吴俊杰' }, is_own: 0 })
    expect((await reader.delete(`/content/delete/${post.id}`)).code).toBe(400)

    await author.delete(`/content/delete/${post.id}`)
    expect((await reader.get('/circle/list')).data.data[0].id).not.toBe(post.id)
    expect((await reader.get(`/content/detail/${post.id}`)).message).toBe('内容不存在或已删除')
  })

  it('count a like once for each member, and take it back', async () => {
    const { author, reader, post, detail } = await withPost()
    await author.post(`/content/like/${post.id}`)
    await reader.post(`/content/like/${post.id}`)
    expect(await detail()).toMatchObject({ like_number: 2, is_user_like: true })

    await reader.post(`/content/like/${post.id}`)
    expect(await detail()).toMatchObject({
      like_number: 1,
      is_user_like: false,
      content_like_data: [{ user_id: author.id }],
    })
  })

  it('can be read, but not liked, by guests', async () => {
    const { backend, post } = await withPost()
    expect((await backend.guest.get(`/content/detail/${post.id}`)).code).toBe(200)
    expect((await backend.guest.post(`/content/like/${post.id}`)).code).toBe(402)
  })
})

describe('comments', () => {
  it('keep answers to answers under the first comment, with the name of the answered', async () => {
    const { author, reader, post, detail } = await withPost()
    const comment = (content: string, reply_comment_id: number | '' = '') =>
      author.post('/content/comment/add', { content, content_id: post.id, reply_comment_id })
    await comment('一楼')
    const first = (await detail()).comment[0]
    await comment('回复一楼', first.id)
    const answer = (await detail()).comment[0].reply_comment[0]
    await comment('回复回复', answer.id)

    const { data } = await reader.get(`/content/comment/list?content_id=${post.id}`)
    expect(data).toMatchObject({ total: 1 })
    expect(data.data[0].reply_comment).toMatchObject([
      { content: '回复一楼', reply_user: { id: author.id } },
      { content: '回复回复', reply_user: { id: author.id } },
    ])
    expect((await detail()).comment_count).toBe(3)
  })

  it('can be deleted by their writer and by the author of the post', async () => {
    const { backend, author, reader, post, detail } = await withPost()
    const add = () => reader.post('/content/comment/add', { content: '在吗', content_id: post.id })
    const commentId = async () => (await detail()).comment[0].id
    await add()
    const stranger = await backend.as('abudu')
    expect((await stranger.delete(`/content/comment/${await commentId()}`)).code).toBe(400)
    expect((await author.delete(`/content/comment/${await commentId()}`)).code).toBe(200)
    await add()
    expect((await reader.delete(`/content/comment/${await commentId()}`)).code).toBe(200)
    expect((await detail()).comment_count).toBe(0)
  })
})
