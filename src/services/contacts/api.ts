import { fileName } from '@/services/feed/ownRecords'
import { apiPath } from '@/services/request/apiPath'
import { apiBaseUrl, requestClient, type ApiResult, type QueryParams } from '@/services/request/client'
import {
  inDoubt,
  isMadeSince,
  sentOnce,
  unlessArrived,
  unlessDone,
  unlessGone,
  type SendingTime,
} from '@/services/request/lostAnswer'
import { toPage, type ServerPage } from '@/services/request/pages'
import { entriesOf, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'
import type { ContactRecord } from './records'
import type { ImportOptions } from './uploads'

/** A label that a member gives to their own contacts. */
export interface PrivateContactTag {
  id: Id
  tag_name: string
  /** How many contacts carry it. */
  pu_tags_count?: number
}

/** A person that only the member who added them sees. */
export type PrivateContact = ContactRecord &
  Fields<{
    job_id: number
    address_name: string
    address_code: string
    scope: string
    /** Written: ids. */
    tags: Id[]
    pu_tags: (Id | { tag_id: Id; tag_name: string })[]
    share_cover: string
    share_cover_version: string
    created_at: string
  }>

/** Fields of a contact, but "mobile" for its number; "未识别" stands for what could not be read. */
export type RecognizedContact = Record<string, string>

/** How far the server is with a spreadsheet. */
export type ImportProgress = Fields<{
  /** "completed" and "failed" are final. */
  status: string
  percentage: Numeric
  count: Numeric
  failure_count: Numeric
  failure_reasons: string[]
}>

declare module '@/shell/events' {
  interface AppEvents {
    /** A contact was added somewhere: lists of private contacts are out of date. */
    'connectMy:refresh': undefined
    'connectMy:updateItem': PrivateContact
    'connectMy:removeItem': { id: Id }
  }
}

/** Loaded when it is needed: the home tab and others read lists of people without ever sending a file. */
const uploads = () => import('./uploads')

const tagList = (tag_name = '') =>
  requestClient.get<PrivateContactTag[]>('/user/private/map/tag/list', { tag_name })

const hasTag = async (isMeant: (tag: PrivateContactTag) => boolean) =>
  entriesOf((await tagList()).data).some(isMeant)

/** A form draws a cover for each contact that it adds, which no other has. */
async function findContact(sent: PrivateContact, began: SendingTime): Promise<ApiResult | undefined> {
  const { name, contact_number, latitude: lat, longitude: lng, share_cover } = sent
  const answer = await privateMapApi.list({ page: 1, limit: 100, keyword: name, lat, lng })
  const isSent = (own: PrivateContact) =>
    share_cover
      ? fileName(own.share_cover) === fileName(share_cover)
      : own.name === name &&
        toText(own.contact_number) === toText(contact_number) &&
        isMadeSince(began, answer, own.created_at)
  return toPage<PrivateContact>(answer.data).items.some(isSent) ? { ...answer, message: '' } : undefined
}

const addContact = sentOnce(
  (contact: PrivateContact) => requestClient.post('/user/private/map/add', contact),
  findContact,
)

/** The member's own book of contacts. */
export const privateMapApi = {
  list: (params: QueryParams = {}) =>
    requestClient.get<ServerPage<PrivateContact>>('/user/private/map/list', params),
  detail: (id: Id) => requestClient.get<PrivateContact>(apiPath`/user/private/map/detail/${id}`),
  /** The id is the encoded one of a share link. */
  shareDetail: (id: string) =>
    requestClient.get<PrivateContact>('/private/user/share/detail', { id }),

  async removeShare(id: Id) {
    const number = Number(id)
    if (!Number.isInteger(number) || number <= 0) throw new Error('分享记录 ID 无效')
    return requestClient.delete(apiPath`/user/private/map/share/${number}`)
  },

  add: addContact,

  /** Takes the whole contact; `editContact` changes some of it. */
  edit: async (contact: PrivateContact & { id: Id }) =>
    requestClient.post(apiPath`/user/private/map/edit/${contact.id}`, contact),

  remove: (ids: Id[]) =>
    requestClient
      .delete('/user/private/map/batch/delete', { ids })
      .catch((error) => Promise.all(ids.map((id) => unlessGone(error, () => privateMapApi.detail(id))))),

  /** Reads a pasted text, or the picture of a business card. */
  async recognize(source: { text: string } | { img: string }): Promise<{ data: RecognizedContact }> {
    if ('img' in source) return (await uploads()).recognizePicture(source.img)
    return requestClient.post<RecognizedContact>('/user/private/map/recognize', source)
  },

  /** Sends a spreadsheet of contacts; the answer names the import that the server then runs. */
  importFile: async (path: string, options?: ImportOptions): Promise<HttpAnswer> =>
    (await uploads()).importFile(path, options).catch(inDoubt),
  importProgress: (inprocess_id: Id) =>
    requestClient.get<ImportProgress>('/user/private/map/import/progress', { inprocess_id }),
  /** Spelled as the server spells it. */
  importTemplateUrl: () => `${apiBaseUrl}/user/private/map/download/tempate`,

  tagList,
  /** A name that is taken is refused: only a lost answer can have made the tag. */
  tagAdd: (tag: { tag_name: string }) =>
    requestClient
      .post('/user/private/map/tag/add', tag)
      .catch((error) => unlessArrived(error, () => hasTag(({ tag_name }) => tag_name === tag.tag_name))),
  tagAddBatch: () => requestClient.post('/user/private/map/tag/add/batch').catch(inDoubt),
  tagDelete: (ids: Id[]) =>
    requestClient
      .delete('/user/private/map/tag/delete', { ids })
      .catch((error) => unlessDone(error, async () => !(await hasTag(({ id }) => ids.map(String).includes(String(id)))))),

  /** The server's time, and the link to the book on a computer. */
  systemInfo: () =>
    requestClient.get<Fields<{ time: string; private_url: string }>>('/config/system/info'),
}
