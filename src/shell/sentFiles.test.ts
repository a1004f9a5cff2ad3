/*
 * Checks that videos and files without a type are sent with spaces for their position, while other
 * types and the stored file keep it. It fills the 17 bytes after the first 8.
 */
import { expect, it } from 'vitest'
import { readFile, registerFile } from './files'
import { readFileBytes } from './sentFiles'

it.each([
  ['video/quicktime', ' '.repeat(17)],
  ['', ' '.repeat(17)],
  ['text/plain', '+23.1291+113.2644'],
])('sends a file of the type %s with "%s" in place of its position, and keeps it as it is', async (type, position) => {
  const path = registerFile(new File(['\0\0\0\x19moov+23.1291+113.2644'], 'a', { type }))
  expect(new TextDecoder().decode(await readFileBytes(path, 8, 17))).toBe(position)
  expect(await (await readFile(path)).text()).toContain('+23.1291+113.2644')
})
