import { expect, it, vi } from 'vitest'
import { loadFiles } from './lazyFiles'
import { renewApp } from './release'

vi.mock('./release')

it.each([
  ['loads the app anew where every file is there and the page can’t be opened', true, '/page.js'],
  ['keeps the app while a file that the page needs is missing', false, undefined],
])('%s', async (_, isThere, stuckFile) => {
  const later = () => new Promise((resolve) => setTimeout(resolve))
  vi.stubGlobal('fetch', async (path: string) => {
    if (path === '/part.js') await later()
    return new Response('', { status: path === '/page.js' || isThere ? 200 : 404 })
  })
  const fail = async () => Promise.reject(new Error('no module'))
  await expect(loadFiles(fail, ['page.js', 'part.js'], fail)).rejects.toThrow('no module')
  expect(renewApp).toHaveBeenLastCalledWith(stuckFile)
})
