/*
 * Serves stored files to the app: pictures drawn on demand, sample videos and whatever has been
 * uploaded. The `x-oss-process` parameter can turn a video into a still picture or have a picture
 * resized. Requests pass through the shared middleware first, then reach the narrow seed routes
 * and at last the one that takes any key. Videos and uploads go out through `contents`, which also
 * answers requests for a range.
 */
import { createReadStream } from 'node:fs'
import { Readable } from 'node:stream'
import { cors } from 'hono/cors'
import { etag } from 'hono/etag'
import { meetTrouble } from '../local/trouble'
import { drawPicture, type Picture } from '../pictures'
import { resized, resizedFrame } from '../pictures/pixels'
import type { StoredObject } from '../storage/objects'
import { findVideo } from '../videos'
import { drawFrame } from '../videos/frame'
import { drawPoster } from '../world/seed/posters'
import type { Backend, Call } from './context'
import { storageWrites } from './storageWrites'

/** The object storage, under `/storage/<its host>/<key>`. */
export function storageApi(app: Backend): void {
  const readable = cors({ origin: '*', exposeHeaders: ['etag', 'x-oss-request-id'] })
  // The request id is set after `next`, when the answer exists, so that it also stands on a 404.
  app.use('/storage/*', readable, etag(), async (c, next) => {
    await next()
    c.header('x-oss-request-id', c.var.requestId)
  })
  // Stands behind the middleware for headers, so what it answers still passes through that on the
  // way out.
  app.use('/storage/*', meetTrouble())

  // Posters are tried before ordinary pictures, so a name known to both gives the poster.
  app.get('/storage/:host/seed/:name{.+\\.png}', async (c) => {
    const name = c.req.param('name').replace('.png', '')
    const picture = drawPoster(name) ?? drawPicture(name)
    if (!picture) return c.notFound()
    return pictureAnswer(await resized(name, picture, c.req.query('x-oss-process')))
  })

  app.get('/storage/:host/seed/videos/:name{.+\\.mp4}', async (c) => {
    const process = c.req.query('x-oss-process') ?? ''
    // A snapshot is made from the `webp` file beside the video, not from the `mp4` itself, so a
    // sample needs both files.
    const wantsFrame = process.startsWith('video/snapshot')
    const file = findVideo(c.req.param('name').replace('.mp4', ''), wantsFrame ? 'webp' : 'mp4')
    if (!file) return c.notFound()
    return wantsFrame ? pictureAnswer(await resizedFrame(file.path, process)) : contents(c, file)
  })

  // Has to come after the seed routes, since `.+` takes any key, slashes included, and would
  // answer for them with 404.
  app.get('/storage/:host/:key{.+}', async (c) => {
    const object = c.var.world.storage.get(c.req.param('key'))
    if (!object) return c.notFound()
    // It comes from the app's own address, where a page that somebody uploaded would read what the app keeps.
    c.header('content-security-policy', 'sandbox')
    const process = c.req.query('x-oss-process') ?? ''
    if (!process.startsWith('video/snapshot')) return contents(c, object)
    return c.body(await drawFrame(object.path), 200, { 'content-type': 'image/svg+xml' })
  })
  storageWrites(app)
}

const pictureAnswer = ({ type, body }: Picture) =>
  new Response(body as BodyInit, { headers: { 'content-type': type } })

/** Players ask for pieces of a video. */
function contents(c: Call, { path, size, type, etag }: StoredObject): Response {
  const headers = { 'content-type': type, 'accept-ranges': 'bytes', etag }
  // For a file of 1000 bytes, `bytes=0-99` gives 100 bytes with status 206, and `bytes=900-` gives
  // 900 to 999. An end past the file is cut to its last byte, while `bytes=2000-` starts beyond it
  // and gets 416. Any other form, such as `bytes=-500` or several ranges, does not match and
  // brings the whole file with 200.
  const [, first = '', last = ''] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
  const start = Number(first)
  const end = last ? Math.min(Number(last), size - 1) : size - 1
  if (start > end) return c.body(null, 416, { 'content-range': `bytes */${size}` })
  const body = Readable.toWeb(createReadStream(path, { start, end })) as ReadableStream
  const length = { 'content-length': String(end - start + 1) }
  if (!first) return c.body(body, 200, { ...headers, ...length })
  return c.body(body, 206, { ...headers, ...length, 'content-range': `bytes ${start}-${end}/${size}` })
}
