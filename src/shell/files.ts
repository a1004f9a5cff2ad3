import { ShellError } from './errors'
import { servedUrl } from './media/served'
import { readSavedFile, removeSavedFile, writeSavedFile } from './savedFiles'
import { randomUuid } from './uuid'

/**
 * The phone's files. One that was just picked or made has a "blob:" address, which ends with the app's run;
 * a saved one has a path that begins "_doc/" and stays. The last segment of either belongs to no other file.
 */
const savedFolder = '_doc/'

/** Picked, made or read during this run. */
const known = new Map<string, File>()
/** The addresses under which saved files are shown during this run. */
const shown = new Map<string, Promise<string>>()

function isSaved(path: string): boolean {
  return path.startsWith(savedFolder)
}

/** Gives a file that was picked or made an address. */
export function registerFile(file: File): string {
  const path = URL.createObjectURL(file)
  known.set(path, file)
  return path
}

/** The file with its name, type and size; its contents are read only when somebody asks for them. */
export async function readFile(path: string): Promise<File> {
  const file = known.get(path) ?? (isSaved(path) ? await readSavedFile(path) : undefined)
  if (!file) throw new ShellError(`readFile:fail no such file ${path}`, '文件不存在或已被删除')
  known.set(path, file)
  return file
}

/** Keeps a copy that outlives the app's run, and answers its path. */
export async function saveFile(path: string): Promise<string> {
  const file = await readFile(path)
  const [ending = ''] = /\.\w+$/.exec(file.name) ?? []
  const saved = `${savedFolder}${randomUuid()}${ending}`
  await writeSavedFile(saved, file)
  return saved
}

/** Removes a saved file, or forgets a temporary one. One that is gone already does no harm. */
export async function removeFile(path: string): Promise<void> {
  const address = isSaved(path) ? await shown.get(path) : path
  if (address) URL.revokeObjectURL(address)
  shown.delete(path)
  known.delete(path)
  if (isSaved(path)) await removeSavedFile(path)
}

/**
 * The address by which the browser finds a picture, a video or a file, wherever it lies. A saved file that
 * can't be read keeps its path, which leads nowhere: whoever loads it sees the failure.
 */
export function showableUrl(path: string): string | Promise<string> {
  if (!isSaved(path)) return servedUrl(path)
  const earlier = shown.get(path)
  if (earlier) return earlier
  const address = readFile(path).then(
    (file) => URL.createObjectURL(file),
    () => {
      shown.delete(path)
      return path
    },
  )
  shown.set(path, address)
  return address
}
