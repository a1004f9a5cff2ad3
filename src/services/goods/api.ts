/*
 * Gathers the requests for goods: reading one or a list, and writing singly or in batches. Writes
 * run inside `withContentChange`, labelled with the type and an operation, while reads go straight
 * to the client. A separate lookup uses the list to find out whether goods that were sent have
 * arrived.
 */
import { withContentChange } from '@/services/feed/contentChange'
import { fileName } from '@/services/feed/ownRecords'
import { currentMemberId } from '@/services/profile/memberId'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type ApiResult, type QueryParams } from '@/services/request/client'
import { untilAnswered } from '@/services/request/lostAnswer'
import { toPage, type ServerPage } from '@/services/request/pages'
import { fieldsOf, toText, type Id } from '@/services/values/fields'
import type { GoodsRecord } from './records'

declare module '@/shell/events' {
  interface AppEvents {
    /** Goods that a post may show are gone. */
    'goods.delete.success': undefined
  }
}

const type = 'goods'

/**
 * The action picks the address, the operation is what gets announced. They differ for publishing
 * and unpublishing, which both count as edits of goods that exist already.
 */
const writeBatch = (
  action: 'publish' | 'unpublish' | 'delete',
  ids: Id[],
  operation: 'edit' | 'delete',
) =>
  withContentChange(() => requestClient.post(`/user/goods/${action}/batch`, { ids }), {
    type,
    operation,
  })

/** Goods have no time, but no others have the picture that was put into the storage for them. */
export async function findGoods(sent: object): Promise<ApiResult | undefined> {
  const { title, cover } = fieldsOf(sent)
  // The title is trimmed before it is sent as a query, and a single page of up to 100 goods is
  // searched.
  const own = { user_id: currentMemberId(), title: toText(title).trim(), page: 1, limit: 100 }
  const answer = await goodsApi.list(own)
  const isSent = (goods: GoodsRecord) => fileName(goods.cover) === fileName(cover)
  // Gives back the whole list answer as a sign of success, not the goods that matched; undefined
  // means that none did.
  return toPage<GoodsRecord>(answer.data).items.some(isSent) ? answer : undefined
}

/** Goods in the members' shop windows; lists that show them hear of every write. */
export const goodsApi = {
  // Being async, this turns an error thrown while the path is built into a rejected promise, so
  // callers need to handle failure in one way only.
  detail: async (id: Id) => requestClient.get<GoodsRecord>(apiPath`/goods/detail/${id}`),
  // The sort fields are taken out of the rest and set afterwards, so an empty or missing one falls
  // back to the default.
  list: ({ sortBy, sortOrder, ...params }: QueryParams = {}) =>
    requestClient.get<ServerPage<GoodsRecord>>('/goods/list', {
      ...params,
      sortBy: sortBy || 'sort',
      sortOrder: sortOrder || 'desc',
    }),
  sortBatch: (items: { id: Id; sort: number }[]) =>
    withContentChange(() => requestClient.post('/user/goods/sort/batch', { items }), {
      type,
      operation: 'sort',
    }),
  add: (goods: object) =>
    withContentChange(() => requestClient.post('/user/goods/add', goods), { type, operation: 'publish' }),
  // `untilAnswered` gets a function and not a promise, so it decides when the post goes out.
  edit: (id: Id, goods: object) =>
    withContentChange(
      () => untilAnswered(async () => requestClient.post(apiPath`/user/goods/edit/${id}`, goods)),
      { type, operation: 'edit', id },
    ),
  publishBatch: (ids: Id[]) => writeBatch('publish', ids, 'edit'),
  unpublishBatch: (ids: Id[]) => writeBatch('unpublish', ids, 'edit'),
  deleteBatch: (ids: Id[]) => writeBatch('delete', ids, 'delete'),
  remove: (id: Id) =>
    withContentChange(async () => requestClient.delete(apiPath`/user/goods/${id}`), {
      type,
      operation: 'delete',
      id,
    }),
}
