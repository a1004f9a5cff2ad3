import { toText } from '@/services/values/fields'

/**
 * Where a picture, a video or a file lies: on a server, or on this phone. Forms hold both side by side.
 * Some phones give picked files an address below "http://tmp/", which leads to no server.
 */
const webAddress = /^https?:\/\//i
const temporaryFolder = /\/te?mp\//i

/** Uploaded already. */
export function isRemoteUrl(path: string): boolean {
  const [place = ''] = path.split(/[?#]/)
  return webAddress.test(path) && !temporaryFolder.test(place)
}

/** Still to be uploaded. */
export function isLocalMediaPath(path: unknown): boolean {
  return toText(path) !== '' && !isRemoteUrl(toText(path))
}

/** A draft has to save a copy of it. A "data:" address is its own content and stays as it is. */
export function isUnsavedFile(path: string): boolean {
  return path !== '' && !/^(data:|https?:\/\/(?!tmp\/))/i.test(path)
}

/** Paths of the phone's own file system are opened as file addresses. */
export function toFileUrl(path: string): string {
  return /^\/(data|mnt|storage|sdcard)\//.test(path) ? `file://${path}` : path
}
