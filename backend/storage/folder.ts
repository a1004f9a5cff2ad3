import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

let folder: string | undefined
let files = 0

/** A path for a new file, which lives as long as the backend. */
export function newFile(): string {
  folder ??= createFolder()
  return join(folder, String(++files))
}

function createFolder(): string {
  const path = mkdtempSync(join(tmpdir(), 'storage-'))
  process.once('exit', () => rmSync(path, { recursive: true, force: true }))
  return path
}
