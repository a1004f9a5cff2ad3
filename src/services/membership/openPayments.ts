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
}

/** Of what was paid online the server has heard by then. */
const longestWay = 30 * 60_000

const ownKey = () => `tv:open-payments:v1:${currentMemberId()}`
const read = (key: string) => storage.get<OpenPayment[]>(key, [])

function forget(key: string, payments: readonly OpenPayment[]): void {
  const isOther = ({ began }: OpenPayment) => payments.every((payment) => payment.began !== began)
  const others = read(key).filter(isOther)
  if (others.length) storage.set(key, others)
  else storage.remove(key)
}

/** To be called before money can leave. The answer is for payments that turn out not to have been made. */
export function notePayment(order_id: Id, pay_type?: PayType): () => void {
  const key = ownKey()
  const payment = { order_id, pay_type, began: Date.now() }
  try {
    storage.set(key, [...read(key), payment])
  } catch {
    // A full phone pays all the same.
  }
  return () => forget(key, [payment])
}

/** Asks about an order by the way in which it was last paid. */
export function readMembershipStatus(order_id: Id): Promise<string> {
  const tries = read(ownKey()).filter((payment) => String(payment.order_id) === String(order_id))
  return readPayStatus({ order_id, pay_type: tries.at(-1)?.pay_type })
}

/** Whether the member may have paid for a membership that they don't have yet. */
export async function isPaymentUnderWay(): Promise<boolean> {
  const key = ownKey()
  const payments = read(key)
  const areOver = await Promise.all(payments.map(isOver))
  const over = payments.filter((_, index) => areOver[index])
  if (over.length) forget(key, over)
  return over.length < payments.length
}

async function isOver({ order_id, pay_type, began }: OpenPayment): Promise<boolean> {
  if (pay_type && Date.now() - began > longestWay) return true
  const status = await readPayStatus({ order_id, pay_type }).catch((failure) => (isGone(failure) ? 'closed' : ''))
  return status === 'success' || status === 'closed'
}
