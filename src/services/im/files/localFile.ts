import { messageStates, type ImConversation, type ImMessage } from '@/chat'
import { buildMessage } from '@/services/im/delivery'
import { sendWithQuota } from '@/services/im/sendWithQuota'
import { ensureReady } from '@/services/im/signIn'
import { noteSession } from '@/services/sessionGeneration'
import { toNumber } from '@/services/values/fields'
import { extensionOf, uploadFileOf } from './upload'

export interface LocalFile {
  type: 'image' | 'video'
  file: { path: string; size?: number; name?: string; width?: number; height?: number }
  /** The message that this one answers. */
  aboutMsgId?: string
}

/** Where the files of messages lie in the cloud. */
const folder = 'chat'
const usualEndings = { image: 'jpg', video: 'mp4' }

/** Sends a picture or a video of this phone. It stands in the conversation at once. */
export async function sendLocalFile(
  conversation: ImConversation,
  { type, file, aboutMsgId }: LocalFile,
): Promise<ImMessage> {
  await ensureReady()
  const ending = usualEndings[type]
  if (!ending || !file?.path) throw new Error('文件信息无效')
  const isCurrent = noteSession()
  const { path, size, name = `${type}-${Date.now()}`, width, height } = file
  const body = { url: path, size: toNumber(size), name, ...(width && { width }), ...(height && { height }) }
  const message = conversation.msg.add(buildMessage(conversation, { type, body, aboutMsgId }))

  const upload = () => {
    const place = `${folder}/${message.from_uid}/${type}`
    return uploadFileOf(message, path, `${place}/${Date.now()}.${extensionOf(name, ending)}`)
  }
  message.__beforeRetriesAction = upload
  try {
    await upload()
  } catch (error) {
    message.state = messageStates.failed
    throw error
  }
  delete message.__beforeRetriesAction
  return sendWithQuota(conversation, message, { isCurrent })
}
