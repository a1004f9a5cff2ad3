import { failureText } from '@/services/feedback/feedback'
import { toFileUrl } from '@/services/media/localPaths'
import { apiPath } from '@/services/request/apiPath'
import { apiBaseUrl, requestClient, type ApiResult, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import { withoutQuery } from '@/services/upload/diagnostics'
import { logFields, logUploadResponse } from '@/services/upload/maskedLog'
import { fieldsOf, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { isTimeout } from '@/shell/errors'
import { emit } from '@/shell/events'
import type { HttpAnswer } from '@/shell/http'
import { uploadFile, type FileUpload } from '@/shell/upload'
import type { ContactRecord } from './records'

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
    /** Read only, like the city and the area. */
    province: string
    area: string
    address_name: string
    address_code: string
    scope: string
    /** Written: ids. */
    tags: Id[]
    pu_tags: (Id | { tag_id: Id; tag_name: string })[]
    share_cover: string
    share_cover_version: string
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

const recognitionTime = 180_000
const recognizePath = '/user/private/map/recognize'
const importPath = '/user/private/map/import'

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

  add: (contact: PrivateContact) => requestClient.post('/user/private/map/add', contact),

  async edit(contact: PrivateContact & { id: Id }) {
    const result = await requestClient.post(apiPath`/user/private/map/edit/${contact.id}`, contact)
    emit('connectMy:updateItem', { ...contact })
    return result
  },

  remove: (ids: Id[]) => requestClient.delete('/user/private/map/batch/delete', { ids }),

  /** Reads a pasted text, or the picture of a business card. */
  recognize: (source: { text: string } | { img: string }) =>
    'img' in source
      ? recognizePicture(source.img)
      : requestClient.post<RecognizedContact>(recognizePath, source),

  importFile,
  importProgress: (inprocess_id: Id) =>
    requestClient.get<ImportProgress>('/user/private/map/import/progress', { inprocess_id }),
  /** Spelled as the server spells it. */
  importTemplateUrl: () => `${apiBaseUrl}/user/private/map/download/tempate`,

  tagList: (tag_name = '') =>
    requestClient.get<PrivateContactTag[]>('/user/private/map/tag/list', { tag_name }),
  tagAdd: (tag: { tag_name: string }) => requestClient.post('/user/private/map/tag/add', tag),
  tagAddBatch: () => requestClient.post('/user/private/map/tag/add/batch'),
  tagDelete: (ids: Id[]) => requestClient.delete('/user/private/map/tag/delete', { ids }),

  /** The link leads to the book on a computer. */
  systemInfo: () => requestClient.get<Fields<{ private_url: string }>>('/config/system/info'),
}

function uploadTo(path: string, filePath: string, name: string): FileUpload {
  const headers = requestClient.uploadHeaders()
  return { url: apiBaseUrl + path, filePath: toFileUrl(filePath), name, headers }
}

async function recognizePicture(path: string): Promise<Pick<ApiResult<RecognizedContact>, 'data'>> {
  const upload = { ...uploadTo(recognizePath, path, 'img'), timeout: recognitionTime }
  const { statusCode, data } = await uploadFile(upload).catch((failure) => {
    throw new Error(transportText(failure), { cause: failure })
  })
  if (statusCode < 200 || statusCode > 299) throw new Error(`识别服务请求失败（${statusCode}）`)
  const body = bodyOf(data)
  if (body.code && Number(body.code) !== 200) {
    throw new Error(toText(body.message) || '识别失败，请稍后重试')
  }
  return { ...body, data: body.data as RecognizedContact }
}

function bodyOf(data: unknown): Record<string, unknown> {
  try {
    return fieldsOf(typeof data === 'string' ? JSON.parse(data) : data)
  } catch (cause) {
    throw new Error('识别服务返回数据异常', { cause })
  }
}

function transportText(failure: unknown): string {
  return isTimeout(failure)
    ? '图片上传超时，请检查网络后重试'
    : failureText(failure, '图片上传失败，请稍后重试')
}

/** Sends a spreadsheet of contacts; the answer names the import that the server then runs. */
async function importFile(
  path: string,
  { onProgress, signal }: { onProgress?: (percent: number) => void; signal?: AbortSignal } = {},
): Promise<HttpAnswer> {
  const upload = uploadTo(importPath, path, 'file')
  const report = (stage: string, answer: HttpAnswer) =>
    logUploadResponse(answer, { stage: `contacts.import.${stage}`, endpoint: importPath })
  logFields('upload.request', describeImport(path, upload), console.info)
  try {
    const answer = await uploadFile({ ...upload, onProgress }, signal)
    report('response', answer)
    return answer
  } catch (failure) {
    report('transport-failed', { statusCode: 0, data: transportText(failure), headers: {} })
    throw failure
  }
}

function describeImport(path: string, { url, filePath, name }: FileUpload) {
  const scheme = /^([a-z\d+.-]+):/i.exec(filePath)?.[1]
  return {
    stage: 'contacts.import.request',
    endpoint: withoutQuery(url),
    field: name,
    pathType: scheme ?? (filePath.startsWith('/') ? 'absolute' : 'relative'),
    pathNormalized: filePath !== path,
    extension: /\.([a-z\d]{1,10})$/i.exec(withoutQuery(path))?.[1]?.toLowerCase() ?? '',
  }
}
