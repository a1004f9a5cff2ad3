/*
 * Uploads a video under one upload id: it starts the upload, lets workers take part numbers from a
 * shared counter, and completes it with the list of their etags. Starting, sending and completing
 * go through persist, which waits out a lost network; reading a part and cancelling do not. The
 * workers watch one signal that joins the caller's with an inner one, which is aborted when
 * anything fails after the start.
 */
import { readFileChunk } from './fileChunk'
import { wrapUploadError, type UploadContext } from './diagnostics'
import { persist } from './persist'
import { elementText } from './storageAnswer'
import { isStored, openStoredObject, requestObject, type StoredObject } from './storedObject'

export interface MultipartUpload {
  filePath: string
  fileSize: number
  objectKey: string
  /**
   * Gets 0 once before the parts, then the sum of finished bytes. Parts may finish out of order,
   * but the sum only grows.
   */
  onProgress?(uploaded: number, total: number): void
  signal?: AbortSignal
}

interface Part {
  partNumber: number
  etag: string
}

/**
 * A video of 9 MiB makes parts of 4, 4 and 1 MiB.
 */
const partSize = 4 * 1024 * 1024
const workerCount = 3

/**
 * Sends a large video in parts and answers its address. No more of the file than a part for each worker is in
 * memory at a time. The first failure stops all workers and cancels the upload.
 */
export async function multipartUploadVideo(upload: MultipartUpload): Promise<string> {
  // Written as a negation so that NaN is refused along with 0 and negative sizes.
  if (!(upload.fileSize > 0)) throw new Error('无法读取视频文件大小')
  // One attempt still outlasts a lost network, since persist doesn't count such failures; a
  // failure while online ends the upload at once.
  const object = await persist(() => openStoredObject(upload.objectKey), upload.signal, 1)
  const uploadId = await persist(() => startUpload(object), upload.signal, 1)
  const stop = new AbortController()
  const signal = AbortSignal.any([stop.signal, ...(upload.signal ? [upload.signal] : [])])
  const { workers, parts } = sendParts(upload, object, uploadId, signal)
  try {
    await Promise.all(workers)
    // Workers that find it aborted between two parts end without a failure.
    if (signal.aborted) throw aborted(object)
    await completeUpload(object, uploadId, parts, upload)
    return object.url
  } catch (failure) {
    // The order matters: the workers are stopped and waited for before the cancel, or a part still
    // on its way could reach the storage after it.
    stop.abort()
    await Promise.allSettled(workers)
    // A failed cancel is dropped so that the caller gets the failure that ended the upload.
    await cancelUpload(object, uploadId).catch(() => {})
    throw failure
  }
}

async function startUpload(object: StoredObject): Promise<string> {
  const isMov = object.objectKey.toLowerCase().endsWith('.mov')
  const { data } = await requestObject(object, {
    method: 'POST',
    stage: 'multipart.init',
    query: { uploads: '' },
    contentType: isMov ? 'video/quicktime' : 'video/mp4',
  })
  // In XML an ampersand is written as an entity; the id goes back as a query value and must be the
  // plain text.
  const uploadId = elementText(data, 'UploadId').replaceAll('&amp;', '&')
  if (uploadId) return uploadId
  throw wrapUploadError(new Error('视频分片上传初始化失败'), contextOf(object, 'multipart.init'))
}

function sendParts(
  { filePath, fileSize, onProgress }: MultipartUpload,
  object: StoredObject,
  uploadId: string,
  signal: AbortSignal,
): { workers: Promise<void>[]; parts: Part[] } {
  const count = Math.ceil(fileSize / partSize)
  const parts: Part[] = []
  let nextNumber = 1
  let uploaded = 0

  async function work(): Promise<void> {
    while (nextNumber <= count && !signal.aborted) {
      // Nothing is awaited between the check and this step, so two workers can't take the same
      // number.
      const partNumber = nextNumber++
      const offset = (partNumber - 1) * partSize
      const length = Math.min(partSize, fileSize - offset)
      const context = { ...contextOf(object, 'multipart.read'), partNumber }
      const bytes = await readFileChunk(filePath, offset, length, context)
      // The bytes are read once and kept over all attempts, so a repeated part isn't read again.
      const etag = await persist(() => sendPart(object, uploadId, partNumber, bytes, signal), signal)
      // A part that arrives after the abort is neither listed nor reported as progress.
      if (signal.aborted) return
      parts.push({ partNumber, etag })
      uploaded += length
      onProgress?.(uploaded, fileSize)
    }
  }

  onProgress?.(0, fileSize)
  const workers = Array.from({ length: Math.min(workerCount, count) }, work)
  // The list is still filling when it is returned; it is complete once all workers have ended
  // without an abort.
  return { workers, parts }
}

async function sendPart(
  object: StoredObject,
  uploadId: string,
  partNumber: number,
  body: Uint8Array<ArrayBuffer>,
  signal: AbortSignal,
): Promise<string> {
  const stage = 'multipart.part'
  const query = { partNumber: String(partNumber), uploadId }
  const contentType = 'application/octet-stream'
  const request = { method: 'PUT', stage, query, contentType, body, partNumber } as const
  const { headers } = await requestObject(object, request, signal)
  if (headers.etag) return headers.etag
  throw wrapUploadError(new Error('视频分片上传未返回校验标识'), { ...contextOf(object, stage), partNumber })
}

async function completeUpload(
  object: StoredObject,
  uploadId: string,
  parts: Part[],
  { fileSize, signal }: MultipartUpload,
): Promise<void> {
  // Parts are listed in the order they finished, such as 2, 1, 3, while the storage wants
  // ascending numbers.
  const list = parts
    .toSorted((a, b) => a.partNumber - b.partNumber)
    .map(({ partNumber, etag }) => {
      return `<Part><PartNumber>${partNumber}</PartNumber><ETag>${escaped(etag)}</ETag></Part>`
    })
  const request = {
    method: 'POST',
    stage: 'multipart.complete',
    query: { uploadId },
    contentType: 'application/xml',
    body: `<CompleteMultipartUpload>${list.join('')}</CompleteMultipartUpload>`,
    result: 'CompleteMultipartUploadResult',
  } as const
  await persist(async () => {
    try {
      await requestObject(object, request, signal)
    } catch (failure) {
      // Its answer may have been lost, and the storage forgets an upload once the file stands.
      if (!(await isStored(object, fileSize))) throw failure
    }
  }, signal)
}

/**
 * Etags usually come in quotation marks, which turn into &#34; here.
 */
function escaped(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)
}

/** The storage would keep the parts for ever. */
async function cancelUpload(object: StoredObject, uploadId: string): Promise<void> {
  // Gets no signal, as it has to go out after an abort too; the short time limit keeps the caller
  // from waiting long for its error.
  await requestObject(object, {
    method: 'DELETE',
    stage: 'multipart.abort',
    query: { uploadId },
    contentType: 'application/octet-stream',
    timeout: 5000,
  })
}

const aborted = (object: StoredObject) =>
  wrapUploadError(new Error('视频分片上传已中止'), contextOf(object, 'multipart.part'))

function contextOf({ url, host, objectKey }: StoredObject, stage: string): UploadContext {
  return { source: 'oss', stage, endpoint: url, storageHost: host, objectKey }
}
