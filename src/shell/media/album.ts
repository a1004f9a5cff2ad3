import { ShellError } from '../errors'
import { readFile } from '../files'
import { interceptable } from '../intercept'
import { askForPermissions } from '../permissions'
import { saveDocument } from './saveDocument'

interface AlbumFile {
  path: string
  /** Tells the member what it is, and has no ending: that of the file is taken. */
  name: string
}

/** Puts a picture or a video where the member finds it: in a browser, among the downloads. */
export const saveToAlbum = interceptable(async ({ path, name }: AlbumFile): Promise<void> => {
  const [permission] = await askForPermissions(['android.permission.READ_MEDIA_IMAGES'])
  if (permission !== 'granted') throw new ShellError('saveToAlbum:fail album permission denied', '没有相册权限')
  const [ending = ''] = /\.\w+$/.exec((await readFile(path)).name) ?? []
  await saveDocument(path, name + ending)
})
