import { ChatCloudError } from '@/chat'

/** The cloud refuses some calls without a word: members then read this one. */
export async function withCloudText<T>(answer: Promise<T>, text: string): Promise<T> {
  try {
    return await answer
  } catch (error) {
    if (error instanceof ChatCloudError && !error.message) throw new ChatCloudError(error.code, text)
    throw error
  }
}
