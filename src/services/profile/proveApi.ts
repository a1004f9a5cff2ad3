import { fileNames } from '@/services/feed/ownRecords'
import type { AvatarUser, CompanyRecord, PersonRecord } from '@/services/people/records'
import { requestClient } from '@/services/request/client'
import { findRow } from '@/services/request/findRow'
import { unlessDone } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import { fieldsOf, firstPresent, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { currentMemberId } from './memberId'
import { userApi, type CertificationDetail } from './userApi'

/** What anybody may read about a member who asks others to vouch. */
export type AuthInfo = AvatarUser &
  Fields<{
    id: Id
    name: string
    icon: string
    /** What is expected of certified members. */
    user_desc: string
    company: Pick<CompanyRecord, 'company_name' | 'job_name'>
    /** 0 while somebody can still vouch. Missing without an application. */
    auth_info: Fields<{ status: Numeric }>
  }>

/** What a picture of the proof shows. */
export type ProofKind = keyof CertificationDetail &
  ('company_person_img' | 'person_card_img' | 'company_cert_img')

/** Somebody whom the member has vouched for. */
export type ReferralRecord = PersonRecord & Fields<{ user: PersonRecord }>

export type ReferralQuery = { page: number; limit: number; user_id: Id; name: string }

export type ProofUpload = { cert_type: 2 } & Partial<Record<ProofKind, string[]>>

type Application = { cert_type: 1 } | ProofUpload

/** Each picture has an address of its own. */
async function hasApplied({ cert_type, ...proof }: Application): Promise<boolean> {
  const detail = fieldsOf((await userApi.certification()).data)
  return (
    Number(detail.cert_type) === cert_type &&
    ['0', '1'].includes(toText(detail.status)) &&
    Object.entries(proof).every(([kind, pictures]) => fileNames(detail[kind]) === fileNames(pictures))
  )
}

const proveList = (query: ReferralQuery) =>
  requestClient.get<ServerPage<ReferralRecord>>('/user/prove/list', query)

async function hasVouchedFor(applicant: Id): Promise<boolean> {
  const own = { user_id: currentMemberId(), name: '' }
  const isMeant = ({ user_id, user }: ReferralRecord) =>
    toText(firstPresent(user_id, user?.id)) === toText(applicant)
  return (await findRow((page) => proveList({ ...own, ...page }), isMeant)) !== undefined
}

/** Members are certified through a referrer, who vouches for them, or by proof that a reviewer looks at. */
export const proveApi = {
  apply: (application: Application) =>
    requestClient
      .post('/user/prove/apply', application)
      .catch((error) => unlessDone(error, () => hasApplied(application))),
  detail: userApi.certification,
  /** The id is encoded as in shared links. */
  authInfo: (user_id: string) =>
    requestClient.get<AuthInfo | null>('/user/prove/auth/info', { user_id }),
  proveFor: (user_id: Id) =>
    requestClient
      .post('/user/prove/for', { user_id })
      .catch((error) => unlessDone(error, () => hasVouchedFor(user_id))),
  /** Whom the member has vouched for. */
  proveList,
}
