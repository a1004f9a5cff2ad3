// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { joinChat, type ChatMember } from '../chat/testing'
import { startBackend, type Answer } from '../testing'
import type { World } from '../world'
import { addComment, publish, type Comment, type Content } from '../world/content'
import { memberCalled } from '../world/member'

/** 周嘉宁, whose friend 梁伟豪 keeps her away. */
let me: ChatMember
let owner: ChatMember
/** Somebody else, who knows him. */
let other: ChatMember
let post: Content
let comment: Comment
let branch_id: number
let activity_id: number

let world: World

beforeEach(async () => {
  const backend = startBackend()
  world = backend.world
  me = await joinChat(backend, 'zhoujianing')
  owner = await joinChat(backend, 'liangweihao')
  other = await joinChat(backend, 'abudu')
  post = publish(world, { data_type: 'dynamic', user_id: owner.server.id, content: '开工大吉' })
  const theirs = publish(world, { data_type: 'dynamic', user_id: other.server.id, content: '恭喜' })
  comment = addComment(world, memberCalled(world, 'liangweihao'), theirs, '同喜')
  branch_id = world.organizations.add({ ...world.organizations.all()[0]!, president_id: owner.server.id }).id
  activity_id = (await owner.server.post('/activity/user/add', { title: '茶会' })).data.id
  world.goods.add({ ...world.goods.all()[0]!, user_id: owner.server.id })
  const request = { from_id: owner.server.id, to_id: me.server.id, desc: '', created_at: '', updated_at: '' }
  world.friendRequests.add({ ...request, status: 0 })
  await follow(owner, other)
})

const follow = ({ server }: ChatMember, { server: { id } }: ChatMember) =>
  server.post('/circle/concern/operate', { concern_id: id, type: 1, operate_type: 'add' })

const block = (type: string) =>
  owner.server.post('/user/block/store', { config_user_id: me.server.id, type, value: 2 })

const key = (id: number) => encodeURIComponent(btoa(String(id)))

type Calls = Record<string, (member: ChatMember['server'], id: number) => Promise<Answer>>

const refused: Calls = {
  'ask to be friends': ({ post }, friend_user_id) =>
    post('/user/friend/relate/apply', { friend_user_id, type: 2, msg: '为什么屏蔽我？' }),
  'agree to be friends': ({ post }, friend_user_id) => post('/user/friend/relate/apply', { friend_user_id, type: 3 }),
  follow: ({ post }, concern_id) => post('/circle/concern/operate', { concern_id, type: 1, operate_type: 'add' }),
  like: (member) => member.post(`/content/like/${post.id}`),
  comment: (member) => member.post('/content/comment/add', { content_id: post.id, content: '在吗？' }),
  'like a comment': (member) => member.post(`/content/comment/like/${comment.id}`),
  'answer a comment': (member) =>
    member.post('/content/comment/add', {
      content_id: comment.content_id,
      reply_comment_id: comment.id,
      content: '在吗？',
    }),
  'name in good news': (member, pa_user_id) =>
    member.post('/telegram/add', { pa_name: '梁伟豪', pb_name: '周嘉宁', desc: '合作', pa_user_id }),
  'ask to join the branch': ({ post }) => post('/branch/my/audit/add', { branch_id, desc: '在吗？' }),
  'sign up for an activity': ({ post }) =>
    post('/activity/apply/add', { content_id: activity_id, name: '嘉宁', company_name: '在吗？', job: '经理', tavlo_val: 0 }),
  'vouch for': ({ post }, user_id) => post('/user/prove/for', { user_id }),
  save: ({ post }, id) => post(`/user/private/map/convert/${id}`),
  collect: ({ post }, id) => post(`/user/collect/add/${id}`),
  'save the card': ({ post }, user_id) => post('/user/card/generate-bind', { user_id }),
  'read the card': ({ get }, id) => get(`/user/card/info?u_key=${key(id)}`),
  'read the page': ({ get }, id) => get(`/circle/user/detail?user_id=${id}`),
  'read the name': ({ get }, id) => get(`/user/other/detail/${id}`),
  'read the posts': ({ get }, id) => get(`/circle/user/dynamics/list?user_id=${id}`),
  'read the goods': ({ get }, id) => get(`/goods/list?user_id=${id}`),
  'read the fans': ({ get }, id) => get(`/circle/concern/list?data_type=2&user_type=1&user_id=${id}`),
  'read the follows': ({ get }, id) => get(`/circle/concern/list?data_type=1&user_type=1&user_id=${id}`),
  'read the chain': ({ get }, id) => get(`/link/list/first/${id}`),
  'count the chain': ({ get }, id) => get(`/link/check/number/${id}`),
  'read the whole chain': ({ get }, id) => get(`/link/relationlist?user_id=${id}`),
  'read a page of the chain': ({ get }, id) => get(`/link/one/list/${id}`),
}

it.each(['chat', 'user_info'])('a block of the kind "%s" refuses whoever is kept away', async (kind) => {
  await block(kind)
  for (const [name, call] of Object.entries(refused)) {
    expect(await call(me.server, owner.server.id), name).toMatchObject({ code: 400, message: '您已被该用户屏蔽' })
  }
  const group = { user_ids: [other.id, owner.id], group_id: false as const }
  expect((await me.ask('chooseUserIntoGroup', group)).errMsg).toBe('梁伟豪已将您屏蔽，无法邀请加入群聊')
  const { group_id } = await me.get('chooseUserIntoGroup', { ...group, user_ids: [other.id] })
  expect((await me.ask('chooseUserIntoGroup', { ...group, group_id })).errCode).toBe(400)
})

const broughtBy = ({ server }: ChatMember) => world.members.find(({ inviter_id }) => inviter_id === server.id)?.id

const lists: Calls = {
  nearby: ({ get }) => get('/user/map/list?limit=500'),
  'on the map': ({ get }) => get('/user/map/marker'),
  'by keyword': ({ get }) => get('/user/key/search?keyword=梁伟豪'),
  'by name': ({ get }) => get('/user/list?name=梁伟豪'),
  'among the fans of others': ({ get }) =>
    get(`/circle/concern/list?data_type=2&user_type=1&limit=500&user_id=${other.server.id}`),
  'in the chain of others': ({ get }) => get(`/link/list/third/${other.server.id}?limit=500`),
  'in the whole chain of others': ({ get }) => get(`/link/relationlist?user_id=${other.server.id}`),
  'as who has brought others': ({ get }) => get(`/circle/user/cert/list?user_id=${broughtBy(owner)}`),
  'behind others in the own chain': ({ get }) => get(`/link/list/second/${me.server.id}?limit=500`),
}

it.each(['chat', 'user_info'])('a block of the kind "%s" hides its owner in lists', async (kind) => {
  const shown = async ({ server }: ChatMember) => {
    const names = []
    for (const [name, list] of Object.entries(lists)) {
      if (JSON.stringify((await list(server, 0)).data).includes('梁伟豪')) names.push(name)
    }
    return names
  }
  await follow(other, owner)
  memberCalled(world, 'liangweihao').inviter_id = other.server.id
  expect(await shown(me)).toEqual(Object.keys(lists))
  await block(kind)
  expect([await shown(me), await shown(other)]).toEqual([[], Object.keys(lists)])
})

const allowed: Calls = {
  'find among friends': ({ get }) => get('/user/friend/list?name=梁伟豪'),
  'find among follows': ({ get }) => get('/circle/concern/list?data_type=1&user_type=1&limit=500'),
  unfollow: ({ post }, concern_id) => post('/circle/concern/operate', { concern_id, type: 1, operate_type: 'cancel' }),
  'take a like back': (member) => member.post(`/content/like/${post.id}`),
  'take out of the book': ({ delete: remove }, id) => remove(`/user/collect/del/${id}`),
  report: ({ post }, data_id) => post('/report/add', { data_type: 'user', data_id, reason: '骚扰' }),
  part: (member, friend_user_id) => member.delete('/user/friend/relate/delete', { friend_user_id }),
  'refuse to be friends': ({ post }, friend_user_id) =>
    post('/user/friend/relate/apply', { friend_user_id, type: 4, msg: '为什么屏蔽我？' }),
  'block back': ({ post }, config_user_id) => post('/user/block/store', { config_user_id, type: 'chat', value: 2 }),
}

it('whoever is kept away can still undo what they have done, report and block back', async () => {
  const { id } = owner.server
  await follow(me, owner)
  await me.server.post(`/content/like/${post.id}`)
  await me.server.post(`/user/collect/add/${id}`)
  await block('user_info')
  expect((await owner.server.get(`/circle/user/detail?user_id=${me.server.id}`)).code).toBe(200)
  expect((await me.server.get(`/im/chat/num?recev_user_id=${id}`)).data.chatStatus).toBe('true')
  for (const [name, call] of Object.entries(allowed)) {
    const { code, data } = await call(me.server, id)
    expect(code, name).toBe(200)
    if (name.startsWith('find')) expect(JSON.stringify(data), name).toContain('梁伟豪')
  }
  expect(post.liked_by.size).toBe(0)
  const { data } = await owner.server.get('/msg/unread/list')
  expect(data.data[0]).toMatchObject({ title: '周嘉宁婉拒了您的好友申请', body: '可以先通过共同好友认识对方' })
})
