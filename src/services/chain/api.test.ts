import { expect, it, vi } from 'vitest'
import { requestClient } from '@/services/request/client'
import { fetchLinkPreviewUsers } from './api'

const rowsOf = (...ids: number[]) => ids.map((id) => ({ id }))

it('previews the nearest people of a chain, as far as its lists can be read', async () => {
  const lists: Record<string, unknown> = { first: { data: rowsOf(1, 2) }, third: rowsOf(3, 4, 5) }
  const get = vi.spyOn(requestClient, 'get').mockImplementation(async (path) => {
    const data = lists[path.split('/').at(-2)!]
    if (!data) throw new Error('Bad Gateway')
    return { data } as never
  })
  expect(await fetchLinkPreviewUsers(7)).toEqual(rowsOf(1, 2, 3, 4))
  expect(await fetchLinkPreviewUsers('7', 1)).toEqual(rowsOf(1))
  get.mockClear()
  expect(await fetchLinkPreviewUsers('')).toEqual([])
  expect(get).not.toHaveBeenCalled()
})
