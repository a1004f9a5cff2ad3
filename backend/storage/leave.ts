import { createHash, createHmac, randomBytes } from 'node:crypto'
import { hour } from '../world/time'

/** Who may write into the storage: whoever the app server gave a signed policy or temporary keys. */

const accessKey = { id: 'LOCAL-STORAGE-KEY', secret: randomBytes(16).toString('hex') }

interface Policy {
  expiration: string
  conditions: [['starts-with', '$key', string], ['content-length-range', number, number]]
}

const largestFile = 300 * 1024 * 1024

function signPolicy(policy: string): string {
  return createHmac('sha1', accessKey.secret).update(policy).digest('base64')
}

/** Leave to post files below a directory. */
export function policyFor(dir: string, now: number) {
  const rules: Policy = {
    expiration: new Date(now + hour).toISOString(),
    conditions: [
      ['starts-with', '$key', dir],
      ['content-length-range', 1, largestFile],
    ],
  }
  const policy = Buffer.from(JSON.stringify(rules)).toString('base64')
  return { accessid: accessKey.id, policy, signature: signPolicy(policy) }
}

/** What speaks against a posted file: the code of the refusal and its reason. */
export function policyRefusal(
  form: Record<'OSSAccessKeyId' | 'policy' | 'signature' | 'key', string>,
  size: number,
  now: number,
): [code: string, reason: string] | undefined {
  if (form.OSSAccessKeyId !== accessKey.id) return ['InvalidAccessKeyId', 'No such access key.']
  if (form.signature !== signPolicy(form.policy)) {
    return ['SignatureDoesNotMatch', 'The signature does not match the policy.']
  }
  const rules = JSON.parse(Buffer.from(form.policy, 'base64').toString()) as Policy
  const [[, , dir], [, smallest, largest]] = rules.conditions
  if (Date.parse(rules.expiration) < now) return ['AccessDenied', 'The policy has expired.']
  if (!form.key.startsWith(dir)) return ['AccessDenied', 'The policy does not cover the key.']
  if (size < smallest) return ['EntityTooSmall', 'The file is empty.']
  return size > largest ? ['EntityTooLarge', 'The file is too large.'] : undefined
}

export interface TemporaryKeys {
  AccessKeyId: string
  AccessKeySecret: string
  SecurityToken: string
}

export function temporaryKeys(): TemporaryKeys {
  const [id, AccessKeySecret, SecurityToken] = [8, 24, 48].map((size) =>
    randomBytes(size).toString('hex'),
  ) as [string, string, string]
  return { AccessKeyId: `STS.${id}`, AccessKeySecret, SecurityToken }
}

interface SignedCall {
  method: string
  /** Bucket and key, encoded. */
  path: string
  /** Pairs of the address, encoded. */
  query: string[]
  headers: Record<'content-type' | 'x-oss-content-sha256' | 'x-oss-date' | 'x-oss-security-token', string>
}

/** The "Authorization" header that a call must carry, for a region such as "cn-guangzhou". */
export function authorizationOf(
  { method, path, query, headers }: SignedCall,
  { AccessKeyId, AccessKeySecret }: TemporaryKeys,
  region: string,
): string {
  const moment = headers['x-oss-date']
  const scope = [moment.slice(0, 8), region, 'oss', 'aliyun_v4_request']
  const names = Object.keys(headers).sort() as (keyof typeof headers)[]
  const headerLines = names.map((name) => `${name}:${headers[name]}\n`).join('')
  const request = `${method}\n${path}\n${query.toSorted().join('&')}\n${headerLines}\n\nUNSIGNED-PAYLOAD`
  const digest = createHash('sha256').update(request).digest('hex')

  let key: Buffer | string = `aliyun_v4${AccessKeySecret}`
  for (const part of scope) key = createHmac('sha256', key).update(part).digest()
  const text = `OSS4-HMAC-SHA256\n${moment}\n${scope.join('/')}\n${digest}`
  const signature = createHmac('sha256', key).update(text).digest('hex')
  return `OSS4-HMAC-SHA256 Credential=${AccessKeyId}/${scope.join('/')},Signature=${signature}`
}
