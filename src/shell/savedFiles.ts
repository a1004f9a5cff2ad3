import { storageFailure } from './storage'

/** Files that outlive the app's run lie in a database of the browser, which can be full or never answer. */

/** Stands for a file where only bytes can be stored, as in private tabs of iPhones; they lie beside it. */
interface FileInPieces {
  name: string
  type: string
  pieces: number
}

const longestWait = 5000
/** Bytes that every phone stores in a millisecond. */
const slowestWrite = 10_000
const pieceSize = 4 * 1024 * 1024

const pieceOf = (path: string, index: number) => `${path}/${index}`

export function readSavedFile(path: string): Promise<File | undefined> {
  return withDatabase(async (database) => {
    const read = <T>(key: string) => inStore<T>(database, 'readonly', (files) => files.get(key))
    const found = await read<File | FileInPieces | undefined>(path)
    if (!found || !('pieces' in found)) return found
    const pieces: Blob[] = []
    // Each piece leaves the app's memory as it becomes a blob.
    for (let index = 0; index < found.pieces; index++) {
      pieces.push(new Blob([await read<ArrayBuffer>(pieceOf(path, index))]))
    }
    return new File(pieces, found.name, { type: found.type })
  })
}

/** Leaves nothing behind when it fails. */
export async function writeSavedFile(path: string, file: File): Promise<void> {
  try {
    await withDatabase((database) => write(database, path, file))
  } catch (error) {
    void removeSavedFile(path).catch(() => {})
    throw error
  }
}

async function write(database: IDBDatabase, path: string, file: File): Promise<void> {
  const put = (value: unknown, key: string, size = 0) =>
    inStore<void>(database, 'readwrite', (files) => files.put(value, key), size)
  try {
    return await put(file, path, file.size)
  } catch (error) {
    // Such a database takes no bytes either.
    if (['QuotaExceededError', 'TimeoutError'].includes((error as Error).name)) throw error
  }
  const pieces = Math.ceil(file.size / pieceSize)
  for (let index = 0; index < pieces; index++) {
    const piece = file.slice(index * pieceSize, (index + 1) * pieceSize)
    await put(await piece.arrayBuffer(), pieceOf(path, index), piece.size)
  }
  await put({ name: file.name, type: file.type, pieces } satisfies FileInPieces, path)
}

/** One that is gone already does no harm. */
export async function removeSavedFile(path: string): Promise<void> {
  const withPieces = IDBKeyRange.bound(path, pieceOf(path, Infinity))
  await withDatabase((database) => inStore(database, 'readwrite', (files) => files.delete(withPieces)))
}

async function withDatabase<T>(use: (database: IDBDatabase) => Promise<T>): Promise<T> {
  try {
    const database = await openDatabase()
    return await use(database).finally(() => database.close())
  } catch (cause) {
    throw storageFailure('file', cause)
  }
}

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('files')
    request.onupgradeneeded = () => request.result.createObjectStore('files')
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
    setTimeout(() => reject(silence()), longestWait)
  })
}

function inStore<T>(
  database: IDBDatabase,
  mode: IDBTransactionMode,
  use: (files: IDBObjectStore) => IDBRequest,
  size = 0,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction('files', mode)
    const request = use(transaction.objectStore('files'))
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(transaction.error)
    setTimeout(() => reject(silence()), longestWait + size / slowestWrite)
  })
}

function silence(): DOMException {
  return new DOMException('the database does not answer', 'TimeoutError')
}
