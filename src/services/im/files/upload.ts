import { chat, type ImMessage, type MediaMessageBody } from '@/chat'

/** What stands after the last dot of a name. */
export function extensionOf(name: string, fallback: string): string {
  return /\.([^.]+)$/.exec(name)?.[1] ?? fallback
}

/** Puts the file of a message into the cloud; until then the message names the one of this phone. */
export async function uploadFileOf(message: ImMessage, filePath: string, cloudPath: string): Promise<void> {
  const { fileID } = await chat.files.upload({ filePath, cloudPath })
  ;(message.body as MediaMessageBody).url = fileID
}
