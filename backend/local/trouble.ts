import type { MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Backend, BackendEnv } from '../api/context'
import { bodyOf, textOf } from '../api/fields'
import { nextTrouble, type Trouble } from '../world/trouble'

export function troubleTools(front: Backend): void {
  /** Makes the next calls of a path wait or answer what the test wants. */
  front.post('/local/fail', async (c) => {
    const { path, times, ...trouble } = await bodyOf(c)
    c.var.world.troubles.push({ ...trouble, path: textOf(path), times: Number(times) || 1 })
    return c.json(c.var.world.troubles)
  })

  front.delete('/local/fail', (c) => {
    c.var.world.troubles.length = 0
    return c.json([])
  })
}

const envelopeOf = ({ code, message, data }: Trouble) => ({ code, message, data })

/** Gives calls the trouble that waits for them, in the words of who would have answered. */
export const meetTrouble =
  (answerOf: (trouble: Trouble) => object = envelopeOf): MiddlewareHandler<BackendEnv> =>
  async (c, next) => {
    const trouble = nextTrouble(c.var.world, c.req.path.replace('/front', ''))
    if (!trouble) return next()
    const { delay = 0, status, code, isAfterwards } = trouble
    if (isAfterwards) await next()
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay))
    if (status === undefined && code === undefined) return isAfterwards ? undefined : next()
    const answer = c.json(answerOf(trouble), (status ?? 200) as ContentfulStatusCode)
    if (!isAfterwards) return answer
    c.res = answer
  }
