import { ShellError } from '../errors'
import { readFile, showableUrl } from '../files'
import { interceptable } from '../intercept'
import { askForPermissions } from '../permissions'

/** Puts a picture or a video where the member finds it: in a browser, among the downloads. */
export const saveToAlbum = interceptable(async (path: string): Promise<void> => {
  const [permission] = await askForPermissions(['android.permission.READ_MEDIA_IMAGES'])
  if (permission !== 'granted') throw new ShellError('saveToAlbum:fail album permission denied', '没有相册权限')
  const link = document.createElement('a')
  link.download = (await readFile(path)).name
  link.href = await showableUrl(path)
  link.click()
})
