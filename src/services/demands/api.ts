import { formApi } from '@/services/catalog/api'
import { withContentChange } from '@/services/feed/contentChange'
import { readContent } from '@/services/feed/contentApi'
import { homeApi } from '@/services/feed/homeApi'
import { findOwn } from '@/services/feed/ownRecords'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type CallOptions } from '@/services/request/client'
import { untilAnswered, type SendingTime } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import type { Id } from '@/services/values/fields'
import { normalizeDemandQuery } from './query'
import type { DemandForm, DemandRecord } from './records'

const type = 'businesses'

/** All of the member's own, also those that the platform has yet to approve. */
const mine = () =>
  requestClient.get<ServerPage<DemandRecord>>('/businesses/user/businesses/list', {
    sortBy: 'sort',
    sortOrder: 'desc',
    title: '',
    tag_id: '',
  })

export const findDemand = (demand: object, began: SendingTime) => findOwn(mine, demand, began)

/** What members look for or offer. Likes and comments are those of every post. */
export const demandApi = {
  list: (query: object) => homeApi.homeFeed({ ...normalizeDemandQuery({ ...query }) }),
  mine,
  detail: (id: Id, options?: CallOptions) =>
    readContent<DemandRecord>(id, { version: 'v2' }, options),
  create: (demand: DemandForm) =>
    withContentChange(() => requestClient.post('/businesses/add', demand), { type, operation: 'publish' }),
  update: (id: Id, demand: DemandForm) =>
    withContentChange(
      () => untilAnswered(async () => requestClient.post(apiPath`/businesses/edit/${id}`, demand)),
      { type, operation: 'edit', id },
    ),
  delete: (id: Id) =>
    withContentChange(async () => requestClient.delete(apiPath`/businesses/${id}`), {
      type,
      operation: 'delete',
      id,
    }),
  tags: () => formApi.hobbies({ type: 1, is_all: 1, is_only_child: 1 }),
  regions: (parentId: Id) => formApi.regions({ parent_id: parentId }),
}
