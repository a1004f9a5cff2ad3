import { formApi, type Tag } from '@/services/catalog/api'
import { guestReadableRequest, requestClient, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id } from '@/services/values/fields'

/** An article of the platform: a web page with a title and a picture. */
export type ArticleRecord = Fields<{
  id: Id
  title: string
  cover: string
  created_at: string
  /** Empty for an announcement that says all in its title. */
  href: string
}>

/** Articles and the tags that order them; guests read them as well. */
export const informationApi = {
  list: (params: QueryParams) =>
    requestClient.get<ServerPage<ArticleRecord>>(
      '/third/content/list',
      { sortBy: 'id', sortOrder: 'desc', show_position: 'tavlo_document', ...params },
      guestReadableRequest,
    ),
  tags: () =>
    formApi.hobbies(
      {
        page: 1,
        limit: 10,
        sortBy: 'sort',
        sortOrder: 'desc',
        type: '13',
        is_all: '1',
        is_only_child: '1',
      },
      guestReadableRequest,
    ) as Promise<{ data: Tag[] }>,
}
