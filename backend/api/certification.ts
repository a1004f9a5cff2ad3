import {
  applyByProof,
  applyThroughReferrer,
  awaitsReferrer,
  vouch,
  vouchedFor,
} from '../world/certification'
import { isFoundBy, type Member } from '../world/member'
import { tellCertification } from '../world/news'
import { answer, memberOf, memberWithId, reachableMember, type Backend } from './context'
import { bodyOf, idIn, pageOf, textsOf } from './fields'
import { badgesOf, referralRecord } from './records/member'

const expectations = [
  '1. 企业主、合伙人、高管或独立执业的专业人士；',
  '2. 姓名、公司和职务真实，您本人认识对方；',
  '3. 诚信经营，愿意在平台分享资源、帮助他人；',
  '4. 不发布虚假信息，不骚扰其他会员。',
].join('\n')

export function certificationApi(front: Backend): void {
  front.get('/user/prove/detail', (c) => {
    const { id, certification } = memberOf(c)
    return answer(c, certification ? { user_id: id, ...certification } : null)
  })

  front.post('/user/prove/apply', async (c) => {
    const member = memberOf(c)
    const { cert_type, ...proof } = await bodyOf(c)
    if (Number(cert_type) === 2) {
      applyByProof(member, {
        company_cert_img: textsOf(proof.company_cert_img),
        company_person_img: textsOf(proof.company_person_img),
        person_card_img: textsOf(proof.person_card_img),
      })
    } else applyThroughReferrer(member)
    return answer(c, null, '提交成功')
  })

  vouchingCalls(front)
}

function vouchingCalls(front: Backend): void {
  /** Guests may read it too: they come from a shared link. */
  front.get('/user/prove/auth/info', (c) =>
    answer(c, publicRecord(memberWithId(c, idIn(c.req.query('user_id'))))),
  )

  front.post('/user/prove/for', async (c) => {
    const referrer = memberOf(c)
    const applicant = reachableMember(c, (await bodyOf(c)).user_id)
    vouch(c.var.world, referrer, applicant)
    tellCertification(c.var.world, applicant)
    return answer(c, null, '引荐成功')
  })

  /** Whom the member has vouched for. */
  front.get('/user/prove/list', (c) => {
    const wanted = c.req.query('name') ?? ''
    const members = vouchedFor(c.var.world, memberOf(c)).filter((member) => isFoundBy(member, wanted))
    return answer(c, pageOf(c, members, referralRecord))
  })
}

const publicRecord = (member: Member) => ({
  id: member.id,
  name: member.name,
  icon: member.icon,
  user_desc: expectations,
  company: { company_name: member.company.company_name, job_name: member.company.job_name },
  // 0 tells that others can vouch: those who sent proof wait for a reviewer.
  auth_info: member.certification
    ? { status: awaitsReferrer(member) ? 0 : member.certification.status || 1 }
    : null,
  ...badgesOf(member),
})
