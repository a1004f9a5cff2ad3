import { expect, it } from 'vitest'
import { singleConversationId } from '@/chat/protocol'
import { joinChat, textTo } from '../chat/testing'
import { startBackend } from '../testing'
import { isFree } from './activity'
import { confirmChat, countChat } from './allowance'
import { activityStatus } from './application'
import { beginConversation, openAssistantToken, putQuestion } from './assistant'
import { setBlock } from './block'
import { saveMemberAsContact } from './contact'
import type { ContactImport } from './contactImport'
import { addComment, isActivity, publish, toggleLike, type ActivityContent } from './content'
import { earn, rewards } from './earning'
import { applyToFound } from './founding'
import { openInvitation } from './invitation'
import { askToJoin } from './joining'
import { joinLottery, lotteryOf } from './lottery'
import { memberWithMobile, registerMember, type Member } from './member'
import { notify } from './notice'
import { addMember } from './organization'
import { befriend, requestFriendship } from './relation'
import { signUp } from './signUp'
import { Table } from './table'
import { timeText } from './time'
import type { TribeApplication } from './tribe'
import { noteVisit } from './visit'
import type { World } from './world'

const mobile = '13900000001'

/** The parts of the world in which a member leaves something. */
const personal = (
  'applications assistantConversations assistantQuestions assistantTokens blocks cardShares chat chatCounts comments confirmedChats contactImports contactTags contacts ' +
  'contents earnings follows friendRequests friendships goods joinRequests lotteryGuests members ' +
  'memberships noticeSockets notices openedInvitations orders organizations sessions smsCodes tracking tribeApplications visits'
).split(' ')

/** Nothing else in the world has such an id, so that whoever names it names the member. */
function registerRareMember(world: World): Member {
  for (let id = 0; id < 70_000; ) id = world.members.add({} as Member).id
  world.members.remove((member) => member.id > 1000)
  const member = registerMember(world, mobile)
  member.name = '欧阳若尘'
  return member
}

/** The parts of the world in which something names the member. */
function partsNaming(world: World, { id, name }: Member): string[] {
  const word = new RegExp(`(?<![\\da-f])${id}(?![\\da-f])|${name}|${mobile}`)
  const isIn = (value: unknown): boolean => {
    if (value instanceof Table) return value.all().some(isIn)
    if (value instanceof Map || value instanceof Set) return [...value].some(isIn)
    if (typeof value === 'object' && value) return Object.values(value).some(isIn)
    return typeof value !== 'function' && word.test(String(value))
  }
  return Object.entries(world)
    .filter(([, part]) => isIn(part))
    .map(([part]) => part)
    .sort()
}

const isOpenToPay = (world: World, member: Member, content: ActivityContent) =>
  !isFree(content.activity) &&
  content.activity.apply_user_type === '1' &&
  activityStatus(world, member, content).status === 'wait'

/** Leaves something of the member in each of them. */
async function live(backend: ReturnType<typeof startBackend>, me: Member, other: Member) {
  const { world } = backend
  const [own, theirs] = [me, other].map(({ id }) => publish(world, { data_type: 'dynamic', user_id: id }))
  const goods = world.goods.add({ ...world.goods.all()[0]!, user_id: me.id })
  publish(world, { data_type: 'dynamic', user_id: other.id, goods_id: goods.id })
  addComment(world, other, own!, '好')
  const comment = addComment(world, me, theirs!, '好')
  addComment(world, other, theirs!, '谢谢', comment)
  toggleLike(theirs!, me)
  const activity = world.contents.all().filter(isActivity).find((content) => isOpenToPay(world, me, content))!
  signUp(world, me, activity, { name: me.name, company_name: '茶行', job: '店主', group: '' }, 0)
  joinLottery(world, me, lotteryOf(world, activity), { name: me.name, phone: '', icon: '' })

  for (const [from, to] of [[me, other], [other, me]] as const) {
    requestFriendship(world, from, to, '')
    world.follows.add({ from_id: from.id, to_id: to.id, user_type: 1 })
    saveMemberAsContact(world, from, to)
    countChat(world, from, to, '')
    confirmChat(world, from, to)
    noteVisit(world, from, { visitor_id: to.id }, { step_type: 'card' as never })
    notify(world, to, { from_id: from.id, event: 'x', msg_type: 1, title: '', body: '', params: {} })
  }
  befriend(world, me, other)
  earn(world, me, rewards.invitation, timeText(world.now()))
  registerMember(world, '13900000002', me.id)
  world.contactTags.add({ owner_id: me.id, tag_name: '' })
  world.contactImports.add({ owner_id: me.id } as ContactImport)
  world.cardShares.set('code', { owner_id: me.id, card_img_url: '' })
  openInvitation(world, 'guest', me)
  openAssistantToken(world, me)
  putQuestion(world, beginConversation(world, me, ''), '谁做茶叶？', [])
  world.noticeSockets.set(me.id, new Set())
  const [branch, chamber] = [7, 50].map((organization) => world.organizations.get(organization)!)
  Object.assign(branch!, { president_id: me.id, user_name: me.name })
  askToJoin(world, me, chamber, '您好')
  applyToFound(world, me, { ...chamber!, title: '新商会' })
  addMember(world, chamber!, me.id)
  world.tribeApplications.add({ user_id: me.id } as TribeApplication)
  other.certification = { ...other.certification!, cert_user_id: me.id }

  const [mine, friend] = [await joinChat(backend, mobile), await joinChat(backend, other.handle)]
  await mine.server.post('/sms/send', { mobile, type: 1 })
  await mine.server.post('/user/data', { key: 'x' })
  const id = singleConversationId(mine.id, friend.id)
  await mine.get('sendMessage', textTo(id, { to_uid: friend.id }))
  await friend.get('sendMessage', textTo(id, { to_uid: mine.id }))
  const { group_id } = await mine.get('chooseUserIntoGroup', { user_ids: [friend.id], group_id: false, groupInfo: { name: '茶会' } })
  for (const person of [friend, mine]) {
    await person.get('sendMessage', textTo(`group_${group_id}`, { group_id }, person.id))
  }
  setBlock(world, me, other, 'user_info', true)
  setBlock(world, other, me, 'user_info', true)
  return { mine, friend, id, group: `group_${group_id}` }
}

it('leaves nothing of a member who closes the account, but what others noted in their books', async () => {
  const backend = startBackend()
  const { world } = backend
  const me = registerRareMember(world)
  const other = memberWithMobile(world, '13800200001')!
  const { mine, friend, id, group } = await live(backend, me, other)
  expect(partsNaming(world, me)).toEqual(personal)
  const phone = friend.listen()

  expect(await mine.server.post('/user/cancel')).toMatchObject({ code: 200 })
  expect(partsNaming(world, me)).toEqual(['contacts'])
  expect(world.contacts.where(({ name }) => name === me.name)).toMatchObject([
    { owner_id: other.id, source_id: undefined },
  ])
  expect(await mine.server.get('/v2/user/detail')).toMatchObject({ code: 401 })

  // Whoever talked with the member reads on without them.
  const rows = await friend.get('conversations', { limit: 100 })
  expect(rows.find((row) => row.id === id)).toBeUndefined()
  expect(rows.find((row) => row.id === group)).toMatchObject({ note: friend.id })
  expect(phone.events()).toContainEqual(
    expect.objectContaining({ conversation: expect.objectContaining({ id, hidden: true }) }),
  )
  expect(await backend.guest.post('/v2/auth/login', { mobile, code: '123456' })).toMatchObject({ code: 200 })
  expect(memberWithMobile(world, mobile)).toMatchObject({ name: '' })
})
