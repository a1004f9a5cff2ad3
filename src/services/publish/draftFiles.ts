import { isUnsavedFile, toFileUrl } from '@/services/media/localPaths'
import { deepCopy } from '@/services/values/deepCopy'
import { removeFile, saveFile } from '@/shell/files'

/** Fields of forms whose texts, or lists of texts, are paths of pictures and videos. */
const mediaFields = new Set([
  'images',
  'imgs',
  'gallery',
  'detailImages',
  'imagePreviews',
  'videoUrl',
  'url',
  'cover',
  'coverPreview',
])

const isPicked = (path: string, known: readonly string[]) => !known.includes(path) && isUnsavedFile(path)

/** What of a draft can be stored at once: all but the files that were just picked. */
export function withoutPickedFiles(value: unknown, known: readonly string[], field = ''): unknown {
  if (typeof value === 'string') return mediaFields.has(field) && isPicked(value, known) ? undefined : value
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) {
    return value.map((entry) => withoutPickedFiles(entry, known, field)).filter((entry) => entry !== undefined)
  }
  const entries = Object.entries(value).map(([name, entry]) => [name, withoutPickedFiles(entry, known, name)])
  // A video without its file is none.
  const isLost = entries.some(([name, entry]) => name === 'url' && entry === undefined)
  return isLost ? undefined : Object.fromEntries(entries)
}

/**
 * Picked files end with the app's run, so a draft gets copies that stay. Known ones are copies already.
 * When one fails, none is left behind.
 */
export async function saveDraftFiles<D>(
  draft: D,
  known: readonly string[],
): Promise<{ copy: D; saved: string[] }> {
  const copies = new Map<string, string>()

  async function savedPath(path: string): Promise<string> {
    if (!isPicked(path, known)) return path
    const copy = copies.get(path) ?? (await saveFile(toFileUrl(path)))
    copies.set(path, copy)
    return copy
  }

  async function withSavedFiles(value: unknown, field: string): Promise<unknown> {
    if (typeof value === 'string') return mediaFields.has(field) ? savedPath(value) : value
    if (typeof value !== 'object' || value === null) return value
    const isList = Array.isArray(value)
    const entries: [string, unknown][] = []
    for (const [name, entry] of Object.entries(value)) {
      entries.push([name, await withSavedFiles(entry, isList ? field : name)])
    }
    return isList ? entries.map(([, entry]) => entry) : Object.fromEntries(entries)
  }

  try {
    const copy = (await withSavedFiles(deepCopy(draft), '')) as D
    return { copy, saved: [...copies.values()] }
  } catch (error) {
    await removeSavedFiles([...copies.values()])
    throw error
  }
}

/** What is being published, or waits to be tried again, may outlive its draft. */
let formsInUse = ''
const outliving = new Set<string>()

/** Removes files of drafts, each as soon as no form in use refers to it. */
export async function removeSavedFiles(paths: readonly string[]): Promise<void> {
  const isInUse = (path: string) => formsInUse.includes(JSON.stringify(path))
  paths.filter(isInUse).forEach((path) => outliving.add(path))
  const unused = paths.filter((path) => !isInUse(path))
  unused.forEach((path) => outliving.delete(path))
  await Promise.allSettled(unused.map(removeFile))
}

/** Keeps the saved files of these forms until the next call. */
export function keepFilesOf(forms: unknown): void {
  formsInUse = JSON.stringify(forms)
  void removeSavedFiles([...outliving])
}
