import { newCertification, type Certification } from '../certification'
import type { World } from '../world'

type Pictures = { licence: string; sign: string; card: string }

/** How far members have come with their certification who are not approved. */
const states = {
  /** Looks for somebody to vouch. */
  waiting: () => ({}),
  /** Has sent proof that nobody has looked at yet. */
  unread: ({ licence, card }: Pictures) => ({
    cert_type: 2,
    company_cert_img: [licence],
    person_card_img: [card],
  }),
  review: ({ licence, sign, card }: Pictures) => ({
    status: 1,
    cert_type: 2,
    company_cert_img: [licence],
    company_person_img: [sign],
    person_card_img: [card],
  }),
  earlierProof: ({ licence, card }: Pictures) => ({
    status: 1,
    cert_type: 2,
    credential: [licence, card],
  }),
  processed: () => ({ status: 3, audit_desc: '已按营业执照更正您的公司名称，如有变化请重新提交材料。' }),
  withdrawn: ({ licence }: Pictures) => ({
    status: 3,
    cert_type: 2,
    is_notice: 1,
    audit_desc: '营业执照照片不清晰，请重新上传。',
    company_cert_img: [licence],
  }),
  disabled: () => ({ status: 4, audit_desc: '多次提交他人的证件。' }),
} satisfies Record<string, (proof: Pictures) => Partial<Certification>>

/** "none" has never applied. */
export type CertificationState = keyof typeof states | 'none'

export function certificationIn(world: World, state: CertificationState): Certification | undefined {
  if (state === 'none') return undefined
  const proof = {
    licence: world.pictureUrl('proof/1'),
    sign: world.pictureUrl('proof/2'),
    card: world.pictureUrl('proof/3'),
  }
  return { ...newCertification, ...states[state](proof) }
}
