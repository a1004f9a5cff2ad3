import { statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { StoredObject } from '../storage/objects'
import list from './list.json'

export type VideoName = keyof typeof list

interface Video {
  /** What is seen, for whoever writes about it. */
  about: string
  width: number
  height: number
  /** Seconds. */
  duration: number
}

/** The films of the seeded world; `npm run videos` makes them and this list. */
export const videos: Record<VideoName, Video> = list

const types = { mp4: 'video/mp4', webp: 'image/webp' }

/** A film ("mp4") or the picture taken from it ("webp"). */
export function findVideo(name: string, kind: keyof typeof types): StoredObject | undefined {
  if (!Object.hasOwn(videos, name)) return undefined
  const path = fileURLToPath(new URL(`./files/${name}.${kind}`, import.meta.url))
  const { size, mtimeMs } = statSync(path)
  return { path, size, type: types[kind], etag: `"${size}-${mtimeMs}"` }
}
