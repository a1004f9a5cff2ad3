import { chat } from '@/chat'
import { readFile } from '@/shell/files'
import { randomUuid } from '@/shell/uuid'

/** Puts a file of this phone into the cloud, and answers by what messages name it. */
export async function uploadToChat(filePath: string): Promise<string> {
  const { name } = await readFile(filePath)
  const [ending = ''] = /\.\w+$/.exec(name) ?? []
  const cloudPath = `${Date.now()}${chat.state.currentUser._id}${randomUuid().slice(0, 6)}${ending}`
  return (await chat.files.upload({ filePath, cloudPath })).fileID
}
