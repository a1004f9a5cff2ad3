/*
 * Lets a request pass only if its `sign` header fits its timestamp and the shared key, and if that
 * timestamp is near the world's clock. The signature covers the timestamp alone, not the path or
 * the body.
 */
import { createHash } from 'node:crypto'
import type { MiddlewareHandler } from 'hono'
import { Refusal } from '../refusal'
import { minute } from '../world/time'
import type { BackendEnv } from './context'

const tolerance = 5 * minute

export const signatureOf = (timestamp: number | string, signingKey: string): string =>
  createHash('md5').update(`timestamp=${timestamp}&key=${signingKey}`).digest('hex').toUpperCase()

export const checkSignature =
  (signingKey: string): MiddlewareHandler<BackendEnv> =>
  async (c, next) => {
    const timestamp = c.req.header('timestamp') ?? ''
    // The header counts seconds and the clock milliseconds. A phone that runs ahead is treated
    // like one that runs behind.
    const age = Math.abs(c.var.world.now() - Number(timestamp) * 1000)
    if (c.req.header('sign') !== signatureOf(timestamp, signingKey)) {
      throw new Refusal('请求签名错误')
    }
    // Written as a negation so that a timestamp that is not a number is refused too: its age is
    // NaN, and no comparison with NaN holds.
    if (!(age <= tolerance)) throw new Refusal('请求已过期，请检查手机时间')
    await next()
  }
