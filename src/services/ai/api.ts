import { requestClient } from '@/services/request/client'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'

/** What the app server hands out, so that the phone can talk to the bot platform itself. */
export interface AiConfig {
  token: string
  botId: string
}

export const aiConfigApi = {
  token: () => requestClient.post<unknown>('/ai/get/token', undefined, { successCodes: [1] }),
  /** The greeting. */
  tips: () => requestClient.get<string | null>('/config/ai/tips'),
}

/** Reads the answer of `token`; what it lacks is "". */
export function readAiConfig(data: unknown): AiConfig {
  const outer = fieldsOf(data)
  const { access_token, accessToken, token, bot_id, botId } = fieldsOf(outer.data ?? outer)
  return {
    token: toText(firstPresent(access_token, accessToken, token)),
    botId: toText(firstPresent(bot_id, botId)),
  }
}
