import { expect, it } from 'vitest'
import { isLocalMediaPath, isUnsavedFile } from './localPaths'

it.each([
  // path, to be uploaded, to be saved with a draft
  ['', false, false],
  ['blob:http://localhost/1', true, true],
  ['_doc/1.png', true, true],
  ['data:image/png;base64,AA', true, false],
  ['HTTPS://media.example/a.png', false, false],
  ['https://media.example/a.png?from=/tmp/a', false, false],
  ['http://tmp/a.png', true, true],
  ['https://phone.example/TEMP/a.png', true, false],
])('%s: to upload %s, to save %s', (path, toUpload, toSave) => {
  expect([isLocalMediaPath(path), isUnsavedFile(path)]).toEqual([toUpload, toSave])
})
