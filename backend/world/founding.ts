import { Refusal } from '../refusal'
import type { Member } from './member'
import { tellFounding } from './news'
import { addMember, offices, type Organization } from './organization'
import { later } from './schedule'
import { day, second, timeText } from './time'
import type { World } from './world'

/** What somebody writes to found a branch or a chamber. */
export type FoundingForm = Omit<
  Organization,
  'id' | 'join_explain' | 'president_desc' | 'president_id' | 'begin_at' | 'end_at' | 'status'
>

const timeToReview = 5 * second
export const termOfOffice = 3 * 365 * day

/** The platform accepts it by itself, unless somebody decides before. */
export function applyToFound(world: World, member: Member, form: FoundingForm): void {
  const isOwn = ({ kind, president_id, status }: Organization) =>
    kind === form.kind && president_id === member.id && status !== 2
  const own = world.organizations.find(isOwn)
  if (own) throw new Refusal(own.status ? `您已经是${own.title}的会长` : '您的申请正在审核中，请耐心等候')
  const organization = world.organizations.add({
    ...form,
    join_explain: '',
    president_desc: '',
    president_id: member.id,
    begin_at: '',
    end_at: '',
    status: 0,
  })
  later(world, timeToReview, () => {
    const isWaiting = world.organizations.get(organization.id)?.status === 0
    if (isWaiting) decideFounding(world, organization, true, '')
  })
}

export function decideFounding(world: World, organization: Organization, isAccepted: boolean, reason: string): void {
  if (organization.status !== 0) throw new Refusal('该申请已处理')
  organization.status = isAccepted ? 1 : 2
  if (isAccepted) {
    organization.begin_at = timeText(world.now())
    organization.end_at = timeText(world.now() + termOfOffice)
    if (organization.president_id) addMember(world, organization, organization.president_id, offices[0])
  }
  tellFounding(world, organization, reason)
}
