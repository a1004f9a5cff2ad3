import type { PayType } from '@/services/activities/api'
import { readPayStatus } from '@/services/activities/payStatus'
import { currentMemberId } from '@/services/profile/memberId'
import { isGone } from '@/services/request/lostAnswer'
import { storage } from '@/services/storage'
import type { Id } from '@/services/values/fields'

/**
 * Payments for memberships that were begun on this phone and may still arrive: no call lists orders. They outlast a
 * sign-out, as the money does.
 */
interface OpenPayment {
  order_id: Id
  /** Missing for a transfer, which people review. */
  pay_type?: PayType
  /** Milliseconds of the phone's clock. */
  began: number
  /** The phone was told that it was not made. Who went back from the payment app can have paid all the same. */
  isDoubtful?: true
}

/** Milliseconds after which an online payment that the server hasn't heard of was never made. */
const longestWay = 30 * 60_000

const ownKey = () => `tv:open-payments:v1:${currentMemberId()}`
const read = (key: string) => storage.get<OpenPayment[]>(key, [])

/** Puts others in the place of these payments. */
function replace(key: string, payments: readonly OpenPayment[], by: readonly OpenPayment[] = []): void {
  const isOther = ({ began }: OpenPayment) => payments.every((payment) => payment.began !== began)
  const kept = [...read(key).filter(isOther), ...by]
  try {
    if (kept.length) storage.set(key, kept)
    else storage.remove(key)
  } catch {
    // Without room on the phone for this note, the member pays all the same.
  }
}

/** To be called before money can leave. The answer is for payments of which the phone is told that they failed. */
export function notePayment(order_id: Id, pay_type?: PayType): () => void {
  const key = ownKey()
  const payment = { order_id, pay_type, began: Date.now() }
  replace(key, [], [payment])
  return () => replace(key, [payment], [{ ...payment, isDoubtful: true }])
}

/** Asks about an order by the way in which it was last paid. */
export function readMembershipStatus(order_id: Id): Promise<string> {
  const tries = read(ownKey()).filter((payment) => String(payment.order_id) === String(order_id))
  return readPayStatus({ order_id, pay_type: tries.at(-1)?.pay_type })
}

/** What may still come of payments for a membership that the member doesn't have yet; nothing without any. */
export async function openPayment(): Promise<'expected' | 'doubtful' | undefined> {
  const key = ownKey()
  const payments = read(key)
  const areOver = await Promise.all(payments.map(isOver))
  const over = payments.filter((_, index) => areOver[index])
  if (over.length) replace(key, over)
  const open = payments.filter((_, index) => !areOver[index])
  if (open.some(({ isDoubtful }) => !isDoubtful)) return 'expected'
  return open.length ? 'doubtful' : undefined
}

async function isOver({ order_id, pay_type, began, isDoubtful }: OpenPayment): Promise<boolean> {
  if ((pay_type || isDoubtful) && Date.now() - began > longestWay) return true
  const status = await readPayStatus({ order_id, pay_type }).catch((failure) => (isGone(failure) ? 'closed' : ''))
  return status === 'success' || status === 'closed'
}
