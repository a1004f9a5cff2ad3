/*
 * Computes the headers that authorize one call to the storage. Method, path, query and headers
 * become one canonical text, whose digest is signed with a key derived from the secret, the day
 * and the region. The storage works out the same text from the request, so what is sent has to
 * match what was signed.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { serverTime } from '@/services/request/serverClock'

/** Signature version 4 of the object storage, in the header and without a digest of the contents. */

const payload = 'UNSIGNED-PAYLOAD'
const algorithm = 'OSS4-HMAC-SHA256'
const terminator = 'aliyun_v4_request'

export interface StorageAccess {
  bucket: string
  region: string
  credentials: Record<'AccessKeyId' | 'AccessKeySecret' | 'SecurityToken', string>
}

export interface ObjectCall extends StorageAccess {
  method: string
  objectKey: string
  query: Readonly<Record<string, string>>
  contentType: string
  now?: Date
}

/**
 * encodeURIComponent leaves !'()* alone, but the signature wants them escaped as well: "(" becomes
 * "%28".
 */
function encode(text: string): string {
  return encodeURIComponent(text).replace(
    /[!'()*]/g,
    (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`,
  )
}

export function encodePath(path: string): string {
  return path.split('/').map(encode).join('/')
}

/**
 * Names are sorted, and an empty value drops the equals sign: { uploads: '' } gives "uploads", and
 * uploadId 'a&b' with partNumber '12' gives "partNumber=12&uploadId=a%26b".
 */
export function canonicalQuery(query: Readonly<Record<string, string>>): string {
  return Object.keys(query)
    .sort()
    .map((key) => encode(key) + (query[key] === '' ? '' : `=${encode(query[key]!)}`))
    .join('&')
}

export function signOssV4Headers(call: ObjectCall): Record<string, string> {
  const { method, bucket, objectKey, query, region, credentials, contentType, now } = call
  // Turns "2026-03-02T10:05:09.123Z" into "20260302T100509Z".
  const time = (now ?? new Date(serverTime())).toISOString().replace(/[-:]|\.\d+/g, '')
  const date = time.slice(0, 8)
  // Keep the names in lower case and alphabetical order, because the canonical request takes them
  // as they are listed here.
  const headers = {
    'content-type': contentType,
    'x-oss-content-sha256': payload,
    'x-oss-date': time,
    'x-oss-security-token': credentials.SecurityToken,
  }
  // The first empty string ends the block of headers, the second is the empty list of additional
  // signed headers.
  const canonicalRequest = [
    method,
    encodePath(`/${bucket}/${objectKey}`),
    canonicalQuery(query),
    ...Object.entries(headers).map(([name, value]) => `${name}:${value.trim()}`),
    '',
    '',
    payload,
  ].join('\n')

  const scope = [date, region, 'oss', terminator].join('/')
  const digest = bytesToHex(sha256(utf8ToBytes(canonicalRequest)))
  // Each result is the key of the next step, which ties the final key to one day and region.
  const signingKey = [date, region, 'oss', terminator].reduce(
    (key, text) => hmac(sha256, key, utf8ToBytes(text)),
    utf8ToBytes(`aliyun_v4${credentials.AccessKeySecret}`),
  )
  const text = [algorithm, time, scope, digest].join('\n')
  const signature = bytesToHex(hmac(sha256, signingKey, utf8ToBytes(text)))
  const credential = `${credentials.AccessKeyId}/${scope}`
  return { ...headers, Authorization: `${algorithm} Credential=${credential},Signature=${signature}` }
}
