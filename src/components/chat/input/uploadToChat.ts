import { chat } from '@/chat'
import { readFile, removeFile } from '@/shell/files'
import { convertToMp3 } from '@/shell/media/mp3'
import { randomUuid } from '@/shell/uuid'

/** Kilobits a second: enough for a voice. */
const voiceBitrate = 48

/** Puts a file of this phone into the cloud, and answers by what messages name it. */
export async function uploadToChat(filePath: string): Promise<string> {
  const { name } = await readFile(filePath)
  const [ending = ''] = /\.\w+$/.exec(name) ?? []
  const cloudPath = `${Date.now()}${chat.state.currentUser._id}${randomUuid().slice(0, 6)}${ending}`
  return (await chat.files.upload({ filePath, cloudPath })).fileID
}

/** Some browsers record nothing but WebM, which many iPhones can't play. */
export async function uploadVoice(filePath: string): Promise<string> {
  const { type } = await readFile(filePath)
  if (type !== 'audio/webm') return uploadToChat(filePath)
  const converted = await convertToMp3(filePath, voiceBitrate)
  return uploadToChat(converted).finally(() => void removeFile(converted))
}
