/*
 * Takes in files in two ways: as one form under a signed policy, or in parts under temporary keys.
 * An upload in parts begins with `startUpload`, sends its parts by PUT and ends with a POST that
 * lists them, or with a DELETE that gives it up. Leave is checked before the storage is touched,
 * and a key that is already taken is refused on both ways. Refusals are XML with a code.
 */
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { authorizationOf, policyRefusal } from '../storage/leave'
import { minute } from '../world/time'
import type { Backend, Call } from './context'

const clockTolerance = 15 * minute

/** Uploads by form, and in parts: each only with leave of the app server. */
export function storageWrites(app: Backend): void {
  app.post('/storage/:host/', async (c) => {
    const form = await c.req.formData()
    // A field that is missing becomes an empty text, so the policy check below gets a string for
    // each of them.
    const field = (name: string) => String(form.get(name) ?? '')
    const file = form.get('file')
    if (!(file instanceof File)) return refuse(c, 400, 'InvalidArgument', 'There is no file.')
    const fields = {
      OSSAccessKeyId: field('OSSAccessKeyId'),
      policy: field('policy'),
      signature: field('signature'),
      key: field('key'),
    }
    // Comes before the look at the key, so only those with valid leave learn that a key is taken.
    const refusal = policyRefusal(fields, file.size, c.var.world.now())
    if (refusal) return refuse(c, 403, ...refusal)
    if (c.var.world.storage.get(fields.key)) return refuseTaken(c)
    const contents = new Uint8Array(await file.arrayBuffer())
    const { etag } = await c.var.world.storage.put(fields.key, contents, file.type)
    // The form itself asks for status 200; without that wish the answer is 204.
    return c.body(null, field('success_action_status') === '200' ? 200 : 204, { etag })
  })

  app.on(['POST', 'PUT', 'DELETE'], '/storage/:host/:key{.+}', async (c) => {
    // One check covers starting, sending, completing and giving up, so nothing past this line has
    // to ask for leave again.
    const refusal = signatureRefusal(c)
    if (refusal) return refuse(c, 403, ...refusal)
    const key = c.req.param('key')
    // The parameter usually comes bare, as `?uploads`, and its value is then an empty text.
    // Testing for truth would miss it.
    if (c.req.query('uploads') !== undefined) return startUpload(c, key)
    return continueUpload(c, key)
  })
}

/** Everybody learns the keys of files that they see. */
const refuseTaken = (c: Call) => refuse(c, 409, 'FileAlreadyExists', 'The key belongs to another file.')

function startUpload(c: Call, key: string) {
  if (c.var.world.storage.get(key)) return refuseTaken(c)
  const uploadId = c.var.world.storage.startUpload(key, c.req.header('content-type') ?? '')
  return xml(c, `<InitiateMultipartUploadResult><UploadId>${uploadId}</UploadId></InitiateMultipartUploadResult>`)
}

async function continueUpload(c: Call, key: string) {
  const { storage } = c.var.world
  const { uploadId = '', partNumber } = c.req.query()
  // The id counts only together with its key, so an upload cannot be continued under another
  // address.
  const upload = storage.upload(uploadId, key)
  if (!upload) return refuse(c, 404, 'NoSuchUpload', 'The upload is over or never began.')

  if (c.req.method === 'DELETE') {
    await storage.cancelUpload(uploadId)
    return c.body(null, 204)
  }
  if (c.req.method === 'PUT') {
    const contents = new Uint8Array(await c.req.arrayBuffer())
    // The client has to keep this etag, because the closing list names each part by its number and
    // etag.
    return c.body(null, 200, { etag: await storage.putPart(upload, Number(partNumber), contents) })
  }
  // Looked at again, because another upload may have taken the key since this one began.
  if (storage.get(key)) return refuseTaken(c)
  // Number and etag must follow each other directly, in this order; a part written otherwise is
  // left out of the list. Quotes may arrive escaped, so `&quot;ab&quot;` becomes `"ab"` before the
  // comparison.
  const parts = (await c.req.text()).matchAll(
    /<Part><PartNumber>(\d+)<\/PartNumber><ETag>([^<]*)<\/ETag><\/Part>/g,
  )
  const list = [...parts].map(([, number, etag = '']) => ({
    number: Number(number),
    etag: etag.replaceAll(/&quot;|&#34;/g, '"'),
  }))
  if (await storage.completeUpload(uploadId, list)) return xml(c, '<CompleteMultipartUploadResult/>')
  return refuse(c, 400, 'InvalidPart', 'The parts are not those that have arrived.')
}

/**
 * Gives undefined when the request may go on. The token comes first, because it leads to the keys
 * that the signature is computed with.
 */
function signatureRefusal(c: Call): [code: string, reason: string] | undefined {
  const { world } = c.var
  const header = (name: string) => c.req.header(name) ?? ''
  const keys = world.storageKeys.get(header('x-oss-security-token'))
  if (!keys || keys.expires_at < world.now()) {
    return ['InvalidSecurityToken', 'The security token is unknown or has expired.']
  }
  const moment = header('x-oss-date')
  // Puts in the marks that `Date.parse` needs: `20300405T060708Z` becomes `2030-04-05T06:07:08Z`.
  // A header of another shape gives NaN, which the negated comparison below refuses.
  const time = Date.parse(moment.replace(/^(....)(..)(..T..)(..)(..Z)$/, '$1-$2-$3:$4:$5'))
  if (!(Math.abs(world.now() - time) <= clockTolerance)) {
    return ['RequestTimeTooSkewed', 'The time of the request is too far from now.']
  }

  const { pathname, search } = new URL(c.req.url)
  // `/storage/media.oss-cn-guangzhou.storage.example/files/a.png` gives the bucket `media`, the
  // region `cn-guangzhou` and the key `files/a.png`. The signature is made over
  // `/media/files/a.png`, without the `/storage` prefix that exists only here.
  const [, bucket, region = '', key] = /^\/storage\/([^.]+)\.oss-([^.]+)[^/]*\/(.*)$/.exec(pathname) ?? []
  const call = {
    method: c.req.method,
    path: `/${bucket}/${key}`,
    query: search.slice(1).split('&'),
    headers: {
      'content-type': header('content-type'),
      'x-oss-content-sha256': header('x-oss-content-sha256'),
      'x-oss-date': moment,
      'x-oss-security-token': keys.SecurityToken,
    },
  }
  if (header('authorization') === authorizationOf(call, keys, region)) return undefined
  return ['SignatureDoesNotMatch', 'The signature does not match the request.']
}

function refuse(c: Call, status: ContentfulStatusCode, code: string, reason: string) {
  return xml(c, `<Error><Code>${code}</Code><Message>${reason}</Message></Error>`, status)
}

function xml(c: Call, text: string, status: ContentfulStatusCode = 200) {
  return c.body(`<?xml version="1.0" encoding="UTF-8"?>\n${text}`, status, {
    'content-type': 'application/xml',
  })
}
