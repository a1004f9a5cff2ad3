/*
 * Tells the app about the newest release and streams its package. Both routes read
 * `world.release`, so without a release the first answers with null and the second with 404.
 */
import { stream } from 'hono/streaming'
import { packageOf } from '../world/release'
import { answer, type Backend } from './context'

export function releasesApi(front: Backend): void {
  front.get('/config/app/link', (c) => answer(c, c.var.world.release))
}

const partSize = 128 * 1024

/** The packages of the newest version. They come slowly enough to see how the app waits. */
export function releasePackages(app: Backend): void {
  app.get('/storage/:host/packages/*', (c) => {
    const { release } = c.var.world
    if (!release) return c.notFound()
    const contents = packageOf(release)
    c.header('content-length', String(contents.length))
    c.header('content-type', 'application/octet-stream')
    return stream(c, async (response) => {
      // A package of 1 MiB takes eight parts and about 400 ms. `subarray` stops at the end of the
      // contents, so the last part may be shorter.
      for (let start = 0; start < contents.length; start += partSize) {
        await response.write(contents.subarray(start, start + partSize))
        await response.sleep(50)
      }
    })
  })
}
