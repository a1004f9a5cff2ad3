import { ShellError } from './errors'
import { servedUrl } from './media/served'

/**
 * The phone's files. One that was just picked or made has a "blob:" address, which ends with the app's run;
 * a saved one has a path that begins "_doc/" and stays. The last segment of either belongs to no other file.
 */
const savedFolder = '_doc/'

const temporary = new Map<string, File>()
/** The addresses under which saved files are shown during this run. */
const shown = new Map<string, Promise<string>>()

function isSaved(path: string): boolean {
  return path.startsWith(savedFolder)
}

/** Gives a file that was picked or made an address. */
export function registerFile(file: File): string {
  const path = URL.createObjectURL(file)
  temporary.set(path, file)
  return path
}

/** The file with its name, type and size; its contents are read only when somebody asks for them. */
export async function readFile(path: string): Promise<File> {
  const file = isSaved(path) ? await inStore<File>('readonly', (files) => files.get(path)) : undefined
  const found = file ?? temporary.get(path)
  if (!found) throw new ShellError(`readFile:fail no such file ${path}`, '文件不存在或已被删除')
  return found
}

/** Fewer bytes than asked for come back where the file ends. */
export async function readFileBytes(
  path: string,
  offset: number,
  length: number,
): Promise<Uint8Array<ArrayBuffer>> {
  const file = await readFile(path)
  return new Uint8Array(await file.slice(offset, offset + length).arrayBuffer())
}

/** Keeps a copy that outlives the app's run, and answers its path. */
export async function saveFile(path: string): Promise<string> {
  const file = await readFile(path)
  const [ending = ''] = /\.\w+$/.exec(file.name) ?? []
  const saved = `${savedFolder}${randomName()}${ending}`
  await inStore('readwrite', (files) => files.put(file, saved))
  return saved
}

/** Removes a saved file, or forgets a temporary one. One that is gone already does no harm. */
export async function removeFile(path: string): Promise<void> {
  const address = isSaved(path) ? await shown.get(path) : path
  if (address) URL.revokeObjectURL(address)
  shown.delete(path)
  temporary.delete(path)
  if (isSaved(path)) await inStore('readwrite', (files) => files.delete(path))
}

/**
 * The address by which the browser finds a picture, a video or a file, wherever it lies. A saved file that is
 * gone keeps its path, which leads nowhere: whoever loads it sees the failure.
 */
export function showableUrl(path: string): string | Promise<string> {
  if (!isSaved(path)) return servedUrl(path)
  const known = shown.get(path)
  if (known) return known
  const address = readFile(path).then(
    (file) => URL.createObjectURL(file),
    () => path,
  )
  shown.set(path, address)
  return address
}

/** `crypto.randomUUID` is missing on pages that came without https. */
function randomName(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  return [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('')
}

async function inStore<T>(
  mode: IDBTransactionMode,
  use: (files: IDBObjectStore) => IDBRequest,
): Promise<T> {
  const database = await openDatabase()
  try {
    return await new Promise<T>((resolve, reject) => {
      const transaction = database.transaction('files', mode)
      const request = use(transaction.objectStore('files'))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(failure(transaction.error))
    })
  } finally {
    database.close()
  }
}

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('files')
    request.onupgradeneeded = () => request.result.createObjectStore('files')
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(failure(request.error))
  })
}

function failure(cause: DOMException | null): ShellError {
  return new ShellError(`file:fail ${cause?.message ?? 'storage is out of reach'}`, '手机存储暂时无法使用', { cause })
}
