import { randomUUID } from 'node:crypto'
import { answer, memberOf, type Backend } from './context'

/** Members' business cards. */
export function cardsApi(front: Backend): void {
  front.post('/user/independent-card/share/create', (c) => {
    const share_code = randomUUID().slice(0, 8)
    c.var.world.cardShares.set(share_code, memberOf(c).id)
    return answer(c, { share_code })
  })
}
