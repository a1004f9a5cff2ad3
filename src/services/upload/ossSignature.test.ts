/*
 * Holds signOssV4Headers to two fixed signatures, so a change in the order, the encoding or the
 * time format of the signed text fails here.
 */
import { expect, it } from 'vitest'
import { signOssV4Headers, type ObjectCall, type StorageAccess } from './ossSignature'

/**
 * The secret and the token contain +, / and =, which must be used as they are, without escaping.
 */
const access = {
  bucket: 'media',
  region: 'cn-guangzhou',
  credentials: { AccessKeyId: 'STS.key', AccessKeySecret: 's3cret+/=', SecurityToken: 'token/+=' },
}

type Vector = Omit<ObjectCall, keyof StorageAccess> & { time: string; signature: string }

// The first call has a key full of characters to escape, a query name without a value and a
// fraction of a second to drop; the second gives its query names out of order and a value that
// needs escaping.
it.each<Vector>([
  {
    method: 'POST',
    objectKey: "files/1/a b(1)'!*视频.mp4",
    query: { uploads: '' },
    contentType: 'video/mp4',
    now: new Date('2026-03-02T10:05:09.123Z'),
    time: '20260302T100509Z',
    signature: 'ac17a9e10f29f48685bb31b4921fb791ab85f45ee15fb44c3f2516e2e60485d7',
  },
  {
    method: 'PUT',
    objectKey: 'files/1/a.mp4',
    query: { uploadId: 'a&b=/+', partNumber: '12' },
    contentType: 'application/octet-stream',
    now: new Date('2026-12-31T23:59:59Z'),
    time: '20261231T235959Z',
    signature: '810e475828b8de303fdad6f17c5834202da51d830c401ac2e374daf0bd595632',
  },
])('signs a $method for all time as it was worked out once', ({ time, signature, ...call }) => {
  const scope = `${time.slice(0, 8)}/cn-guangzhou/oss/aliyun_v4_request`
  expect(signOssV4Headers({ ...access, ...call })).toEqual({
    'content-type': call.contentType,
    'x-oss-content-sha256': 'UNSIGNED-PAYLOAD',
    'x-oss-date': time,
    'x-oss-security-token': 'token/+=',
    Authorization: `OSS4-HMAC-SHA256 Credential=STS.key/${scope},Signature=${signature}`,
  })
})
