import { createHash, randomUUID } from 'node:crypto'
import { appendFile, readFile, rm, writeFile } from 'node:fs/promises'
import { newFile } from './folder'

export interface StoredObject {
  path: string
  size: number
  type: string
  etag: string
}

/** A large object that is still arriving in parts. */
interface PartedUpload {
  key: string
  type: string
  parts: Map<number, Omit<StoredObject, 'type'>>
}

/** All but the last part must be at least this large. */
const smallestPart = 100 * 1024

/** What members have uploaded; the contents lie in files. */
export class ObjectStorage {
  readonly #objects = new Map<string, StoredObject>()
  readonly #uploads = new Map<string, PartedUpload>()

  get(key: string): StoredObject | undefined {
    return this.#objects.get(key)
  }

  async put(key: string, contents: Uint8Array, type: string): Promise<StoredObject> {
    const object = { ...(await keep(contents)), type }
    this.#objects.set(key, object)
    return object
  }

  startUpload(key: string, type: string): string {
    const uploadId = randomUUID()
    this.#uploads.set(uploadId, { key, type, parts: new Map() })
    return uploadId
  }

  upload(uploadId: string, key: string): PartedUpload | undefined {
    const upload = this.#uploads.get(uploadId)
    return upload?.key === key ? upload : undefined
  }

  /** A part that comes again takes the place of the one before. */
  async putPart({ parts }: PartedUpload, number: number, contents: Uint8Array): Promise<string> {
    const part = await keep(contents)
    parts.set(number, part)
    return part.etag
  }

  /** Joins the parts in the order given; answers false when the list doesn't fit what has arrived. */
  async completeUpload(
    uploadId: string,
    list: { number: number; etag: string }[],
  ): Promise<boolean> {
    const { key, type, parts } = this.#uploads.get(uploadId)!
    const chosen = list.map(({ number }) => parts.get(number))
    const isComplete = list.every(({ number, etag }, index) => {
      const part = chosen[index]
      const isRising = index === 0 || number > list[index - 1]!.number
      const isLast = index === list.length - 1
      return isRising && part?.etag === etag && (isLast || part.size >= smallestPart)
    })
    if (!list.length || !isComplete) return false

    const path = newFile()
    let size = 0
    for (const part of chosen) {
      await appendFile(path, await readFile(part!.path))
      size += part!.size
    }
    const etag = `"${createHash('md5').update(list.map((part) => part.etag).join()).digest('hex')}"`
    this.#objects.set(key, { path, size, type, etag })
    await this.cancelUpload(uploadId)
    return true
  }

  async cancelUpload(uploadId: string): Promise<void> {
    const parts = [...(this.#uploads.get(uploadId)?.parts.values() ?? [])]
    this.#uploads.delete(uploadId)
    await Promise.all(parts.map(({ path }) => rm(path, { force: true })))
  }
}

async function keep(contents: Uint8Array): Promise<Omit<StoredObject, 'type'>> {
  const path = newFile()
  await writeFile(path, contents)
  const etag = `"${createHash('md5').update(contents).digest('hex').toUpperCase()}"`
  return { path, size: contents.length, etag }
}
