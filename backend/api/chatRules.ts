/*
 * Answers how much one member may write to another, and records greetings, confirmations and
 * blocks. The handlers first settle the two parties, the caller through `memberOf` and the other
 * through `otherMember`, and then leave the rules to the allowance and block functions of the
 * world. Only listing and deleting blocks read the table of blocks directly, and both keep to rows
 * whose `owner_id` is the caller.
 */
import { Refusal } from '../refusal'
import type { World } from '../world'
import { allowanceOf, confirmChat, countChat, hasConfirmed } from '../world/allowance'
import { isBlocked, isKeptAway, setBlock, type Block, type BlockType } from '../world/block'
import type { Member } from '../world/member'
import { answer, memberOf, memberWithId, type Backend, type Call } from './context'
import { bodyOf, idIn, pageOf, textOf } from './fields'
import { companyRecord, userRecord } from './records/member'

const greetings = [
  '您好，很高兴认识您！',
  '您好，看到您的名片，想了解一下贵公司的业务。',
  '您好，我们有项目想和您聊聊合作。',
  '同是商会会员，加个联系，多多关照！',
  '您好，方便的话约个时间喝杯茶？',
]

/** How much members may write to each other, and who keeps whom out. */
export function chatRulesApi(front: Backend): void {
  front.get('/im/chat/demo', (c) => answer(c, greetings))

  front.get('/im/chat/num', (c) => {
    const { recev_user_id, scene = '' } = c.req.query()
    return answer(c, allowanceOf(c.var.world, memberOf(c), otherMember(c, recev_user_id), scene))
  })

  front.post('/im/record/chat/num', async (c) => {
    const { recev_user_id, scene } = await bodyOf(c)
    // `as const` makes this a tuple, so the same four arguments can be spread into both calls and
    // the answer is about the scene that was counted.
    const talk = [c.var.world, memberOf(c), otherMember(c, recev_user_id), textOf(scene)] as const
    // Counting has to come before the allowance is read: the first of three greetings then answers
    // 2, not 3.
    countChat(...talk)
    return answer(c, allowanceOf(...talk))
  })

  front.get('/user/block/chat/confirm/status/:id', (c) => {
    const isConfirmed = hasConfirmed(c.var.world, memberOf(c), otherMember(c, c.req.param('id')))
    return answer(c, { is_confirmed: isConfirmed ? 1 : 0 })
  })

  front.post('/user/block/chat/confirm', async (c) => {
    const { config_user_id } = await bodyOf(c)
    confirmChat(c.var.world, memberOf(c), otherMember(c, config_user_id))
    return answer(c)
  })

  blockCalls(front)
}

function blockCalls(front: Backend): void {
  /** A member's id asks whom the viewer blocks, the key of a card whether its owner blocks the viewer. */
  front.get('/user/block/show', (c) => {
    const { config_user_id = '', type } = c.req.query()
    // Whatever is not purely digits counts as a key, an absent id included, since the empty string
    // fails the pattern.
    const isKey = !/^\d+$/.test(config_user_id)
    const viewer = memberOf(c)
    const named = otherMember(c, isKey ? idIn(config_user_id) : config_user_id)
    const { world } = c.var
    // `typeOf` runs in the second branch alone, so a call with a key may leave `type` out, while
    // one with an id is refused without it.
    const isSet = isKey ? isKeptAway(world, named, viewer) : isBlocked(world, viewer, named, typeOf(type))
    return answer(c, { value: isSet ? 2 : 1 })
  })

  front.post('/user/block/store', async (c) => {
    const { config_user_id, type, value } = await bodyOf(c)
    // 2 sets the block, as number or as text; any other value, or none, lifts it.
    const isWanted = Number(value) === 2
    setBlock(c.var.world, memberOf(c), otherMember(c, config_user_id), typeOf(type), isWanted)
    return answer(c)
  })

  front.get('/user/block/list', (c) => {
    const { world } = c.var
    const { keyword = '' } = c.req.query()
    const owner = memberOf(c)
    // An empty keyword is part of every name and keeps all rows, except those whose member is
    // gone: for them the optional chain gives undefined.
    const blocks = world.blocks
      .where(({ owner_id }) => owner_id === owner.id)
      .filter(({ user_id }) => world.members.get(user_id)?.name.includes(keyword))
    return answer(c, pageOf(c, blocks.toReversed(), (block) => blockRecord(world, block)))
  })

  front.delete('/user/block/:id', (c) => {
    const owner = memberOf(c)
    const block = c.var.world.blocks.get(c.req.param('id'))
    // An unknown id leaves `block` undefined, which equals no owner's id, so it gets the same
    // refusal as a row of somebody else.
    if (block?.owner_id !== owner.id) throw new Refusal('屏蔽记录不存在')
    c.var.world.blocks.remove(({ id }) => id === block.id)
    return answer(c)
  })
}

function typeOf(type: unknown): BlockType {
  if (type !== 'chat' && type !== 'user_info') throw new Refusal('屏蔽类型错误')
  return type
}

/**
 * Each route here that names another member passes through this check, so nobody greets, confirms
 * or blocks themselves.
 */
function otherMember(c: Call, id: unknown): Member {
  const member = memberWithId(c, id)
  if (member.id === memberOf(c).id) throw new Refusal('不能对自己操作')
  return member
}

function blockRecord({ members }: World, { id, type, user_id }: Block) {
  const member = members.get(user_id)
  if (!member) return { id, type }
  return { id, type, config_user: userRecord(member), company: companyRecord(member.company) }
}
