import { stream } from 'hono/streaming'
import { packageOf, releaseWith } from '../world/release'
import { answer, type Backend } from './context'
import { bodyOf } from './fields'

export function releasesApi(front: Backend): void {
  front.get('/config/app/link', (c) => answer(c, c.var.world.release))
}

/**
 * Publishes a new version of the app, to try what members see of it. An empty record is one that they may put
 * off; `{"update_type": 1}` leaves them no choice, `{"link": "itms-apps://…"}` leads to a store.
 */
export function localReleases(front: Backend): void {
  front.post('/local/update', async (c) => {
    c.var.world.release = releaseWith(c.var.world, await bodyOf(c))
    return c.json(c.var.world.release)
  })

  front.delete('/local/update', (c) => {
    c.var.world.release = null
    return c.json(null)
  })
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
      for (let start = 0; start < contents.length; start += partSize) {
        await response.write(contents.subarray(start, start + partSize))
        await response.sleep(50)
      }
    })
  })
}
