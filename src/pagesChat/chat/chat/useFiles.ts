import { chat } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { fileLimit, sendChatFiles, type PickedFile } from '@/services/im/files/chatFiles'
import { chooseImages, pickFiles, pickVideo } from '@/services/mediaPicker'
import { removeFile } from '@/shell/files'
import type { useChatSending } from './useChatSending'

/** Pictures, videos and files that the member picks to send. */
export function useFiles({ beforeSendMsg, sendMsg, forgetFile }: ReturnType<typeof useChatSending>) {
  const pick = {
    async image(): Promise<PickedFile[]> {
      const images = await chooseImages({})
      return (images?.tempFiles ?? []).map((file) => ({ ...file, fileType: 'image' }))
    },
    async video(): Promise<PickedFile[]> {
      const video = await pickVideo({ limit: fileLimit })
      // The cloud draws the covers of messages.
      if (video) void removeFile(video.coverPreview)
      return video ? [{ ...video, path: video.url, name: video.fileName, fileType: 'video' }] : []
    },
    all: (): Promise<PickedFile[]> => pickFiles(),
  }

  async function chooseFileSendMsg(kind: keyof typeof pick): Promise<void> {
    const files = await pick[kind]().catch((error) => (feedback.failure(error, '文件选择失败，请重试'), []))
    const page = { current_uid: chat.state.currentUser._id ?? '', beforeSendMsg, sendMsg, forgetFile }
    await sendChatFiles(page, files)
  }

  return { chooseFileSendMsg }
}
