import { usePagedList, type PagedList } from '@/composables/usePagedList'

/** A list that the server gives as a whole, and that is shown page by page all the same. */
export function useClientPagedList<Item>(load: () => Promise<Item[]>): PagedList<Item> {
  let loaded = Promise.resolve<Item[]>([])

  return usePagedList(async ({ page, limit }: { page: number; limit: number }) => {
    if (page === 1) loaded = load()
    const items = await loaded
    const data = items.slice((page - 1) * limit, page * limit)
    return {
      data: { data, current_page: page, last_page: Math.ceil(items.length / limit), total: items.length },
    }
  })
}
