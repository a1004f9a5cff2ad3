/*
 * Lets signed-in members bring files into the object storage, either by themselves with a signed
 * policy or temporary keys, or through the backend for a picture. The routes share the world's
 * maps: handed-out keys are noted in storageKeys, and transcodings holds for each job the moment
 * at which it counts as ready. The status route therefore only compares that moment with the
 * clock. Each route calls memberOf before it reads the request any further.
 */
import { randomUUID } from 'node:crypto'
import { Refusal } from '../refusal'
import { policyFor, temporaryKeys } from '../storage/leave'
import { hour } from '../world/time'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, textOf } from './fields'

const transcodingTime = 3000

/** Gives members leave to write into the object storage, and makes their videos playable. */
export function uploadsApi(front: Backend): void {
  front.post('/upload/sign', async (c) => {
    memberOf(c)
    const dir = textOf((await bodyOf(c)).dir)
    // One or more segments of letters, digits, underscores or hyphens, each closed by a slash:
    // "files/branch/" passes, while "", "/files/" and "../" are refused.
    if (!/^([\w-]+\/)+$/.test(dir)) throw new Refusal('上传目录无效')
    const { now, storageOrigin } = c.var.world
    return answer(c, { host: storageOrigin, dir, ...policyFor(dir, now()) })
  })

  front.get('/upload/oss/config', (c) => {
    memberOf(c)
    // The bucket is what stands before the first dot of the host, the endpoint all that follows
    // it.
    const [, bucket, endpoint] = /^https:\/\/([^.]+)\.(.+)$/.exec(c.var.world.storageOrigin) ?? []
    return answer(c, { endPoint: `https://${endpoint}`, bucket })
  })

  front.get('/upload/sts', (c) => {
    memberOf(c)
    const { now, storageKeys } = c.var.world
    const keys = temporaryKeys()
    // Kept under the token itself, for one hour; expires_at stays in the world and is not part of
    // the answer.
    storageKeys.set(keys.SecurityToken, { ...keys, expires_at: now() + hour })
    return answer(c, keys)
  })

  front.post('/upload/video/mts', async (c) => {
    memberOf(c)
    const { now, storage, transcodings } = c.var.world
    // The path arrives percent-encoded, but storage is keyed by the plain one: "files%2Fa.mp4" is
    // looked up as "files/a.mp4".
    const key = decodeURIComponent(textOf((await bodyOf(c)).file_path))
    if (!storage.get(key)) throw new Refusal('视频文件不存在')
    const jobId = randomUUID()
    transcodings.set(jobId, now() + transcodingTime)
    return answer(c, { jobId })
  })

  front.post('/upload/video/mts/job/status', async (c) => {
    memberOf(c)
    const { now, transcodings } = c.var.world
    const readyAt = transcodings.get(textOf((await bodyOf(c)).jobId))
    if (readyAt === undefined) throw new Refusal('视频处理任务不存在')
    // The bound is inclusive: 2999 ms after the start the job is still "Transcoding", at 3000 ms
    // it has succeeded.
    return answer(c, { state: readyAt <= now() ? 'TranscodeSuccess' : 'Transcoding' })
  })
}

/** Takes a picture itself. The call carries no signature, only the member's token. */
export function pictureUpload(front: Backend): void {
  front.post('/upload/file', async (c) => {
    const member = memberOf(c)
    const file = (await c.req.formData()).get('file')
    if (!(file instanceof File) || !file.type.startsWith('image/')) throw new Refusal('请选择图片')
    const { storage, storageOrigin } = c.var.world
    // The subtype becomes the extension, so image/png ends in ".png"; the random part keeps two
    // pictures of one member from overwriting each other.
    const key = `files/branch/${member.id}/${randomUUID()}.${file.type.slice('image/'.length)}`
    await storage.put(key, new Uint8Array(await file.arrayBuffer()), file.type)
    return answer(c, `${storageOrigin}/${key}`)
  })
}
