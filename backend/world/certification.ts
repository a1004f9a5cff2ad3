import { Refusal } from '../refusal'
import { rewardVouching } from './medals'
import { isCertified, isProfileComplete, type Member } from './member'
import { timeText } from './time'
import type { World } from './world'

interface Proof {
  company_cert_img: string[]
  company_person_img: string[]
  person_card_img: string[]
}

export interface Certification extends Proof {
  /** 0 applied, 1 under review, 2 approved, 3 answered by a reviewer, 4 disabled for this member. */
  status: 0 | 1 | 2 | 3 | 4
  /** 1 vouched for by another member, 2 by uploaded proof. */
  cert_type: 1 | 2
  /** 1 when the reviewer's answer is that the member has to apply anew. */
  is_notice: 0 | 1
  audit_desc: string
  /** The member who vouched. */
  cert_user_id?: number
  approved_at: string
  /** Proof from earlier versions of the app, which didn't ask what it shows. */
  credential: string[]
}

export const newCertification: Certification = {
  status: 0,
  cert_type: 1,
  is_notice: 0,
  audit_desc: '',
  approved_at: '',
  company_cert_img: [],
  company_person_img: [],
  person_card_img: [],
  credential: [],
}

/** Whether others can vouch: only for those who have asked for it. */
export const awaitsReferrer = ({ certification }: Member) =>
  certification?.status === 0 && certification.cert_type === 1

export function applyThroughReferrer(member: Member): void {
  checkApplicant(member)
  // Proof that was turned down would look as if it were under review again.
  if (member.certification?.status === 3) member.certification = undefined
  apply(member, { status: 0, cert_type: 1 })
}

export function applyByProof(member: Member, proof: Proof): void {
  checkApplicant(member)
  if (!Object.values(proof).some((pictures) => pictures.length)) throw new Refusal('请上传证明资料')
  apply(member, { status: 1, cert_type: 2, ...proof })
}

function checkApplicant(member: Member): void {
  if (isCertified(member)) throw new Refusal('您已通过身份认证')
  if (member.certification?.status === 4) throw new Refusal('身份认证已被禁用，请联系客服')
  if (!isProfileComplete(member)) throw new Refusal('请先完善个人资料')
}

function apply(member: Member, application: Partial<Certification>): void {
  const answer = { is_notice: 0, audit_desc: '', cert_user_id: undefined } as const
  member.certification = { ...newCertification, ...member.certification, ...answer, ...application }
}

export function vouch(world: World, referrer: Member, applicant: Member): void {
  if (referrer.id === applicant.id) throw new Refusal('不能为自己证明')
  if (!isCertified(referrer)) throw new Refusal('您还未通过身份认证，不能为他人证明')
  if (isCertified(applicant)) throw new Refusal('对方已通过身份认证')
  if (!awaitsReferrer(applicant)) throw new Refusal('对方没有待证明的认证申请')
  apply(applicant, {
    status: 2,
    cert_type: 1,
    cert_user_id: referrer.id,
    approved_at: timeText(world.now()),
  })
  rewardVouching(world, referrer)
}

/** Who is certified thanks to the member, the newest first. */
export function vouchedFor(world: World, { id }: Member): Member[] {
  const approvedAt = ({ certification }: Member) => certification?.approved_at ?? ''
  return world.members
    .where((member) => isCertified(member) && member.certification?.cert_user_id === id)
    .sort((one, other) => approvedAt(other).localeCompare(approvedAt(one)))
}

/** What a reviewer can decide, also about members who were approved before. */
const decisions = {
  approve: { status: 2, is_notice: 0 },
  refuse: { status: 3, is_notice: 1 },
  disable: { status: 4, is_notice: 0 },
} as const

export function review(world: World, member: Member, decision: string, reason: string): void {
  if (!member.certification) throw new Refusal('该会员没有申请认证')
  if (!Object.hasOwn(decisions, decision)) {
    throw new Refusal(`决定只能是 ${Object.keys(decisions).join('、')}`)
  }
  const answer = decisions[decision as keyof typeof decisions]
  const approved_at = answer.status === 2 ? timeText(world.now()) : ''
  member.certification = { ...member.certification, ...answer, audit_desc: reason, approved_at }
}
