import { readFile } from './files'
import { withoutPosition } from './media/videoPosition'

/**
 * A file as it leaves the phone: videos go without the place where they were taken. That is taken out only here, as
 * iPhones store a file wrongly that was put together from pieces of another.
 */
export async function readFileToSend(path: string): Promise<File> {
  const file = await readFile(path)
  return file.type.startsWith('video/') ? withoutPosition(file) : file
}

/** Fewer bytes than asked for come back where the file ends. */
export async function readFileBytes(path: string, offset: number, length: number): Promise<Uint8Array<ArrayBuffer>> {
  const file = await readFileToSend(path)
  return new Uint8Array(await file.slice(offset, offset + length).arrayBuffer())
}
