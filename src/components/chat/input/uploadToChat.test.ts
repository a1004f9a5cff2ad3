/*
 * Checks that a WebM recording is converted before it is uploaded, while an M4A goes up as it is.
 * The conversion is replaced, since only the choice and the resulting name matter here.
 */
import { expect, it, vi } from 'vitest'
import { chat } from '@/chat'
import { registerFile } from '@/shell/files'
import { convertToMp3 } from '@/shell/media/mp3'
import { uploadVoice } from './uploadToChat'

vi.mock('@/shell/media/mp3')

it.each([
  ['voice.webm', 'audio/webm', /\.mp3$/],
  ['voice.m4a', 'audio/mp4', /\.m4a$/],
])('uploads %s as a file that iPhones play', async (name, type, expected) => {
  // Answers with the path itself, so the ending chosen from the file's name shows in the result.
  const upload = vi.fn(async ({ cloudPath }: { cloudPath: string }) => ({ fileID: cloudPath }))
  Object.assign(chat, { state: { currentUser: { _id: 'me' } }, files: { upload } })
  vi.mocked(convertToMp3).mockImplementation(async () => registerFile(new File(['…'], 'voice.mp3')))
  expect(await uploadVoice(registerFile(new File(['…'], name, { type })))).toMatch(expected)
})
