import { chat, messageStates, type ImMessage, type MediaMessageBody } from '@/chat'

/** What stands after the last dot of a name. */
export function extensionOf(name: string, fallback: string): string {
  return /\.([^.]+)$/.exec(name)?.[1] ?? fallback
}

/** Puts the file of a message into the cloud; until then the message names the one of this phone. */
export async function uploadFileOf(message: ImMessage, filePath: string, cloudPath: string): Promise<void> {
  const { fileID } = await chat.files.upload({ filePath, cloudPath })
  ;(message.body as MediaMessageBody).url = fileID
}

/**
 * Sends a message once its files are in the cloud, and keeps it from then on, whether or not it is let through. A failed
 * upload is tried again with the message.
 */
export async function sendUploaded(
  message: ImMessage,
  upload: () => Promise<void>,
  send: (message: ImMessage) => unknown,
): Promise<void> {
  const uploadAndKeep = async () => {
    await upload()
    chat.messages.keep(message)
  }
  try {
    await uploadAndKeep()
  } catch (error) {
    console.error('uploadFile error:', error)
    message.__beforeRetriesAction = uploadAndKeep
    message.state = messageStates.failed
    return
  }
  await send(message)
}
