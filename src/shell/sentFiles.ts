import { readFile } from './files'
import { withoutPosition } from './media/videoPosition'

/** Large videos go in many parts: the place is looked for once, not for each of them. */
const prepared = new WeakMap<File, File>()

/**
 * A file as it leaves the phone: videos go without the place where they were taken. That is taken out only here, as
 * iPhones store a file wrongly that was put together from pieces of another.
 */
export async function readFileToSend(path: string): Promise<File> {
  const file = await readFile(path)
  // Phones don't always tell the type.
  if (file.type && !file.type.startsWith('video/')) return file
  const sent = prepared.get(file) ?? (await withoutPosition(file))
  prepared.set(file, sent)
  return sent
}

/** Fewer bytes than asked for come back where the file ends. */
export async function readFileBytes(path: string, offset: number, length: number): Promise<Uint8Array<ArrayBuffer>> {
  const file = await readFileToSend(path)
  return new Uint8Array(await file.slice(offset, offset + length).arrayBuffer())
}
