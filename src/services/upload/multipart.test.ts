import { expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { sendRequest, type HttpRequest } from '@/shell/http'
import { multipartUploadVideo } from './multipart'

vi.mock('@/shell/http')
vi.mock('./fileChunk', () => ({ readFileChunk: async () => new Uint8Array(1) }))

const leave = { AccessKeyId: 'i', AccessKeySecret: 's', SecurityToken: 't' }
const app = serverWith({
  '/upload/oss/config': () => ({ data: { bucket: 'b', endPoint: 'oss-cn-guangzhou.storage.example' } }),
  '/upload/sts': () => ({ data: leave }),
})

it('stops between two parts of a video that nobody publishes any more, and has the storage forget them', async () => {
  const stop = new AbortController()
  const sent: string[] = []
  vi.mocked(sendRequest).mockImplementation(async (request: HttpRequest) => {
    const { url, method = '' } = request
    if (!url.includes('storage.example')) return app(request)
    sent.push(method)
    const data = method === 'POST' ? '<UploadId>1</UploadId>' : ''
    return { statusCode: 200, headers: { etag: 'e' }, data }
  })
  const megabyte = 1024 * 1024
  const upload = multipartUploadVideo({
    filePath: 'blob:v',
    fileSize: 40 * megabyte,
    objectKey: 'v.mp4',
    onProgress: (uploaded) => uploaded && stop.abort(),
    signal: stop.signal,
  })
  await expect(upload).rejects.toThrow('视频分片上传已中止')
  expect(sent).toEqual(['POST', 'PUT', 'PUT', 'PUT', 'DELETE'])
})
