import QRCode from 'qrcode'
import type { JoinedBranchRecord } from '@/services/organizations/joinedBranches'
import type { BranchMemberRecord, JoinRequestRecord } from '@/services/organizations/members'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { decideJoining, requestsTo, type JoinRequest } from '../world/joining'
import type { Member } from '../world/member'
import { tellRemoval } from '../world/news'
import {
  membershipIn,
  membersOf,
  offices,
  ownBranchOf,
  presidedBy,
  showBranch,
  type Membership,
  type Organization,
} from '../world/organization'
import type { Point } from '../world/place'
import { presidentRule } from '../world/seed/organizationTexts'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, originOf, pageOf, textOf } from './fields'
import { organizationNamed } from './organizations'
import { companyRecord, userRecord } from './records/member'
import { organizationDetail, organizationRecord } from './records/organization'

/** The branch that a member presides over, and those that they have joined. */
export function branchesApi(front: Backend): void {
  front.get('/branch/my/detail', (c) => {
    const member = memberOf(c)
    const branch = ownBranchOf(c.var.world, member)
    return answer(
      c,
      branch ? { ...organizationDetail(c.var.world, member, branch), president_rule: presidentRule } : null,
    )
  })
  front.get('/branch/president/rule', (c) => answer(c, presidentRule))
  codeCall(front)
  requestCalls(front)
  memberCalls(front)
  joinedCalls(front)
}

/** A picture that the app's scanner reads, and that the poster of the branch shows. */
function codeCall(front: Backend): void {
  front.get('/branch/my/code/:id', async (c) => {
    memberOf(c)
    const { id } = organizationNamed(c, 'branch')
    const { storage, storageOrigin } = c.var.world
    const key = `codes/branch-${id}.png`
    const action = { version: 2, operate_type: 'add_branch', data: { branch_id: id } }
    const picture = await QRCode.toBuffer(JSON.stringify(action), { width: 600 })
    // Anew each time: a member can have put another picture there first.
    await storage.put(key, new Uint8Array(picture), 'image/png')
    return answer(c, `${storageOrigin}/${key}`)
  })
}

function requestCalls(front: Backend): void {
  front.get('/branch/my/audit/list', (c) => {
    const { world } = c.var
    const { name = '', status } = c.req.query()
    const found = requestsTo(world, memberOf(c)).filter(
      (request) =>
        (!status || request.status === Number(status)) &&
        world.members.get(request.user_id)?.name.includes(name),
    )
    return answer(c, pageOf(c, found, (request) => requestRecord(world, request)))
  })

  front.get('/branch/my/audit/number/:id', (c) =>
    answer(c, requestsTo(c.var.world, memberOf(c)).filter(({ status }) => status === 0).length),
  )

  front.post('/branch/my/audit/status', async (c) => {
    const member = memberOf(c)
    const { id, status, audit_desc } = await bodyOf(c)
    const request = requestsTo(c.var.world, member).find((own) => own.id === Number(id))
    if (!request) throw new Refusal('该申请不存在')
    decideJoining(c.var.world, request, Number(status) === 1, textOf(audit_desc))
    return answer(c, null, '审核成功')
  })
}

function requestRecord(world: World, request: JoinRequest): JoinRequestRecord {
  const { organization_id, ...fields } = request
  return { ...fields, branch_id: organization_id, ...personFields(world, request) }
}

function personFields(world: World, { user_id }: { user_id: number }) {
  const member = world.members.get(user_id)!
  return { user: { ...userRecord(member), company: companyRecord(member.company) } }
}

function memberCalls(front: Backend): void {
  front.get('/branch/my/member/list', (c) => {
    const { world } = c.var
    const { branch_id, name = '' } = c.req.query()
    const branch = presidedBy(world, memberOf(c)).find(({ id }) => id === Number(branch_id))
    if (!branch) throw new Refusal('只有会长可以管理成员')
    const found = membersOf(world, branch).filter(({ user_id }) => world.members.get(user_id)?.name.includes(name))
    return answer(c, pageOf(c, found, (row): BranchMemberRecord => ({ ...row, ...personFields(world, row) })))
  })

  front.delete('/branch/my/member/branch/del/:id', (c) => {
    const { world } = c.var
    const membership = managedMembership(c, c.req.param('id'))
    if (membership.job) throw new Refusal('担任职务的成员不能删除')
    world.memberships.remove((row) => row === membership)
    tellRemoval(world, world.organizations.get(membership.organization_id)!, membership)
    return answer(c, null, '删除成功')
  })

  /** Gives a member an office, below the president's own. */
  front.post('/branch/my/member/job/add', async (c) => {
    const { id, job } = await bodyOf(c)
    const office = offices.slice(1).find((name) => name === textOf(job))
    if (!office) throw new Refusal('职务不存在，请重新选择')
    officeOf(c, id).job = office
    return answer(c, null, '设置成功')
  })

  front.delete('/branch/my/member/job/del/:id', (c) => {
    officeOf(c, c.req.param('id')).job = ''
    return answer(c, null, '删除成功')
  })
}

/** Of a member in what the caller presides over. */
function managedMembership(c: Call, id: unknown): Membership {
  const { world } = c.var
  const own = presidedBy(world, memberOf(c)).flatMap((organization) => membersOf(world, organization))
  const membership = own.find((row) => row.id === Number(id))
  if (!membership) throw new Refusal('该成员不存在')
  return membership
}

/** The same, where its office may change. */
function officeOf(c: Call, id: unknown): Membership {
  const membership = managedMembership(c, id)
  if (membership.user_id === memberOf(c).id) throw new Refusal('会长的职务不能更改')
  return membership
}

function joinedCalls(front: Backend): void {
  front.get('/branch/my/list', (c) => {
    const { world } = c.var
    const member = memberOf(c)
    const joined = branchesOf(world, member).filter(({ branch }) => branch.president_id !== member.id)
    return answer(c, pageOf(c, joined, (row) => joinedRecord(world, member, row, originOf(c))))
  })

  front.delete('/branch/my/exit/:id', (c) => {
    const { world } = c.var
    const member = memberOf(c)
    const branch = organizationNamed(c, 'branch')
    const membership = membershipIn(world, member, branch)
    if (!membership) throw new Refusal('您不是该分会的成员')
    if (branch.president_id === member.id) throw new Refusal('会长不能退出自己的分会')
    world.memberships.remove((row) => row === membership)
    return answer(c, null, '退出成功')
  })

  front.get('/branch/tag/choose/list', (c) =>
    answer(
      c,
      branchesOf(c.var.world, memberOf(c)).map(({ branch, membership: { id, is_show } }) => ({
        id,
        title: branch.title,
        is_show,
      })),
    ),
  )

  front.post('/branch/my/show/:id', (c) => {
    const { world } = c.var
    const member = memberOf(c)
    const chosen = branchesOf(world, member).find(({ membership }) => membership.id === Number(c.req.param('id')))
    if (!chosen) throw new Refusal('您不是该分会的成员')
    showBranch(world, member, chosen.membership)
    return answer(c, null, '设置成功')
  })
}

interface Joined {
  membership: Membership
  branch: Organization
}

const branchesOf = (world: World, { id }: Member): Joined[] =>
  world.memberships
    .where(({ user_id }) => user_id === id)
    .map((membership) => ({ membership, branch: world.organizations.get(membership.organization_id)! }))
    .filter(({ branch }) => branch.kind === 'branch')

/** The person in it is the president, whom the member can write to. */
function joinedRecord(
  world: World,
  member: Member,
  { membership, branch }: Joined,
  origin: Point | undefined,
): JoinedBranchRecord {
  const record = organizationRecord(world, member, branch, origin)
  const { title, user_id, user_name, user_job, company_name, full_address } = record
  const distance = record.distance == null ? '' : Number(record.distance).toFixed(1)
  return {
    id: membership.id,
    branch_id: branch.id,
    title,
    user_id,
    user_name,
    user_job,
    company_name,
    full_address,
    status: 1,
    branch: { ...record, distance },
  }
}
