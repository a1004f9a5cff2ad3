import { formApi, type Tag } from '@/services/catalog/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import { fieldsOf, firstPresent, toText, type Fields, type Id } from '@/services/values/fields'

export type HelpQuestion = Fields<{
  id: Id
  title: string
  /** HTML; only a question by itself has it. */
  content: string
}>

type PageQuery = { page: number; limit: number }

/** Tags that sort the questions. */
const questionTags = 8

export const helpApi = {
  list: (query: PageQuery & { title: string; is_hot: 1 | ''; tag_id: Id }) =>
    requestClient.get<ServerPage<HelpQuestion>>('/help/list', query),
  detail: async (id: Id) => requestClient.get<HelpQuestion | null>(apiPath`/help/detail/${id}`),
  categories: ({ tag_name, ...page }: PageQuery & { tag_name: string }) =>
    formApi.hobbies({
      ...page,
      tag_name,
      type: questionTags,
      strWhere: tag_name,
      sortBy: 'sort',
      sortOrder: 'desc',
    }) as Promise<{ data: ServerPage<Tag> }>,
  /** The number itself, or a record that names it in one of several ways. */
  servicePhone: () => requestClient.get<unknown>('/config/service/tel'),
}

/** "" when the platform names none. */
export function servicePhoneIn(data: unknown): string {
  const { tel, phone, mobile } = fieldsOf(data)
  const isRecord = typeof data === 'object'
  return toText(isRecord ? firstPresent(tel, phone, mobile) : data).trim()
}
