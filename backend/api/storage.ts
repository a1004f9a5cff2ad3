import { cors } from 'hono/cors'
import { etag } from 'hono/etag'
import { drawPicture } from '../pictures'
import { drawMedal } from '../world/medals'
import type { Backend } from './context'

/** The object storage, under `/storage/<its host>/<key>`; processing parameters are ignored. */
export function storageApi(app: Backend): void {
  const readable = cors({ origin: '*', exposeHeaders: ['etag', 'x-oss-request-id'] })
  app.use('/storage/*', readable, etag(), async (c, next) => {
    await next()
    c.header('x-oss-request-id', c.var.requestId)
  })

  app.get('/storage/:host/seed/:name{.+\\.png}', (c) => {
    const name = c.req.param('name').replace('.png', '')
    const picture = drawMedal(name) ?? drawPicture(name)
    if (!picture) return c.notFound()
    return new Response(picture.body as BodyInit, { headers: { 'content-type': picture.type } })
  })
}
