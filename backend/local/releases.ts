import type { Backend } from '../api/context'
import { bodyOf } from '../api/fields'
import { releaseWith } from '../world/release'

/**
 * Publishes a new version of the app, to try what members see of it. An empty record is one that they may put
 * off; `{"update_type": 1}` leaves them no choice, `{"link": "itms-apps://…"}` leads to a store.
 */
export function releaseTools(front: Backend): void {
  front.post('/local/update', async (c) => {
    c.var.world.release = releaseWith(c.var.world, await bodyOf(c))
    return c.json(c.var.world.release)
  })

  front.delete('/local/update', (c) => {
    c.var.world.release = null
    return c.json(null)
  })
}
