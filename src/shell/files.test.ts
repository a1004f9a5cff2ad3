// @vitest-environment node
import 'fake-indexeddb/auto'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'

/** The phone's files after a start of the app: nothing is known but what was saved. */
async function startApp() {
  // Dropping the module cache empties the maps that `files.ts` keeps in memory, while IndexedDB
  // keeps its contents, just as after a restart.
  vi.resetModules()
  return import('./files')
}

const megabyte = 1024 * 1024
const storedKeys = () =>
  new Promise<IDBValidKey[]>((resolve) => {
    indexedDB.open('files').onsuccess = ({ target }) => {
      const database = (target as IDBOpenDBRequest).result
      const keys = database.transaction('files').objectStore('files').getAllKeys()
      keys.onsuccess = () => resolve(keys.result)
      // Closing waits for running transactions, so the request for the keys still gets its answer.
      database.close()
    }
  })

/**
 * Taken before a spy replaces it, or the mock below would call itself without end.
 */
const put = IDBObjectStore.prototype.put
/** Fails as the browser does for what it can't store. */
function refuse(name: string, isRefused: (value: unknown) => boolean) {
  // A plain function, since `this` must be the store on which `put` was called.
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (isRefused(value)) throw new DOMException('refused', name)
    return put.call(this, value, key)
  })
}

describe('where only bytes can be stored, as in private tabs', () => {
  beforeEach(() => refuse('UnknownError', (value) => value instanceof Blob))

  it('saves a file piece by piece and gives it back whole', async () => {
    // Numbers are cut to whole ones, so the first megabyte holds zeros, the next ones, up to 8 in
    // the ninth. Pieces that were lost or swapped would change the bytes.
    const contents = new Uint8Array(9 * megabyte).map((_, index) => index / megabyte)
    const read = vi.spyOn(Blob.prototype, 'arrayBuffer')
    const first = await startApp()
    const saved = await first.saveFile(first.registerFile(new File([contents], 'a.mov', { type: 'video/mp4' })))
    // `contexts` holds the blob of each read. The sizes are taken here because comparing the
    // contents below reads the whole file through the same spy.
    const sizes = (read.mock.contexts as Blob[]).map(({ size }) => size)
    expect(Math.max(...sizes)).toBe(4 * megabyte)

    // After this second start the file can come only from the database.
    const { readFile, removeFile } = await startApp()
    const file = await readFile(saved)
    expect([file.name, file.type]).toEqual(['a.mov', 'video/mp4'])
    expect(Buffer.from(await file.arrayBuffer()).equals(contents)).toBe(true)
    await removeFile(saved)
    expect(await storedKeys()).toEqual([])
  })
})

it('says in Chinese that the phone is full, and leaves nothing behind', async () => {
  // Bytes are refused too, so storing in pieces is no way out.
  refuse('QuotaExceededError', () => true)
  const { registerFile, saveFile } = await startApp()
  await expect(saveFile(registerFile(new File(['a'], 'a.png')))).rejects.toThrow('手机存储空间不足，请清理后重试')
  expect(await storedKeys()).toEqual([])
})

describe('a database that never answers', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout'] }))
  afterEach(() => void vi.useRealTimers())

  const silentStore = { put() {}, get() {}, delete() {} }
  const silentDatabase = { transaction: () => ({ objectStore: () => silentStore }), close() {} }

  // The first case never reports that the database is open; the second does, and then every
  // request in it stays unanswered.
  it.each([
    ['when it is opened', () => {}],
    ['when it is asked', (request: { onsuccess(): void }) => request.onsuccess()],
  ])('%s holds nobody up for long', async (_, answer) => {
    vi.spyOn(indexedDB, 'open').mockImplementation(() => {
      const request = { result: silentDatabase, onsuccess() {} }
      // A microtask later the caller has set its own `onsuccess`; called at once, the empty one
      // would run.
      queueMicrotask(() => answer(request))
      return request as unknown as IDBOpenDBRequest
    })
    const { readFile, registerFile, removeFile, saveFile } = await startApp()
    const picked = registerFile(new File(['a'], 'a.png'))
    // All three start before the clock moves, so one advance has to end them all.
    const waiting = Promise.allSettled([saveFile(picked), readFile('_doc/a'), removeFile('_doc/a')])
    await vi.advanceTimersByTimeAsync(6000)
    // A call that succeeded would give false here and fail the comparison.
    expect((await waiting).map((outcome) => 'reason' in outcome && outcome.reason.message)).toEqual(
      Array(3).fill('手机存储暂时无法使用'),
    )
  })
})
