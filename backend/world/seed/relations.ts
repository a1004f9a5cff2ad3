import { faker } from '@faker-js/faker/locale/zh_CN'
import { setBlock } from '../block'
import { memberCalled, type Member } from '../member'
import { tellFriendRequest } from '../news'
import { befriend, friendshipOf } from '../relation'
import { hour, timeText } from '../time'
import type { World } from '../world'

/** Who waits for an answer of 周嘉宁, oldest first. */
const greetings: [handle: string, desc: string, hoursAgo: number][] = [
  ['kezhiming', '', 74],
  ['xiamengqi', '下午茶上坐您旁边的小夏，加个好友。', 20],
  ['jianghaoran', '周总您好，我们做工业视觉质检，想和您聊聊联合方案。', 1.4],
]

export function seedRelations(world: World): void {
  seedRequests(world)
  seedBlocks(world)
  const members = world.members.where(({ name }) => name !== '')
  for (const member of members) {
    const others = members.filter(({ id }) => id !== member.id)
    for (const other of faker.helpers.arrayElements(others, friendCountOf(member))) {
      if (!areAcquainted(world, member, other)) befriend(world, member, other)
    }
    for (const followed of faker.helpers.arrayElements(others, { min: 2, max: 9 })) {
      follow(world, member, followed, 1)
    }
    const [account] = world.accounts.all()
    if (account && member.id % 3 === 1) follow(world, member, account, 2)
  }
}

/** 任子墨 wants to be left alone. */
function seedBlocks(world: World): void {
  const owner = memberCalled(world, 'renzimo')
  setBlock(world, owner, memberCalled(world, 'zhoujianing'), 'user_info', true)
  for (const [index, other] of world.members.all().slice(10, 34).entries()) {
    setBlock(world, owner, other, index % 3 ? 'chat' : 'user_info', true)
  }
}

function seedRequests(world: World): void {
  const receiver = memberCalled(world, 'zhoujianing')
  for (const [handle, desc, hoursAgo] of greetings) {
    const created_at = timeText(world.now() - hoursAgo * hour)
    const applicant = memberCalled(world, handle)
    world.friendRequests.add({
      from_id: applicant.id,
      to_id: receiver.id,
      status: 0,
      desc,
      created_at,
      updated_at: created_at,
    })
    tellFriendRequest(world, applicant, receiver)
  }
}

const friendCountOf = ({ handle }: Member) => (handle === 'zhoujianing' ? 24 : 3)

const areAcquainted = (world: World, one: Member, other: Member) =>
  friendshipOf(world, one, other) !== undefined ||
  world.friendRequests.find(
    ({ from_id, to_id }) => [one.id, other.id].includes(from_id) && [one.id, other.id].includes(to_id),
  ) !== undefined

function follow(world: World, from: Member, to: { id: number }, user_type: 1 | 2): void {
  world.follows.add({ from_id: from.id, to_id: to.id, user_type })
}
