/*
 * Keeps the latest tracking records of members and guests in one list in the world.
 */
import { answer, sessionOf, type Backend, type Call } from './context'
import { bodyOf, type Fields } from './fields'

const keptRecords = 500

export function trackingApi(front: Backend): void {
  // `user_id` comes after the spread, so the session decides it even if the body names another.
  front.post('/user/data', async (c) =>
    keep(c, { ...(await bodyOf(c)), user_id: sessionOf(c)?.member_id ?? null }),
  )
  front.post('/tourist/data', async (c) => keep(c, await bodyOf(c)))
}

function keep(c: Call, record: Fields) {
  const { tracking } = c.var.world
  tracking.push(record)
  // Each call adds one record, so dropping one is enough: the 501st pushes out the oldest.
  if (tracking.length > keptRecords) tracking.shift()
  return answer(c)
}
