// @vitest-environment node
import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

// Goes through the whole life of a release: nothing on offer, then published, then withdrawn, with
// null at both ends.
it('offers a version that was published, with a package that fits its digest', async () => {
  const { app, guest } = startBackend()
  expect((await guest.get('/config/app/link?system=android')).data).toBeNull()

  await guest.post('/local/update', { version: 500, update_type: 1 })
  const { data } = await guest.get('/config/app/link?system=android')
  expect(data).toMatchObject({ version: 500, update_type: 1 })

  const { host, pathname } = new URL(data.link)
  const contents = await (await app.request(`/storage/${host}${pathname}`)).arrayBuffer()
  expect(createHash('sha256').update(Buffer.from(contents)).digest('hex')).toBe(data.digest)

  await guest.delete('/local/update')
  expect((await guest.get('/config/app/link')).data).toBeNull()
})
